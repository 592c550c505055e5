#include "engine/draw/painter.h"

#include <algorithm>
#include <cstddef>

#include "engine/draw/card.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/program.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {

namespace {

struct Pixels {  // a rectangle on the screen
  int Left = 0;
  int Bottom = 0;
  int Right = 0;
  int Top = 0;
  bool operator==(const Pixels&) const = default;
};

// Each pixel counts the masks that it lies in.
enum class Masking : uint8_t {
  Keep,   // draws where all masks let it
  Raise,  // marks a shape as one mask deeper
  Lower,  // takes a shape out of the deepest mask
  End,    // forgets what is deeper
};

struct Call {
  const ReadyMaterial* Material = nullptr;
  GLuint Picture = 0;  // textures; 0 where none is needed
  GLuint Distances = 0;
  const Mesh* Still = nullptr;  // else the vertices are those of this frame
  Masking Mask = Masking::Keep;
  uint8_t Depth = 0;  // how many masks it lies in
  bool IsMirrored = false;
  bool FillsScreen = false;
  Pixels Clip;
  // Triangles by their corners; of a still mesh also the objects that show it.
  uint32_t First = 0;
  uint32_t Count = 0;
  uint32_t FirstObject = 0;
  uint32_t Objects = 0;
};

// What differs from object to object when the card has the mesh.
struct CardObject {
  float Rows[3][4];
  float Color[4];
};

const Material plain;

Texture MakeWhite() {
  Texture white;
  white.Width = white.Height = 1;
  white.Pixels.assign(4, 255);
  return white;
}
const Texture white = MakeWhite();

class Painter {
 public:
  void Paint(const DrawList& list, const View& newView);
  void Free();

 private:
  void draw(const DrawCommand& command, const Material& material, const ReadyMaterial& ready);
  void drawPart(const DrawCommand& command, Call call, const Texture* picture, Color tint,
                uint32_t first, uint32_t end);
  // The triangles of a part, with the vertices that they need.
  void addTriangles(const DrawCommand& command, Color tint, const Rect* uv, uint32_t first,
                    uint32_t end);
  void addObject(const Matrix& world, Color tint);
  Call& join(const Call& next);

  void beginMask(const DrawCommand& command);
  void beginClip(const DrawCommand& command);
  void endClip();
  void endMask();
  void mask(Masking masking, const DrawCommand& shape);
  void fillScreen(Masking masking);

  void send();
  void run(const Call& call);
  void useObjects(const Call& call);

  View view;
  std::vector<Call> calls;
  std::vector<CardVertex> vertices;
  std::vector<uint32_t> triangles;
  std::vector<CardObject> objects;
  std::vector<std::pair<uint64_t, const DrawCommand*>> solids;

  uint8_t depth = 0;
  Pixels clip;
  struct Outer {
    Pixels Clip;
    bool IsMask;  // it didn't lie straight
  };
  std::vector<Outer> outer;
  Mesh window;

  GLuint layout = 0;
  GLuint vertexBuffer = 0;
  GLuint triangleBuffer = 0;
  GLuint objectBuffer = 0;
};

bool IsMirrored(const Matrix& world) {
  return Dot(Cross(world.Direction(Right), world.Direction(Up)), world.Direction(Forward)) < 0;
}

void Painter::Paint(const DrawList& list, const View& newView) {
  view = newView;
  calls.clear();
  vertices.clear();
  triangles.clear();
  objects.clear();
  solids.clear();
  depth = 0;
  clip = {0, 0, static_cast<int>(view.Size.X), static_cast<int>(view.Size.Y)};

  // Solid things hide each other by their depth. So they may go in any order, and first.
  int limits = 0;
  const auto isSolid = [&limits](const DrawCommand& command) {
    return limits == 0 && command.Material &&
           Ready(*command.Material).Blend == Shader::Blending::Solid;
  };
  const auto count = [&limits](DrawCommand::Kind kind) {
    const bool isEnd = kind == DrawCommand::Kind::EndMask || kind == DrawCommand::Kind::EndClip;
    limits += isEnd ? -1 : 1;
  };
  for (const DrawCommand& command : list.Commands) {
    if (command.What != DrawCommand::Kind::Draw)
      count(command.What);
    else if (isSolid(command))
      solids.emplace_back(command.Material->Look() ^ reinterpret_cast<uintptr_t>(command.Mesh),
                          &command);
  }
  std::sort(solids.begin(), solids.end());
  // Alike ones together, in the order in which the first of them came: where two are equally near,
  // the picture must not depend on addresses.
  uint64_t look = 0;
  const DrawCommand* first = nullptr;
  for (auto& [key, command] : solids) {
    if (!first || key != look) {
      look = key;
      first = command;
    }
    key = static_cast<uint64_t>(first - list.Commands.data());
  }
  std::sort(solids.begin(), solids.end());
  for (const auto& [key, command] : solids)
    draw(*command, *command->Material, Ready(*command->Material));

  limits = 0;
  for (const DrawCommand& command : list.Commands) {
    switch (command.What) {
      case DrawCommand::Kind::Draw:
        if (!isSolid(command)) {
          const Material& material = command.Material ? *command.Material : plain;
          draw(command, material, Ready(material));
        }
        continue;
      case DrawCommand::Kind::BeginMask:
      case DrawCommand::Kind::BeginInvertedMask:
        beginMask(command);
        break;
      case DrawCommand::Kind::EndMask:
        endMask();
        break;
      case DrawCommand::Kind::BeginClip:
        beginClip(command);
        break;
      case DrawCommand::Kind::EndClip:
        endClip();
        break;
    }
    count(command.What);
  }
  send();
}

void Painter::draw(const DrawCommand& command, const Material& material,
                   const ReadyMaterial& ready) {
  const Mesh& mesh = *command.Mesh;
  const Color tint = command.Tint * material.Color();
  const Texture* main = command.Texture;
  if (!main) main = material.Get<Asset<Texture>>("_MainTex").Get();

  Call call{.Material = &ready, .Depth = depth, .Clip = clip};
  if (ready.Blend == Shader::Blending::Solid) call.IsMirrored = IsMirrored(command.World);
  if (mesh.IsStill) {
    call.Still = &mesh;
    call.FirstObject = static_cast<uint32_t>(objects.size());
    addObject(command.World, tint);
  }
  const auto end = static_cast<uint32_t>(mesh.Triangles.size());
  if (mesh.Parts.empty()) return drawPart(command, call, main, tint, 0, end);
  uint32_t first = 0;
  for (size_t i = 0; i < mesh.Parts.size(); ++i) {
    const Mesh::Part& part = mesh.Parts[i];
    if (command.Part < 0 || static_cast<size_t>(command.Part) == i)
      drawPart(command, call, part.Texture ? part.Texture.Get() : main, tint, first, part.End);
    first = part.End;
  }
}

void Painter::drawPart(const DrawCommand& command, Call call, const Texture* picture, Color tint,
                       uint32_t first, uint32_t end) {
  if (first == end) return;
  const PlaceOnPage* place = nullptr;
  if (picture && picture->IsDistances) {
    call.Distances = OnCard(*picture);
  } else {
    if (!picture) picture = &white;
    if (call.Material->SharesPages && !call.Still) place = OnPage(*picture);
    call.Picture = place ? place->Page : OnCard(*picture);
  }
  if (call.Still) {
    call.First = first;
    call.Count = end - first;
    ++join(call).Objects;
    return;
  }
  call.First = static_cast<uint32_t>(triangles.size());
  join(call).Count += end - first;
  addTriangles(command, tint, place ? &place->Uv : nullptr, first, end);
}

void Painter::addTriangles(const DrawCommand& command, Color tint, const Rect* uv, uint32_t first,
                           uint32_t end) {
  const Mesh& mesh = *command.Mesh;
  uint32_t low = 0, high = static_cast<uint32_t>(mesh.Vertices.size());
  if (!mesh.Parts.empty()) {
    const auto begin = mesh.Triangles.begin();
    const auto [least, most] = std::minmax_element(begin + first, begin + end);
    low = *least;
    high = *most + 1;
  }
  const auto firstVertex = static_cast<uint32_t>(vertices.size());
  vertices.resize(firstVertex + high - low);
  CardVertex* packed = &vertices[firstVertex];
  const bool isLit = command.Material && !command.Material->Shader.empty();
  for (uint32_t i = low; i < high; ++i) {
    Vertex vertex = mesh.Vertices[i];
    vertex.Position = command.World.Point(vertex.Position);
    vertex.Color = vertex.Color * tint;
    if (uv) vertex.Uv = uv->Min + vertex.Uv * uv->Size;
    if (isLit) vertex.Normal = Normalized(command.World.Direction(vertex.Normal));
    Pack(vertex, *packed++);
  }
  for (uint32_t i = first; i < end; ++i) triangles.push_back(firstVertex + mesh.Triangles[i] - low);
}

void Painter::addObject(const Matrix& world, Color tint) {
  CardObject& object = objects.emplace_back();
  for (size_t row = 0; row < 3; ++row)
    for (size_t column = 0; column < 4; ++column)
      object.Rows[row][column] = world.M[column * 4 + row];
  object.Color[0] = tint.R;
  object.Color[1] = tint.G;
  object.Color[2] = tint.B;
  object.Color[3] = tint.A;
}

// The last call if it can take more of the same, or a new one.
Call& Painter::join(const Call& next) {
  if (calls.empty()) return calls.emplace_back(next);
  Call& last = calls.back();
  const auto agree = [](GLuint a, GLuint b) { return !a || !b || a == b; };
  const bool isAlike = last.Material == next.Material && last.Mask == Masking::Keep &&
                       last.Depth == next.Depth && last.Clip == next.Clip &&
                       last.IsMirrored == next.IsMirrored && last.Still == next.Still &&
                       agree(last.Picture, next.Picture) && agree(last.Distances, next.Distances);
  // Objects of one call show the same part, and lie side by side.
  if (!isAlike || (next.Still && (last.First != next.First || last.Count != next.Count ||
                                  last.FirstObject + last.Objects != next.FirstObject)))
    return calls.emplace_back(next);
  if (next.Picture) last.Picture = next.Picture;
  if (next.Distances) last.Distances = next.Distances;
  return last;
}

void Painter::mask(Masking masking, const DrawCommand& shape) {
  const Mesh& mesh = *shape.Mesh;
  const auto addPart = [&](const Texture* picture, uint32_t first, uint32_t end) {
    Call call{.Material = &Ready(plain), .Mask = masking, .Depth = depth, .Clip = clip};
    if (!picture) picture = shape.Texture ? shape.Texture : &white;
    (picture->IsDistances ? call.Distances : call.Picture) = OnCard(*picture);
    call.First = static_cast<uint32_t>(triangles.size());
    call.Count = end - first;
    calls.push_back(call);
    // Only the shape counts, not how strongly it is coloured.
    const size_t firstVertex = vertices.size();
    addTriangles(shape, White, nullptr, first, end);
    for (size_t i = firstVertex; i < vertices.size(); ++i) vertices[i].Color[3] = 255;
  };
  if (mesh.Parts.empty()) return addPart(nullptr, 0, static_cast<uint32_t>(mesh.Triangles.size()));
  uint32_t first = 0;
  for (const Mesh::Part& part : mesh.Parts) {
    addPart(part.Texture.Get(), first, part.End);
    first = part.End;
  }
}

void Painter::fillScreen(Masking masking) {
  window.Clear();
  window.AddQuad({{-1, -1}, {2, 2}}, {}, White);
  DrawCommand command;
  command.Mesh = &window;
  mask(masking, command);
  calls.back().FillsScreen = true;
}

void Painter::beginMask(const DrawCommand& command) {
  if (command.What == DrawCommand::Kind::BeginInvertedMask) {
    fillScreen(Masking::Raise);
    ++depth;
    mask(Masking::Lower, command);
  } else {
    mask(Masking::Raise, command);
    ++depth;
  }
}

void Painter::endMask() {
  --depth;
  fillScreen(Masking::End);
}

void Painter::beginClip(const DrawCommand& command) {
  Vector2 corners[4];
  const Matrix toScreen = view.Projection * view.World * command.World;
  for (size_t i = 0; i < 4; ++i) {
    const Vector2 share{i == 1 || i == 2 ? 1.0f : 0.0f, i >= 2 ? 1.0f : 0.0f};
    const Vector3 point = toScreen.Project(command.Clip.Min + command.Clip.Size * share);
    corners[i] = (point.XY() + Vector2{1, 1}) * 0.5f * view.Size;
  }
  const auto same = [](float a, float b) { return std::abs(a - b) < 0.5f; };
  const bool isStraight = same(corners[0].Y, corners[1].Y) && same(corners[2].Y, corners[3].Y) &&
                          same(corners[0].X, corners[3].X) && same(corners[1].X, corners[2].X);
  outer.push_back({clip, !isStraight});
  if (isStraight) {
    const auto pixel = [](float at) { return static_cast<int>(std::lround(at)); };
    const auto [left, right] = std::minmax(corners[0].X, corners[2].X);
    const auto [bottom, top] = std::minmax(corners[0].Y, corners[2].Y);
    clip = {std::max(clip.Left, pixel(left)), std::max(clip.Bottom, pixel(bottom)),
            std::min(clip.Right, pixel(right)), std::min(clip.Top, pixel(top))};
    return;
  }
  window.Clear();
  window.AddQuad(command.Clip, {}, White);
  DrawCommand shape;
  shape.Mesh = &window;
  shape.World = command.World;
  mask(Masking::Raise, shape);
  ++depth;
}

void Painter::endClip() {
  clip = outer.back().Clip;
  if (outer.back().IsMask) endMask();
  outer.pop_back();
}

// --- To the card

void Painter::send() {
  const double start = SecondsOfWork();
  if (!layout) {
    glGenVertexArrays(1, &layout);
    for (GLuint* buffer : {&vertexBuffer, &triangleBuffer, &objectBuffer}) glGenBuffers(1, buffer);
  }
  glBindVertexArray(layout);
  const auto fill = [](GLenum kind, GLuint buffer, const auto& list) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(list.size() * sizeof(list[0])), list.data(),
                 GL_STREAM_DRAW);
  };
  fill(GL_ARRAY_BUFFER, vertexBuffer, vertices);
  fill(GL_ARRAY_BUFFER, objectBuffer, objects);
  fill(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer, triangles);
  for (const Call& call : calls) run(call);

  // Clearing minds these.
  glBindVertexArray(0);
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(true);
  glColorMask(true, true, true, true);
  DrawFigures::Last.SecondsOnCard += SecondsOfWork() - start;
}

void Use(GLuint texture, int unit) {
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture ? texture : OnCard(white));
}

void SetMasking(Masking masking, uint8_t depth) {
  glEnable(GL_STENCIL_TEST);
  const GLenum done = masking == Masking::Raise   ? GL_INCR
                      : masking == Masking::Lower ? GL_DECR
                      : masking == Masking::End   ? GL_REPLACE
                                                  : GL_KEEP;
  glStencilFunc(masking == Masking::End ? GL_LESS : GL_EQUAL, depth, 0xFF);
  glStencilOp(GL_KEEP, GL_KEEP, done);
}

void SetBlending(const ReadyMaterial& material, bool isMirrored) {
  const bool isSolid = material.Blend == Shader::Blending::Solid;
  const auto set = [](GLenum what, bool on) { on ? glEnable(what) : glDisable(what); };
  set(GL_BLEND, !isSolid);
  set(GL_CULL_FACE, isSolid && !material.ShowsBack);
  glFrontFace(isMirrored ? GL_CW : GL_CCW);
  glDepthMask(isSolid);
  if (material.Blend == Shader::Blending::Add)
    glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
  else
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
}

void SetNumbers(const ReadyMaterial& material) {
  for (const auto& [place, parts, value] : material.Numbers) {
    if (parts == 1) glUniform1fv(place, 1, value.data());
    if (parts == 2) glUniform2fv(place, 1, value.data());
    if (parts == 3) glUniform3fv(place, 1, value.data());
    if (parts == 4) glUniform4fv(place, 1, value.data());
  }
}

void Painter::run(const Call& call) {
  const bool isMask = call.Mask != Masking::Keep;
  Use(call.Picture, PictureUnit);
  Use(call.Distances, DistancesUnit);
  int unit = DistancesUnit;
  for (const Texture* texture : call.Material->Textures) {
    // One that is sent to the card now is bound meanwhile: in its own unit, not in the last one's.
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(++unit));
    Use(texture ? OnCard(*texture) : 0, unit);
  }

  const Program& program = isMask ? MaskProgram() : *call.Material->Program;
  const Matrix none;
  glUseProgram(program.Name);
  glUniformMatrix4fv(program.View, 1, false, (call.FillsScreen ? none : view.World).M.data());
  glUniformMatrix4fv(program.Projection, 1, false,
                     (call.FillsScreen ? none : view.Projection).M.data());
  glUniform1f(program.Time, static_cast<float>(Time::Now()));
  if (!isMask) SetNumbers(*call.Material);
  SetBlending(*call.Material, call.IsMirrored);

  SetMasking(call.Mask, call.Depth);
  const auto set = [](GLenum what, bool on) { on ? glEnable(what) : glDisable(what); };
  set(GL_DEPTH_TEST, !isMask);
  set(GL_SAMPLE_ALPHA_TO_COVERAGE, isMask);
  glDepthFunc(GL_LEQUAL);
  glColorMask(!isMask, !isMask, !isMask, !isMask);
  // With several samples the shape's soft edge decides how many of them are marked.
  if (isMask) glUniform1f(program.MaskEdge, IsMultisampled() ? 0.01f : 0.5f);

  Limit(call.Clip.Left, call.Clip.Bottom, call.Clip.Right - call.Clip.Left,
        call.Clip.Top - call.Clip.Bottom);

  const auto* first = reinterpret_cast<const void*>(call.First * sizeof(uint32_t));
  const auto count = static_cast<GLsizei>(call.Count);
  useObjects(call);
  if (call.Still) {
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, first,
                            static_cast<GLsizei>(call.Objects));
  } else {
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, first);
  }
  ++DrawFigures::Last.Calls;
  DrawFigures::Last.Triangles += count / 3 * std::max(1, static_cast<int>(call.Objects));
}

// Binds the vertices, and what holds for each object that shows them.
void Painter::useObjects(const Call& call) {
  constexpr GLuint rows = 5, color = 8;
  if (!call.Still) {
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    BindVertices();
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer);
    for (GLuint place = rows; place <= color; ++place) glDisableVertexAttribArray(place);
    for (GLuint row = 0; row < 3; ++row)
      glVertexAttrib4f(rows + row, row == 0, row == 1, row == 2, 0);
    glVertexAttrib4f(color, 1, 1, 1, 1);
    return;
  }
  const CardMesh& mesh = OnCard(*call.Still);
  glBindBuffer(GL_ARRAY_BUFFER, mesh.Vertices);
  BindVertices();
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, mesh.Triangles);
  glBindBuffer(GL_ARRAY_BUFFER, objectBuffer);
  for (GLuint place = rows; place <= color; ++place) {
    const size_t offset =
        call.FirstObject * sizeof(CardObject) + (place - rows) * 4 * sizeof(float);
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, 4, GL_FLOAT, false, sizeof(CardObject),
                          reinterpret_cast<const void*>(offset));
    glVertexAttribDivisor(place, 1);
  }
}

void Painter::Free() {
  if (!layout) return;
  glDeleteVertexArrays(1, &layout);
  for (GLuint* buffer : {&vertexBuffer, &triangleBuffer, &objectBuffer}) {
    glDeleteBuffers(1, buffer);
    *buffer = 0;
  }
  layout = 0;
}

Painter painter;
const FrameHook shutdown(Phase::Shutdown, [] { painter.Free(); });
const Subscription cardLost = Engine::CardLost.Add([] { painter.Free(); });

}  // namespace

void Paint(const DrawList& list, const View& view) { painter.Paint(list, view); }

}  // namespace engine
