/*
 * Keeps the card's copies of pictures and meshes and prepares the frames that are drawn into. Keep
 * makes or refreshes a texture when it is asked for; BeginTarget binds a frame, Limit narrows it,
 * and EndTarget gathers the samples. These three share isMultisampled, isAside and the screen's
 * corner, so a target has to be ended before the next begins. FreeAll gives everything back at
 * shutdown or when the card is lost, and what is needed afterwards is made anew.
 */
#include "engine/draw/card.h"

#include <algorithm>
#include <cstddef>
#include <map>
#include <set>
#include <tuple>

#include "engine/device/window.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/picture_reader.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// Whatever has names on the card. Its owners may live longer than those.
class Held {
 public:
  // Set once the names are given back. The owner must not use or delete them after that, and Keep
  // and OnCard make a new one in its place.
  bool IsLost = false;

  Held() { all.insert(this); }
  // Two copies would delete the same names.
  Held(const Held&) = delete;
  // The derived part is gone by now, so free can't be reached from here; each derived class calls
  // its own in its destructor.
  virtual ~Held() { all.erase(this); }

  static void FreeAll() {
    for (Held* held : all) {
      held->free();
      held->IsLost = true;
    }
  }

 private:
  virtual void free() = 0;
  static inline std::set<Held*>& all = *new std::set<Held*>;  // outlives everything
};

class HeldTexture : public Held {
 public:
  GLuint Name = 0;
  GLuint Frame = 0;  // of a camera's picture
  int Width = 0;
  int Height = 0;
  bool Repeats = false;

  HeldTexture() { glGenTextures(1, &Name); }
  ~HeldTexture() override {
    // After FreeAll these names may already belong to something else.
    if (!IsLost) HeldTexture::free();
  }

 private:
  void free() override {
    glDeleteTextures(1, &Name);
    if (Frame) glDeleteFramebuffers(1, &Frame);
  }
};

class HeldMesh : public Held {
 public:
  CardMesh Mesh;

  ~HeldMesh() override {
    if (!IsLost) HeldMesh::free();
  }

 private:
  void free() override {
    glDeleteVertexArrays(1, &Mesh.Layout);
    glDeleteBuffers(1, &Mesh.Vertices);
    glDeleteBuffers(1, &Mesh.Triangles);
  }
};

// Depth, masks and samples while something is drawn. All pictures of one size share them, since
// nobody needs them afterwards.
struct Scratch {
  GLuint Frame = 0;  // with several samples: where they are collected
  GLuint Colors = 0;
  GLuint Depth = 0;
  // The value of frames when it was last asked for.
  int64_t LastUse = 0;
};
using ScratchKind = std::tuple<int, int, int>;  // width, height, samples
std::map<ScratchKind, Scratch> scratches;
int64_t frames = 0;

void Free(const Scratch& scratch) {
  glDeleteFramebuffers(1, &scratch.Frame);
  glDeleteRenderbuffers(1, &scratch.Colors);
  glDeleteRenderbuffers(1, &scratch.Depth);
}

GLint windowSamples = -1;  // not known yet. Asked only once: a browser waits for the card then

void FreeAll() {
  // The next window may have another number of samples.
  windowSamples = -1;
  Held::FreeAll();
  for (const auto& [kind, scratch] : scratches) Free(scratch);
  scratches.clear();
}
const FrameHook shutdown(Phase::Shutdown, FreeAll);
const Subscription cardLost = Engine::CardLost.Add(FreeAll);

// A match needs none of those of the menu's turning figure, which take tens of megabytes.
constexpr int64_t LongUnused = 60;  // frames
const FrameHook tidying(Phase::FrameEnd, [] {
  ++frames;
  std::erase_if(scratches, [](const auto& entry) {
    // Last used in frame 10, it goes when frames reaches 71.
    const bool isOver = entry.second.LastUse + LongUnused < frames;
    if (isOver) Free(entry.second);
    return isOver;
  });
});

// The reference holds until tidying or FreeAll removes the entry. Making a new one can leave its
// own frame bound, so callers bind theirs afterwards.
const Scratch& ScratchFor(const ScratchKind& kind) {
  const auto [entry, isNew] = scratches.try_emplace(kind);
  Scratch& scratch = entry->second;
  scratch.LastUse = frames;
  if (!isNew) return scratch;

  const auto [width, height, samples] = kind;
  const auto make = [&, w = width, h = height, s = samples](GLuint& buffer, GLenum format) {
    glGenRenderbuffers(1, &buffer);
    glBindRenderbuffer(GL_RENDERBUFFER, buffer);
    // One sample would be several to some cards.
    glRenderbufferStorageMultisample(GL_RENDERBUFFER, s > 1 ? s : 0, format, w, h);
  };
  make(scratch.Depth, GL_DEPTH24_STENCIL8);
  // With a single sample Frame and Colors stay 0: the picture's own frame is drawn into and only
  // borrows the depth.
  if (samples > 1) {
    make(scratch.Colors, GL_RGBA8);
    glGenFramebuffers(1, &scratch.Frame);
    glBindFramebuffer(GL_FRAMEBUFFER, scratch.Frame);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                              scratch.Colors);
    glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                              scratch.Depth);
  }
  return scratch;
}

// Sends the rows from begin up to, but not including, end to the texture that is bound. A new one
// needs all rows, since this also sets its size.
void Send(const Texture& texture, bool isNew, int begin, int end) {
  const auto width = static_cast<size_t>(texture.Width);
  const size_t first = static_cast<size_t>(begin) * width, last = static_cast<size_t>(end) * width;
  const uint8_t* pixels = texture.Pixels.data() + first * (texture.IsDistances ? 1 : 4);
  std::vector<uint8_t> multiplied;
  if (!texture.IsDistances) {
    multiplied.assign(pixels, pixels + (last - first) * 4);
    for (size_t i = 0; i < multiplied.size(); i += 4) {
      const uint32_t alpha = multiplied[i + 3];
      if (alpha == 255) continue;
      // Colours go to the card multiplied by their alpha, rounded to the nearest: 200 at alpha 128
      // becomes (25600 + 127) / 255 = 100. The texture's own pixels stay as they are.
      for (size_t part = i; part < i + 3; ++part)
        multiplied[part] = static_cast<uint8_t>((multiplied[part] * alpha + 127) / 255);
    }
    pixels = multiplied.data();
  }
  const GLenum format = texture.IsDistances ? GL_RED : GL_RGBA;
  // Rows follow each other without gaps. The default of 4 would misread distances, at one byte a
  // pixel, when the width isn't a multiple of 4.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  if (isNew)
    glTexImage2D(GL_TEXTURE_2D, 0, texture.IsDistances ? GL_R8 : GL_RGBA8, texture.Width,
                 texture.Height, 0, format, GL_UNSIGNED_BYTE, pixels);
  else
    glTexSubImage2D(GL_TEXTURE_2D, 0, 0, begin, texture.Width, end - begin, format,
                    GL_UNSIGNED_BYTE, pixels);
  if (texture.HasMipmaps) glGenerateMipmap(GL_TEXTURE_2D);
}

// Gives the card's copy of a texture, up to date. It is made anew if there is none, if the card
// lost it or if the size differs; otherwise only the changed rows are sent.
HeldTexture& Keep(const Texture& texture) {
  auto* held = static_cast<HeldTexture*>(texture.OnCard.Held.get());
  const bool isNew =
      !held || held->IsLost || held->Width != texture.Width || held->Height != texture.Height;
  Texture::Rows& changed = texture.ChangedRows;
  const bool hasChanged = changed.Begin < changed.End;
  // Has to come before the look at Pixels below, which decides between sending them and only
  // making room.
  if (isNew || hasChanged) TakePixels(texture);
  if (isNew) {
    // Lets go of the former one, whose destructor frees its names, and its frame with them.
    texture.OnCard.Held = std::make_shared<HeldTexture>();
    held = static_cast<HeldTexture*>(texture.OnCard.Held.get());
    held->Width = texture.Width;
    held->Height = texture.Height;
    glBindTexture(GL_TEXTURE_2D, held->Name);
    const GLint filter = texture.IsSmooth ? GL_LINEAR : GL_NEAREST;
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, filter);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER,
                    texture.HasMipmaps ? GL_LINEAR_MIPMAP_LINEAR : filter);
  }
  // Wrapping may change at any time without the pixels being sent again.
  if (isNew || held->Repeats != texture.Repeats) {
    held->Repeats = texture.Repeats;
    glBindTexture(GL_TEXTURE_2D, held->Name);
    for (const GLenum way : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
      glTexParameteri(GL_TEXTURE_2D, way, texture.Repeats ? GL_REPEAT : GL_CLAMP_TO_EDGE);
  }
  // A picture without pixels, such as one that a camera draws into, only gets its room on the
  // card.
  if (texture.Pixels.empty()) {
    if (isNew)
      glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, texture.Width, texture.Height, 0, GL_RGBA,
                   GL_UNSIGNED_BYTE, nullptr);
  } else if (isNew || hasChanged) {
    // Where only rows have changed, nothing above has bound the texture yet.
    glBindTexture(GL_TEXTURE_2D, held->Name);
    Send(texture, isNew, isNew ? 0 : changed.Begin, isNew ? texture.Height : changed.End);
    // Small ones may move to a page at any time.
    if (std::max(texture.Width, texture.Height) > LargestPicture) DropPixels(texture);
  }
  // Otherwise the same rows would be sent again on each call.
  changed = {};
  return *held;
}

// Whether the target begun last collects several samples; EndTarget goes by it.
bool isMultisampled = false;
int cornerX = 0, cornerY = 0;  // the screen may be a part of the window

constexpr int ScreenSamples = 4;
bool isAside = false;  // the window has no smooth edges of its own

void BeginScreen(Vector2 size) {
  // The window's frame must be bound first, since GL_SAMPLES answers for the bound one.
  glBindFramebuffer(GL_FRAMEBUFFER, 0);
  if (windowSamples < 0) glGetIntegerv(GL_SAMPLES, &windowSamples);
  isMultisampled = true;
  // Without samples of the window's own, drawing goes to a scratch frame of the whole window's
  // size, and EndTarget copies it over.
  isAside = windowSamples <= 1;
  const Vector2 all = Window::Size();
  if (isAside)
    glBindFramebuffer(
        GL_FRAMEBUFFER,
        ScratchFor({static_cast<int>(all.X), static_cast<int>(all.Y), ScreenSamples}).Frame);
  const Rect place = Window::ScreenPlace();
  cornerX = static_cast<int>(place.Min.X);
  cornerY = static_cast<int>(place.Min.Y);
  // A screen that fills the window is cleared by its first camera. Otherwise the whole window
  // takes the colour beside it, which works only because BeginTarget has switched the scissor off.
  if (size == all) return;
  const Color beside = Window::Beside();
  glClearColor(beside.R, beside.G, beside.B, 1);
  glClear(GL_COLOR_BUFFER_BIT);
}

// Puts the samples of what was drawn together in another frame.
void Resolve(GLuint frame, int width, int height) {
  // Only the frame to write to changes; the one to read from is still that of BeginTarget. With
  // several samples both areas must be the same, so nothing can be scaled here.
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, frame);
  glBlitFramebuffer(0, 0, width, height, 0, 0, width, height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

}  // namespace

GLuint OnCard(const Texture& texture) { return Keep(texture).Name; }

// Binds the frame for a picture, or for the screen if target is null, and sets the viewport. size
// is that of the picture or the screen, not of the window.
void BeginTarget(const Texture* target, Vector2 size) {
  glDisable(GL_SCISSOR_TEST);
  cornerX = cornerY = 0;
  if (!target) {
    BeginScreen(size);
  } else {
    HeldTexture& held = Keep(*target);
    const Scratch& scratch = ScratchFor({target->Width, target->Height, target->Samples});
    // The frame belongs to the held texture and is made once; a texture made anew starts without
    // one.
    if (!held.Frame) {
      glGenFramebuffers(1, &held.Frame);
      glBindFramebuffer(GL_FRAMEBUFFER, held.Frame);
      glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, held.Name, 0);
    }
    isMultisampled = target->Samples > 1;
    glBindFramebuffer(GL_FRAMEBUFFER, isMultisampled ? scratch.Frame : held.Frame);
    // Attached each time, because the shared depth may have been tidied away and made again since
    // the last drawing.
    if (!isMultisampled)
      glFramebufferRenderbuffer(GL_FRAMEBUFFER, GL_DEPTH_STENCIL_ATTACHMENT, GL_RENDERBUFFER,
                                scratch.Depth);
  }
  const auto width = static_cast<GLsizei>(size.X), height = static_cast<GLsizei>(size.Y);
  glViewport(cornerX, cornerY, width, height);
}

// Counts from the screen's corner, not the window's. Negative sizes become 0, since OpenGL refuses
// them and would keep the former limit.
void Limit(int left, int bottom, int width, int height) {
  glEnable(GL_SCISSOR_TEST);
  glScissor(cornerX + left, cornerY + bottom, std::max(0, width), std::max(0, height));
}

void EndTarget(const Texture* target, Vector2 size) {
  // What went straight into the window has nothing to gather.
  if (!target && !isAside) return;
  // The scissor would cut the copy as well.
  glDisable(GL_SCISSOR_TEST);
  // The scratch frame covers the window, with the colour beside the screen.
  if (!target) size = Window::Size();
  const GLuint frame = target ? Keep(*target).Frame : 0;
  if (isMultisampled) Resolve(frame, static_cast<int>(size.X), static_cast<int>(size.Y));
  // Nobody needs the rest, so the card needn't write it down.
  const GLenum left[] = {GL_DEPTH_STENCIL_ATTACHMENT, GL_COLOR_ATTACHMENT0};
  // With one sample the colours are the picture itself, so only depth and stencil, the first
  // entry, may go.
  glInvalidateFramebuffer(GL_READ_FRAMEBUFFER, isMultisampled ? 2 : 1, left);
  // The smaller levels still show the former picture until they are derived from the new one.
  if (target && target->HasMipmaps) {
    glBindTexture(GL_TEXTURE_2D, OnCard(*target));
    glGenerateMipmap(GL_TEXTURE_2D);
  }
}

// Reads a camera's picture, the lowest row first, and divides the colours by their alpha again.
Texture ReadBack(const Texture& target) {
  Texture picture;
  picture.Width = target.Width;
  picture.Height = target.Height;
  picture.Pixels.resize(static_cast<size_t>(target.Width) * static_cast<size_t>(target.Height) * 4);
  const GLuint frame = Keep(target).Frame;
  // Nothing has been drawn into it yet, so all its pixels stay 0.
  if (!frame) return picture;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(0, 0, target.Width, target.Height, GL_RGBA, GL_UNSIGNED_BYTE, picture.Pixels.data());
  for (size_t i = 0; i < picture.Pixels.size(); i += 4) {
    // At least 1, so that fully transparent pixels don't divide by zero.
    const uint32_t alpha = std::max<uint32_t>(picture.Pixels[i + 3], 1);
    for (size_t part = i; part < i + 3; ++part)
      picture.Pixels[part] =
          static_cast<uint8_t>(std::min(255u, (picture.Pixels[part] * 255 + alpha / 2) / alpha));
  }
  return picture;
}

bool IsMultisampled() { return isMultisampled; }

void Pack(const Vertex& vertex, CardVertex& packed) {
  packed.Position = vertex.Position;
  packed.Uv = vertex.Uv;
  // Rounds to the nearest: 0.5 becomes 128.
  const auto byte = [](float part) { return static_cast<uint8_t>(Clamp01(part) * 255 + 0.5f); };
  const Color& color = vertex.Color;
  packed.Color[0] = byte(color.R);
  packed.Color[1] = byte(color.G);
  packed.Color[2] = byte(color.B);
  packed.Color[3] = byte(color.A);
  // A signed number in ten bits, rounded away from zero at the half: 1 becomes 511, and -1 becomes
  // -511, which is 513 after the mask.
  const auto tenBits = [](float part) {
    return static_cast<uint32_t>(static_cast<int>(part * 511 + (part < 0 ? -0.5f : 0.5f))) & 1023;
  };
  // X takes the lowest ten bits, as GL_INT_2_10_10_10_REV wants it; the upper two stay 0.
  packed.Normal =
      tenBits(vertex.Normal.X) | tenBits(vertex.Normal.Y) << 10 | tenBits(vertex.Normal.Z) << 20;
  // The card reads these as fractions, so 0 to 1 is spread over all 16 bits. They aren't clamped
  // and have to lie in that range.
  packed.Edge[0] = static_cast<uint16_t>(vertex.Edge * 65535);
  packed.Edge[1] = static_cast<uint16_t>(vertex.Softness * 65535);
}

// Describes CardVertex to the bound vertex array, for the buffer that is bound to GL_ARRAY_BUFFER
// at this moment. The numbers of the places have to match those in the shaders.
void BindVertices() {
  const auto bind = [](GLuint place, GLint parts, GLenum type, bool isFraction, size_t offset) {
    glEnableVertexAttribArray(place);
    glVertexAttribPointer(place, parts, type, isFraction, sizeof(CardVertex),
                          reinterpret_cast<const void*>(offset));
  };
  bind(0, 3, GL_FLOAT, false, offsetof(CardVertex, Position));
  bind(1, 2, GL_FLOAT, false, offsetof(CardVertex, Uv));
  // As a fraction, 255 arrives in the shader as 1.
  bind(2, 4, GL_UNSIGNED_BYTE, true, offsetof(CardVertex, Color));
  bind(3, 4, GL_INT_2_10_10_10_REV, true, offsetof(CardVertex, Normal));
  bind(4, 2, GL_UNSIGNED_SHORT, true, offsetof(CardVertex, Edge));
}

// A mesh is packed and sent once; while its copy is held, later changes to its lists aren't looked
// at.
const CardMesh& OnCard(const Mesh& mesh) {
  auto* held = static_cast<HeldMesh*>(mesh.OnCard.Held.get());
  if (held && !held->IsLost) return held->Mesh;
  const auto fresh = std::make_shared<HeldMesh>();
  mesh.OnCard.Held = fresh;
  std::vector<CardVertex> packed(mesh.Vertices.size());
  for (size_t i = 0; i < packed.size(); ++i) Pack(mesh.Vertices[i], packed[i]);
  glGenVertexArrays(1, &fresh->Mesh.Layout);
  glBindVertexArray(fresh->Mesh.Layout);
  // Once for triangles, always for triangles: WebGL insists.
  const auto send = [](GLenum kind, GLuint& buffer, const auto& list) {
    glGenBuffers(1, &buffer);
    glBindBuffer(kind, buffer);
    glBufferData(kind, static_cast<GLsizeiptr>(list.size() * sizeof(list[0])), list.data(),
                 GL_STATIC_DRAW);
  };
  send(GL_ARRAY_BUFFER, fresh->Mesh.Vertices, packed);
  // After the vertices, whose buffer must be bound here, and with the layout bound, which also
  // remembers the buffer of triangles sent next.
  BindVertices();
  send(GL_ELEMENT_ARRAY_BUFFER, fresh->Mesh.Triangles, mesh.Triangles);
  // These places move on once per object instead of once per vertex, so one call can draw the mesh
  // many times. Where their data lies isn't set here.
  for (GLuint place = FirstObjectPlace; place < FirstObjectPlace + ObjectPlaces; ++place) {
    glEnableVertexAttribArray(place);
    glVertexAttribDivisor(place, 1);
  }
  return fresh->Mesh;
}

}  // namespace engine
