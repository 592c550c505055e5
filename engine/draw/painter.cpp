/*
 * Turns the draw commands of a frame into as few calls to the graphics card as it can. `Paint`
 * first gathers vertices, triangles, objects and calls in lists, solid things before the rest, and
 * `send` then uploads the lists and runs the calls in order. Masks are counted in the stencil
 * buffer, with `depth` as the current count, while upright clips just narrow the rectangle `clip`.
 * `told` remembers the state of the card within a frame, so that nothing is set twice. One painter
 * serves all views and gives up its buffers at shutdown or when the card is lost.
 */
#include "engine/draw/painter.h"

#include <algorithm>
#include <cstddef>
#include <optional>
#include <tuple>

#include "engine/draw/card.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/program.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"

namespace engine {

namespace {

// Right and Top lie just past the last pixel, so the width is Right - Left.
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
  // Its vertices stay on the card, and First and Count then refer to its own triangles.
  const Mesh* Still = nullptr;  // else the vertices are those of this frame
  Masking Mask = Masking::Keep;
  uint8_t Depth = 0;  // how many masks it lies in
  // Set for solid materials only: the others show both sides, and can share a call whether
  // mirrored or not.
  bool IsMirrored = false;
  bool FillsScreen = false;
  Pixels Clip;
  // Triangles by their corners; of a still mesh also the objects that show it.
  uint32_t First = 0;
  // Counts corners, three for each triangle.
  uint32_t Count = 0;
  uint32_t FirstObject = 0;
  // Stays 0 when the vertices are those of this frame.
  uint32_t Objects = 0;
};

// What differs from object to object when the card has the mesh.
struct CardObject {
  // The upper three rows of the world matrix. With the colour they make four groups of four
  // floats, which is how `useVertices` describes them to the card.
  float Rows[3][4];
  float Color[4];
};

// What the card knows of the calls before: it is told only what is new. In a browser each word
// costs. Where nothing stands, it may know anything.
struct Told {
  // `send` leaves this 0 although it binds `layout`, so that the first use also sets the fixed
  // object values.
  GLuint Layout = 0;
  const engine::Program* Program = nullptr;
  std::vector<GLuint> Textures;                                     // by their units
  std::optional<std::tuple<Shader::Blending, bool, bool>> Surface;  // shows its back, is mirrored
  std::optional<bool> IsMask;
  std::optional<std::pair<Masking, uint8_t>> Masks;
  std::optional<Pixels> Clip;
};

// Notes what is told now. False if that was known.
template <class Known, class T>
bool IsNews(Known& known, const T& now) {
  // An empty optional equals no value, so whatever comes first is news.
  if (known == now) return false;
  known = now;
  return true;
}

const Material plain;

// One white pixel: multiplied by it, colours stay as they are, so shapes without a picture need no
// program of their own.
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
  void useTexture(GLuint texture, size_t unit);
  void useProgram(const Call& call);
  void useVertices(const Call& call);

  View view;
  std::vector<Call> calls;
  std::vector<CardVertex> vertices;
  std::vector<uint32_t> triangles;
  std::vector<CardObject> objects;
  // A member, like the lists above, so that its memory serves again in the next frame.
  std::vector<std::pair<uint64_t, const DrawCommand*>> solids;

  // Matches the eight bits that `SetMasking` compares, which allows 255 masks inside each other.
  uint8_t depth = 0;
  Pixels clip;
  struct Outer {
    Pixels Clip;
    bool IsMask;  // it didn't lie straight
  };
  std::vector<Outer> outer;
  // Scratch space for rectangles. It can be refilled at once, because `addTriangles` copies what
  // it needs.
  Mesh window;

  Told told;
  // 0 also means that the buffers below don't exist yet.
  GLuint layout = 0;  // of vertices that are those of a frame
  GLuint vertexBuffer = 0;
  GLuint triangleBuffer = 0;
  GLuint objectBuffer = 0;
};

// The sign of the matrix's determinant: a scale of -1 along one axis mirrors, along two it is only
// a half turn.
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
  // Inside a mask or clip even solid things keep their place in the list, because the limit must
  // be set up before they are drawn.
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
  // Brings equal keys together. Ties are settled by the address of the command, which is its place
  // in the list, so the earliest of each group comes first.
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
    // The group now goes by the place of its first command. With lamp, box, lamp the keys become
    // 0, 1, 0, and both lamps are drawn before the box.
    key = static_cast<uint64_t>(first - list.Commands.data());
  }
  std::sort(solids.begin(), solids.end());
  for (const auto& [key, command] : solids)
    draw(*command, *command->Material, Ready(*command->Material));

  // This pass must count limits just as the first one did, or a command would be drawn twice or
  // not at all.
  limits = 0;
  for (const DrawCommand& command : list.Commands) {
    switch (command.What) {
      case DrawCommand::Kind::Draw:
        if (!isSolid(command)) {
          const Material& material = command.Material ? *command.Material : plain;
          draw(command, material, Ready(material));
        }
        // Skips the count below, which is for begins and ends only.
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
  // The command's own texture goes before that of the material; a part with a texture overrides
  // both.
  const Texture* main = command.Texture;
  if (!main) main = material.Get<Asset<Texture>>("_MainTex").Get();
  // All that a call needs is sent before the first one: what is sent is bound, and would take the
  // place of what the card was told to use.
  for (const Texture* texture : ready.Textures)
    if (texture) OnCard(*texture);
  if (mesh.IsStill) OnCard(mesh);

  Call call{.Material = &ready, .Depth = depth, .Clip = clip};
  if (ready.Blend == Shader::Blending::Solid) call.IsMirrored = IsMirrored(command.World);
  if (mesh.IsStill) {
    call.Still = &mesh;
    // Taken before the object is added, so it is that object's index. All parts drawn by this
    // command share the one entry.
    call.FirstObject = static_cast<uint32_t>(objects.size());
    addObject(command.World, tint);
  }
  const auto end = static_cast<uint32_t>(mesh.Triangles.size());
  if (mesh.Parts.empty()) return drawPart(command, call, main, tint, 0, end);
  uint32_t first = 0;
  // `first` moves on past parts that aren't drawn too, since a part knows only its end.
  for (size_t i = 0; i < mesh.Parts.size(); ++i) {
    const Mesh::Part& part = mesh.Parts[i];
    if (command.Part < 0 || static_cast<size_t>(command.Part) == i)
      drawPart(command, call, part.Texture ? part.Texture.Get() : main, tint, first, part.End);
    first = part.End;
  }
}

void Painter::drawPart(const DrawCommand& command, Call call, const Texture* picture, Color tint,
                       uint32_t first, uint32_t end) {
  // The search for the least and greatest index in `addTriangles` needs at least one.
  if (first == end) return;
  const PlaceOnPage* place = nullptr;
  // Distances have a texture unit of their own, so that text and pictures can go in one call.
  if (picture && picture->IsDistances) {
    call.Distances = OnCard(*picture);
  } else {
    if (!picture) picture = &white;
    // A place on a shared page means changing the texture coordinates, which is possible for
    // vertices that are copied in this frame but not for those already on the card.
    if (call.Material->SharesPages && !call.Still) place = OnPage(*picture);
    call.Picture = place ? place->Page : OnCard(*picture);
  }
  if (call.Still) {
    call.First = first;
    call.Count = end - first;
    // A new call starts with no objects, so this counts the first one as well.
    ++join(call).Objects;
    return;
  }
  // Matters only if `join` makes a new call. An older one simply grows, because its triangles are
  // the last in the list.
  call.First = static_cast<uint32_t>(triangles.size());
  join(call).Count += end - first;
  addTriangles(command, tint, place ? &place->Uv : nullptr, first, end);
}

void Painter::addTriangles(const DrawCommand& command, Color tint, const Rect* uv, uint32_t first,
                           uint32_t end) {
  const Mesh& mesh = *command.Mesh;
  // Copies all vertices, or for a mesh with parts just the span that this part uses. If its
  // indices run from 4 to 7, four vertices are copied and index 5 becomes `firstVertex` + 1.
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
  // Normals are worked out only for materials that name a shader.
  const bool isLit = command.Material && !command.Material->Shader.empty();
  for (uint32_t i = low; i < high; ++i) {
    Vertex vertex = mesh.Vertices[i];
    // Moved to the world here rather than on the card, so that objects in different places fit in
    // one call.
    vertex.Position = command.World.Point(vertex.Position);
    vertex.Color = vertex.Color * tint;
    // From the picture to the page: in a place that starts at 0.5 and is 0.25 wide, 0.4 becomes
    // 0.6.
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
  // Looks at the last call alone: joining an earlier one would change what covers what. The
  // reference holds until another call is added.
  if (calls.empty()) return calls.emplace_back(next);
  Call& last = calls.back();
  // 0 means that no such texture is needed, which goes with any. A call with just distances and
  // one with just a picture become one call with both.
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

// Adds calls that change the stencil but not the picture. Each part gets its own call, which
// `join` won't extend, so that drawing before and after stays apart.
void Painter::mask(Masking masking, const DrawCommand& shape) {
  const Mesh& mesh = *shape.Mesh;
  const auto addPart = [&](const Texture* picture, uint32_t first, uint32_t end) {
    Call call{.Material = &Ready(plain), .Mask = masking, .Depth = depth, .Clip = clip};
    // The part's picture first, then that of the command, then white, which makes the whole shape
    // count.
    if (!picture) picture = shape.Texture ? shape.Texture : &white;
    (picture->IsDistances ? call.Distances : call.Picture) = OnCard(*picture);
    call.First = static_cast<uint32_t>(triangles.size());
    call.Count = end - first;
    calls.push_back(call);
    // Only the shape counts, not how strongly it is coloured.
    const size_t firstVertex = vertices.size();
    addTriangles(shape, White, nullptr, first, end);
    // Done after packing, because the colours of the mesh itself may be translucent.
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
  // Corners at -1 and 1 are the edges of the screen once `useProgram` leaves out the camera's
  // matrices.
  window.AddQuad({{-1, -1}, {2, 2}}, {}, White);
  DrawCommand command;
  command.Mesh = &window;
  mask(masking, command);
  // `window` has no parts, so `mask` has added exactly one call.
  calls.back().FillsScreen = true;
}

void Painter::beginMask(const DrawCommand& command) {
  if (command.What == DrawCommand::Kind::BeginInvertedMask) {
    // Raises everything that the outer masks let through, then lowers the shape again. From depth
    // 0 the screen goes to 1 and the shape back to 0, so that what follows, drawn at 1, appears
    // around it. `Lower` compares with the raised count, hence the step between.
    fillScreen(Masking::Raise);
    ++depth;
    mask(Masking::Lower, command);
  } else {
    mask(Masking::Raise, command);
    ++depth;
  }
}

void Painter::endMask() {
  // Lowered first, since `End` compares with the depth that remains: going from 2 to 1 it sets
  // pixels of 2 back to 1 and leaves those of 0 and 1.
  --depth;
  fillScreen(Masking::End);
}

void Painter::beginClip(const DrawCommand& command) {
  Vector2 corners[4];
  const Matrix toScreen = view.Projection * view.World * command.World;
  for (size_t i = 0; i < 4; ++i) {
    const Vector2 share{i == 1 || i == 2 ? 1.0f : 0.0f, i >= 2 ? 1.0f : 0.0f};
    const Vector3 point = toScreen.Project(command.Clip.Min + command.Clip.Size * share);
    // From -1 to 1 across the screen to pixels: 0 lands at 400 of 800.
    corners[i] = (point.XY() + Vector2{1, 1}) * 0.5f * view.Size;
  }
  // Half a pixel of slack, so that rounding errors in the matrices don't turn an upright clip into
  // a costlier mask.
  const auto same = [](float a, float b) { return std::abs(a - b) < 0.5f; };
  // The first side must still be level, so a rectangle turned by 90 degrees becomes a mask too. A
  // mirrored one passes, and `minmax` below puts its sides in order.
  const bool isStraight = same(corners[0].Y, corners[1].Y) && same(corners[2].Y, corners[3].Y) &&
                          same(corners[0].X, corners[3].X) && same(corners[1].X, corners[2].X);
  // Saved before `clip` changes. `endClip` takes the last entry, so clips and masks must end in
  // the reverse order of their beginnings.
  outer.push_back({clip, !isStraight});
  if (isStraight) {
    const auto pixel = [](float at) { return static_cast<int>(std::lround(at)); };
    const auto [left, right] = std::minmax(corners[0].X, corners[2].X);
    const auto [bottom, top] = std::minmax(corners[0].Y, corners[2].Y);
    // The overlap with the clip around it: an inner clip can't show more than the outer one.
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
  const bool isNew = !layout;
  if (isNew) {
    glGenVertexArrays(1, &layout);
    for (GLuint* buffer : {&vertexBuffer, &triangleBuffer, &objectBuffer}) glGenBuffers(1, buffer);
  }
  // Sent now, because sending binds it, and `useTexture` falls back on it in the middle of the
  // calls.
  OnCard(white);
  // 0 stands for unknown: other code may have bound textures since the last frame.
  std::ranges::fill(told.Textures, 0);
  told = {.Textures = std::move(told.Textures)};  // which keeps its room from frame to frame
  // Must come before the triangles are filled in, since the binding of an index buffer belongs to
  // the vertex array that is bound.
  glBindVertexArray(layout);
  const auto fill = [](GLenum kind, GLuint buffer, const auto& list) {
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(list.size() * sizeof(list[0])), list.data(),
                 GL_STREAM_DRAW);
  };
  fill(GL_ARRAY_BUFFER, vertexBuffer, vertices);
  // Once is enough, as the vertex array remembers it. It has to happen while the vertex buffer is
  // the one bound, because the attributes refer to that.
  if (isNew) BindVertices();
  fill(GL_ELEMENT_ARRAY_BUFFER, triangleBuffer, triangles);
  // The last one filled stays bound, and `useVertices` points the attributes of objects into it.
  fill(GL_ARRAY_BUFFER, objectBuffer, objects);
  glEnable(GL_STENCIL_TEST);
  // At equal depth the later thing wins, which is why `Paint` makes the order of solid ones
  // certain.
  glDepthFunc(GL_LEQUAL);
  for (const Call& call : calls) run(call);

  // Clearing minds these.
  glBindVertexArray(0);
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(true);
  glColorMask(true, true, true, true);
  DrawFigures::Last.SecondsOnCard += SecondsOfWork() - start;
}

void Switch(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }

void SetMasking(Masking masking, uint8_t depth) {
  const GLenum done = masking == Masking::Raise   ? GL_INCR
                      : masking == Masking::Lower ? GL_DECR
                      : masking == Masking::End   ? GL_REPLACE
                                                  : GL_KEEP;
  // The card asks whether `depth` is equal to, or for `End` less than, what the pixel holds. Where
  // triangles of a shape overlap, the first has already changed the count, so the second fails the
  // test and the pixel counts once.
  glStencilFunc(masking == Masking::End ? GL_LESS : GL_EQUAL, depth, 0xFF);
  glStencilOp(GL_KEEP, GL_KEEP, done);
}

void SetSurface(Shader::Blending blending, bool showsBack, bool isMirrored) {
  const bool isSolid = blending == Shader::Blending::Solid;
  Switch(GL_BLEND, !isSolid);
  // Blended shapes show both sides, whatever the material says.
  Switch(GL_CULL_FACE, isSolid && !showsBack);
  glFrontFace(isMirrored ? GL_CW : GL_CCW);
  // Blended things are tested against the depth of solid ones but leave none themselves, or they
  // would hide what is drawn behind them later.
  glDepthMask(isSolid);
  // `Add` sums the colours and leaves the alpha of the target alone. The other way expects colours
  // already multiplied by their alpha: 0.5 at alpha 0.5 over 0.4 gives 0.5 + 0.4 * 0.5 = 0.7.
  if (blending == Shader::Blending::Add)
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
  const ReadyMaterial& material = *call.Material;
  useTexture(call.Picture, PictureUnit);
  useTexture(call.Distances, DistancesUnit);
  // The material's textures take the units that follow, in order. A missing one still uses up its
  // unit, so that the next ones keep theirs.
  size_t unit = DistancesUnit;
  for (const Texture* texture : material.Textures)
    useTexture(texture ? OnCard(*texture) : 0, ++unit);
  useProgram(call);

  if (IsNews(told.Surface, std::tuple(material.Blend, material.ShowsBack, call.IsMirrored)))
    SetSurface(material.Blend, material.ShowsBack, call.IsMirrored);
  const bool isMask = call.Mask != Masking::Keep;
  if (IsNews(told.IsMask, isMask)) {
    // Without the depth test no depth is written either, so a mask leaves nothing but its count.
    // The coverage by alpha lets the edge of the shape mark some samples of a pixel and not
    // others.
    Switch(GL_DEPTH_TEST, !isMask);
    Switch(GL_SAMPLE_ALPHA_TO_COVERAGE, isMask);
    glColorMask(!isMask, !isMask, !isMask, !isMask);
  }
  if (IsNews(told.Masks, std::pair(call.Mask, call.Depth))) SetMasking(call.Mask, call.Depth);
  if (IsNews(told.Clip, call.Clip))
    Limit(call.Clip.Left, call.Clip.Bottom, call.Clip.Right - call.Clip.Left,
          call.Clip.Top - call.Clip.Bottom);

  useVertices(call);
  // With an index buffer bound, this argument is an offset in bytes, not an address.
  const auto* first = reinterpret_cast<const void*>(call.First * sizeof(uint32_t));
  const auto count = static_cast<GLsizei>(call.Count);
  if (call.Still) {
    glDrawElementsInstanced(GL_TRIANGLES, count, GL_UNSIGNED_INT, first,
                            static_cast<GLsizei>(call.Objects));
  } else {
    glDrawElements(GL_TRIANGLES, count, GL_UNSIGNED_INT, first);
  }
  ++DrawFigures::Last.Calls;
  DrawFigures::Last.Triangles += count / 3 * std::max(1, static_cast<int>(call.Objects));
}

void Painter::useTexture(GLuint texture, size_t unit) {
  if (unit >= told.Textures.size()) told.Textures.resize(unit + 1);
  // After this, 0 can't be asked for, so it is free to mean unknown in `told`.
  if (!texture) texture = OnCard(white);
  if (!IsNews(told.Textures[unit], texture)) return;
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  glBindTexture(GL_TEXTURE_2D, texture);
}

void Painter::useProgram(const Call& call) {
  const bool isMask = call.Mask != Masking::Keep;
  const Program& program = isMask ? MaskProgram() : *call.Material->Program;
  if (IsNews(told.Program, &program)) glUseProgram(program.Name);

  // OpenGL keeps these values with the program, so what is known of them lives there too and,
  // unlike `told`, outlasts the frame.
  ProgramState& state = program.State;
  const auto tell = [](GLint place, Matrix& known, const Matrix& now) {
    if (IsNews(known, now)) glUniformMatrix4fv(place, 1, false, now.M.data());
  };
  const Matrix none;
  tell(program.View, state.View, call.FillsScreen ? none : view.World);
  tell(program.Projection, state.Projection, call.FillsScreen ? none : view.Projection);
  const auto time = static_cast<float>(Time::Now());
  // The place is -1 in a program that doesn't use the time.
  if (program.Time >= 0 && IsNews(state.Time, time)) glUniform1f(program.Time, time);
  if (isMask) {
    // With several samples the shape's soft edge decides how many of them are marked.
    const float edge = IsMultisampled() ? 0.01f : 0.5f;
    if (IsNews(state.MaskEdge, edge)) glUniform1f(program.MaskEdge, edge);
  } else if (IsNews(state.Look, call.Material->Look)) {
    // Needed only when the material looks different from the last one drawn with this program.
    SetNumbers(*call.Material);
  }
}

// Binds the vertices, and what holds for each object that shows them.
void Painter::useVertices(const Call& call) {
  if (!call.Still) {
    if (!IsNews(told.Layout, layout)) return;
    glBindVertexArray(layout);
    // As an object that is where it is, and white.
    for (GLuint row = 0; row < 3; ++row)
      glVertexAttrib4f(FirstObjectPlace + row, row == 0, row == 1, row == 2, 0);
    // These fixed values apply to attributes that have no array, so one program serves both kinds
    // of call.
    glVertexAttrib4f(FirstObjectPlace + 3, 1, 1, 1, 1);
    return;
  }
  const GLuint still = OnCard(*call.Still).Layout;
  if (IsNews(told.Layout, still)) glBindVertexArray(still);
  // Of the buffer of objects, which `send` has left bound.
  for (GLuint i = 0; i < ObjectPlaces; ++i) {
    // The instanced call takes no first object, so the attributes are moved instead, even if the
    // layout was already bound. For object 3 and the second row that is 3 * 64 + 16 = 208 bytes.
    const size_t offset = call.FirstObject * sizeof(CardObject) + i * 4 * sizeof(float);
    glVertexAttribPointer(FirstObjectPlace + i, 4, GL_FLOAT, false, sizeof(CardObject),
                          reinterpret_cast<const void*>(offset));
  }
}

void Painter::Free() {
  // Makes a second call harmless. With `layout` back at 0, the next `send` creates everything
  // anew.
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
// The names of a lost card mean nothing to the next one, so they are dropped here as at shutdown.
const Subscription cardLost = Engine::CardLost.Add([] { painter.Free(); });

}  // namespace

void Paint(const DrawList& list, const View& view) { painter.Paint(list, view); }

}  // namespace engine
