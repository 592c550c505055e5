/*
 * Builds matrices that place and project, and combines and inverts them. Column c, row r is M[4 *
 * c + r], so each group of four numbers in a literal is a column, not a row. Both projections look
 * along +z and bring near to depth -1 and far to 1.
 */
#include "engine/math/matrix.h"

namespace engine {

Matrix Matrix::Place(Vector3 position, Quaternion q, Vector3 s) {
  const float xx = q.X * q.X, yy = q.Y * q.Y, zz = q.Z * q.Z;
  const float xy = q.X * q.Y, xz = q.X * q.Z, yz = q.Y * q.Z;
  const float wx = q.W * q.X, wy = q.W * q.Y, wz = q.W * q.Z;
  // The first three columns are the turned axes times their scale, the last is the position, which
  // is neither turned nor scaled. The quaternion must have length 1, or the axes come out
  // distorted.
  return {{(1 - 2 * (yy + zz)) * s.X, 2 * (xy + wz) * s.X, 2 * (xz - wy) * s.X, 0,  //
           2 * (xy - wz) * s.Y, (1 - 2 * (xx + zz)) * s.Y, 2 * (yz + wx) * s.Y, 0,  //
           2 * (xz + wy) * s.Z, 2 * (yz - wx) * s.Z, (1 - 2 * (xx + yy)) * s.Z, 0,  //
           position.X, position.Y, position.Z, 1}};
}

Matrix Matrix::Perspective(float degrees, float aspect, float near, float far) {
  const float scale = 1 / std::tan(degrees * ToRadians / 2);
  // The 1 in the third column copies z into w, by which Project divides. With near 1 and far 101
  // the depth terms are 1.02 and -2.02, so z = 1 gives -1 and z = 101 gives 1.
  return {{scale / aspect, 0, 0, 0,  //
           0, scale, 0, 0,           //
           0, 0, (far + near) / (far - near), 1, 0, 0, -2 * far * near / (far - near), 0}};
}

Matrix Matrix::Orthographic(float halfHeight, float aspect, float near, float far) {
  // w stays 1, so things keep their size at any distance. Half height 10 and aspect 0.5 show x
  // from -5 to 5.
  return {{1 / (halfHeight * aspect), 0, 0, 0,  //
           0, 1 / halfHeight, 0, 0,             //
           0, 0, 2 / (far - near), 0,           //
           0, 0, -(far + near) / (far - near), 1}};
}

Matrix operator*(const Matrix& a, const Matrix& b) {
  Matrix result;
  // Carries each column of b through a; column is the index of its first number.
  for (size_t column = 0; column < 16; column += 4)
    for (size_t row = 0; row < 4; ++row)
      result.M[column + row] = a.M[row] * b.M[column] + a.M[4 + row] * b.M[column + 1] +
                               a.M[8 + row] * b.M[column + 2] + a.M[12 + row] * b.M[column + 3];
  return result;
}

Matrix Matrix::Inverse() const {
  // By the 2 by 2 determinants of the upper and the lower two rows.
  const auto& m = M;
  // s takes pairs of columns from rows 0 and 1, c the same pairs from rows 2 and 3.
  const float s0 = m[0] * m[5] - m[1] * m[4], s1 = m[0] * m[9] - m[1] * m[8];
  const float s2 = m[0] * m[13] - m[1] * m[12], s3 = m[4] * m[9] - m[5] * m[8];
  const float s4 = m[4] * m[13] - m[5] * m[12], s5 = m[8] * m[13] - m[9] * m[12];
  const float c0 = m[2] * m[7] - m[3] * m[6], c1 = m[2] * m[11] - m[3] * m[10];
  const float c2 = m[2] * m[15] - m[3] * m[14], c3 = m[6] * m[11] - m[7] * m[10];
  const float c4 = m[6] * m[15] - m[7] * m[14], c5 = m[10] * m[15] - m[11] * m[14];
  // Each pair meets the two columns it leaves out: s0 of columns 0 and 1 goes with c5 of 2 and 3.
  const float determinant = s0 * c5 - s1 * c4 + s2 * c3 + s3 * c2 - s4 * c1 + s5 * c0;
  if (determinant == 0) return {{}};
  const float d = 1 / determinant;
  return {{(m[5] * c5 - m[9] * c4 + m[13] * c3) * d, (-m[1] * c5 + m[9] * c2 - m[13] * c1) * d,
           (m[1] * c4 - m[5] * c2 + m[13] * c0) * d, (-m[1] * c3 + m[5] * c1 - m[9] * c0) * d,
           (-m[4] * c5 + m[8] * c4 - m[12] * c3) * d, (m[0] * c5 - m[8] * c2 + m[12] * c1) * d,
           (-m[0] * c4 + m[4] * c2 - m[12] * c0) * d, (m[0] * c3 - m[4] * c1 + m[8] * c0) * d,
           (m[7] * s5 - m[11] * s4 + m[15] * s3) * d, (-m[3] * s5 + m[11] * s2 - m[15] * s1) * d,
           (m[3] * s4 - m[7] * s2 + m[15] * s0) * d, (-m[3] * s3 + m[7] * s1 - m[11] * s0) * d,
           (-m[6] * s5 + m[10] * s4 - m[14] * s3) * d, (m[2] * s5 - m[10] * s2 + m[14] * s1) * d,
           (-m[2] * s4 + m[6] * s2 - m[14] * s0) * d, (m[2] * s3 - m[6] * s1 + m[10] * s0) * d}};
}

}  // namespace engine
