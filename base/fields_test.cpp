/*
 * Checks the field and enumeration macros on small types that differ in inheritance, access and
 * size, partly with static_assert, so that a broken rule there stops the build before a test can
 * run.
 */
#include "base/fields.h"

#include <gtest/gtest.h>

namespace base {
namespace {

struct Shape {
  int Sides = 0;
};
FIELDS(Shape, Sides)

class Box : public Shape {
 public:
  explicit Box(int heightIn) : height(heightIn) {}
  bool Open = false;

 private:
  int height;
  friend FIELDS_OF(Box, Shape, Open, height)
};

struct Bare : Shape {};

// The gap at 3 gives the test below a value without a name, for which NameOf has to fall back to
// "3".
enum class Severity { Debug = 1, Warning = 2, Error = 4 };
ENUM_NAMES(Severity, Debug, Warning, Error)

#define TEN(x) x##0, x##1, x##2, x##3, x##4, x##5, x##6, x##7, x##8, x##9
#define HUNDRED TEN(A), TEN(B), TEN(C), TEN(D), TEN(E), TEN(F), TEN(G), TEN(H), TEN(I), TEN(J)
struct Largest {
  // Ten letters times ten digits declare A0 to J9, and the same list then describes them, so
  // FieldCount must be 100.
  int HUNDRED;
};
FIELDS(Largest, HUNDRED)
static_assert(FieldCount<Largest> == 100);

TEST(Fields, NamesOfTheBaseComeFirstAndPrivateOnesCount) {
  Box box(7);
  std::string seen;
  ForEachField(box, [&](std::string_view name, auto& field) {
    seen.append(name).append("=").append(std::to_string(static_cast<int>(field))).append(" ");
  });
  EXPECT_EQ(seen, "Sides=0 Open=0 height=7 ");
  static_assert(!Described<Bare>, "a type without its own line must not pass for its base");
}

TEST(Fields, EnumerationsKeepTheirValuesAndUnknownOnesShowTheirNumber) {
  EXPECT_EQ(NameOf(Severity::Error), "Error");
  EXPECT_EQ(NameOf(static_cast<Severity>(3)), "3");
  EXPECT_EQ(Parse<Severity>("Warning"), Severity::Warning);
  EXPECT_EQ(Parse<Severity>("warning"), std::nullopt);
}

}  // namespace
}  // namespace base
