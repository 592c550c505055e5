/*
 * Turns materials into what drawing needs: a linked program, the places of its uniforms and the
 * values for them. Ready looks a material up by its look and lets Prepare fill in a new one;
 * ProgramFor finds or builds the program, taking over a link begun earlier if there is one. At the
 * end of frames a hook begins such links ahead of need. Materials and the mask program point into
 * the map of programs, so these are emptied together.
 */
#include "engine/draw/program.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <sstream>
#include <unordered_map>

#include "base/error.h"
#include "base/log.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

// What the card still works on, perhaps beside this program: only who asks for the outcome waits.
struct Linking {
  GLuint Name = 0;
  // The vertex and the fragment shader. They are kept until Build has read their logs.
  std::array<GLuint, 2> Parts{};
};
std::map<std::string, Linking> linking;                 // by shader and keywords
// A map's entries don't move when others are added, so pointers to them hold until FreeAll.
std::map<std::string, Program> programs;                // likewise
std::unordered_map<uint64_t, ReadyMaterial> materials;  // by their look
// Counts the calls of ForgetOldMaterials and serves as the clock for LastUse.
int64_t draws = 0;
const Program* maskProgram = nullptr;
constexpr const char* MaskSwitch = "#define MASK\n";

using Kind = std::pair<std::string, std::string>;  // shader, switches
std::vector<Kind> toCome;
bool isListed = false;

// As the list is forgotten too, linking ahead starts over once a program is asked for again.
void FreeAll() {
  for (const auto& [name, program] : programs) glDeleteProgram(program.Name);
  for (const auto& [name, begun] : linking) {
    for (const GLuint part : begun.Parts) glDeleteShader(part);
    glDeleteProgram(begun.Name);
  }
  linking.clear();
  programs.clear();
  isListed = false;
  toCome.clear();
  materials.clear();
  maskProgram = nullptr;
}
const FrameHook shutdown(Phase::Shutdown, FreeAll);
const Subscription cardLost = Engine::CardLost.Add(FreeAll);

std::string Common(const char* file) {
  const std::string path = Resources::Folder() + "/shaders/" + file;
  std::ifstream stream(path);
  if (!stream) throw base::Error("There is no " + path);
  std::ostringstream text;
  text << stream.rdbuf();
  return text.str();
}

// Doesn't ask whether it worked, since that would wait for the compiler. Build finds out after
// linking.
GLuint Compile(GLenum kind, const std::string& text) {
  const GLuint part = glCreateShader(kind);
  const char* start = text.c_str();
  glShaderSource(part, 1, &start, nullptr);
  glCompileShader(part);
  return part;
}

std::string Switch(const std::string& keyword) { return "#define " + keyword + "\n"; }

Linking Begin(const Shader& shader, const std::string& switches) {
  // The version must come first in the text, so the switches follow it and precede the common
  // code.
  const std::string head =
      "#version 300 es\nprecision highp float;\n"
      "#define DISTANCE_PER_TEXEL " +
      std::to_string(Texture::DistancePerPixel) + "\n" + switches;
  Linking begun{
      glCreateProgram(),
      {Compile(GL_VERTEX_SHADER, head + Common("vertex.glsl")),
       Compile(GL_FRAGMENT_SHADER, head + Common("fragment.glsl") + "#line 1\n" + shader.Source)}};
  for (const GLuint part : begun.Parts) glAttachShader(begun.Name, part);
  glLinkProgram(begun.Name);
  return begun;
}

Program Build(const Shader& shader, const std::string& switches) {
  // Taken out of the map, so that FreeAll can't delete the same shaders and program again.
  const auto early = linking.extract(shader.Name + "\n" + switches);
  const auto [linked, parts] = early ? early.mapped() : Begin(shader, switches);
  Program program;
  program.Name = linked;
  GLint isGood = 0;
  // This is where the program waits if the card is still linking.
  glGetProgramiv(program.Name, GL_LINK_STATUS, &isGood);
  if (!isGood) {
    std::string faults;
    char text[4000];
    for (const GLuint part : parts) {
      glGetShaderInfoLog(part, sizeof text, nullptr, text);
      faults += text;
    }
    // The linker's log is read only if neither shader had anything to say, for instance when the
    // two don't fit together.
    if (faults.empty()) {
      glGetProgramInfoLog(program.Name, sizeof text, nullptr, text);
      faults = text;
    }
    base::Log::Write(base::LogKind::Error, "The shader \"" + shader.Name + "\": " + faults);
  }
  // They are still attached, so OpenGL only marks them and removes them along with the program.
  for (const GLuint part : parts) glDeleteShader(part);
  if (!isGood) {
    glDeleteProgram(program.Name);
    program.Name = 0;
    return program;
  }

  const auto place = [&](const char* name) { return glGetUniformLocation(program.Name, name); };
  program.View = place("view");
  program.Projection = place("projection");
  program.Time = place("time");
  program.MaskEdge = place("maskEdge");
  // glUniform1i sets values in the program in use, so this must come first. A name the shader
  // lacks has place -1, which OpenGL ignores.
  glUseProgram(program.Name);
  glUniform1i(place("_MainTex"), PictureUnit);
  glUniform1i(place("distances"), DistancesUnit);
  // Textures among the properties get the units after DistancesUnit, in their order: the first +
  // 1, the second + 2. Prepare lists a material's textures in the same order.
  int unit = DistancesUnit;
  for (const Shader::Property& property : shader.Properties)
    if (property.Parts == 0) glUniform1i(place(property.Name.c_str()), ++unit);
  return program;
}

// A faulty shader's entry gets its own build of "plain", so it isn't compiled again at each use
// and no program stands under two keys. If "plain" itself fails, the Name stays 0.
const Program& ProgramFor(const Shader& shader, const std::string& switches) {
  const auto [entry, isNew] = programs.try_emplace(shader.Name + "\n" + switches);
  if (!isNew) return entry->second;
  entry->second = Build(shader, switches);
  // A faulty one shows its pictures as they are.
  if (!entry->second.Name && shader.Name != "plain")
    entry->second = Build(Shader::Find("plain"), {});
  return entry->second;
}

// Every shader, and each of its keywords.
std::vector<Kind> ListAll() {
  namespace files = std::filesystem;
  // The list is worked off from its end, so the mask comes last.
  std::vector<Kind> all{{"plain", MaskSwitch}};
  const files::path folder = Resources::Folder() + "/shaders";
  std::error_code fault;
  // With the error code, a folder that can't be opened yields no files instead of throwing.
  for (const auto& file : files::recursive_directory_iterator(folder, fault)) {
    const std::string name = file.path().lexically_relative(folder).replace_extension().string();
    if (file.path().extension() != ".glsl" || name == "vertex" || name == "fragment") continue;
    all.push_back({name, ""});
    // Each keyword alone. A material with two of them on has its program built when it is first
    // asked for.
    for (const std::string& keyword : Shader::Find(name).Keywords)
      all.push_back({name, Switch(keyword)});
  }
  return all;
}

// One a frame, from the first picture on. Else a match would stand still when somebody fires the first laser.
const FrameHook ahead(Phase::FrameEnd, [] {
  if (programs.empty()) return;
  if (!std::exchange(isListed, true)) toCome = ListAll();
  if (toCome.empty()) return;
  const auto [name, switches] = toCome.back();
  toCome.pop_back();
  const std::string key = name + "\n" + switches;
  // One that has been built meanwhile is passed over, and this frame begins none.
  if (!programs.contains(key)) linking.try_emplace(key, Begin(Shader::Find(name), switches));
});

// Spreads any value over four numbers: a Rect gives its corner, then its size. Textures give
// zeros, because std::visit needs an answer for every type.
std::array<float, 4> Parts(const Material::Value& value) {
  struct {
    std::array<float, 4> operator()(float v) const { return {v, v, v, v}; }
    std::array<float, 4> operator()(Vector2 v) const { return {v.X, v.Y, 0, 0}; }
    std::array<float, 4> operator()(Vector3 v) const { return {v.X, v.Y, v.Z, 0}; }
    std::array<float, 4> operator()(Color c) const { return {c.R, c.G, c.B, c.A}; }
    std::array<float, 4> operator()(Rect r) const { return {r.Min.X, r.Min.Y, r.Size.X, r.Size.Y}; }
    std::array<float, 4> operator()(const Asset<Texture>&) const { return {}; }
  } parts;
  return std::visit(parts, value);
}

ReadyMaterial Prepare(const Material& material) {
  const Shader& shader = Shader::Find(material.Shader);
  // Follows the shader's order of keywords, so equal sets give equal text and share a program.
  std::string switches;
  for (const std::string& keyword : shader.Keywords)
    if (material.IsOn(keyword)) switches += Switch(keyword);
  ReadyMaterial ready;
  ready.Look = material.Look();
  ready.Program = &ProgramFor(shader, switches);
  ready.Blend = shader.Blend;
  ready.ShowsBack = shader.ShowsBack;
  // An offset would move the reading away from the picture's part of a page and onto its
  // neighbours.
  ready.SharesPages = shader.ReadsPictureOnly && material.Offset("_MainTex") == Vector2();
  const auto addNumbers = [&](const std::string& name, int parts, std::array<float, 4> value) {
    // The program remembers each place, also the -1 of a uniform it lacks, so OpenGL is asked once
    // per name.
    const auto [place, isNew] = ready.Program->Numbers.try_emplace(name, -1);
    if (isNew) place->second = glGetUniformLocation(ready.Program->Name, name.c_str());
    if (place->second >= 0) ready.Numbers.push_back({place->second, parts, value});
  };
  for (const Shader::Property& property : shader.Properties) {
    const auto set = material.Values.find(property.Name);
    if (property.Parts == 0)
      ready.Textures.push_back(material.Get<Asset<Texture>>(property.Name).Get());
    else
      addNumbers(property.Name, property.Parts,
                 set == material.Values.end() ? property.Value : Parts(set->second));
  }
  // A program keeps its uniforms from one material to the next, so the offset is set to zero
  // first. The material's own comes later in the list and has to be applied later.
  addNumbers("_MainTex_Offset", 2, {});
  for (const auto& [name, offset] : material.Offsets)
    addNumbers(name + "_Offset", 2, Parts(offset));
  return ready;
}

}  // namespace

// The reference holds until ForgetOldMaterials or FreeAll removes the entry. Each call renews its
// LastUse.
const ReadyMaterial& Ready(const Material& material) {
  const auto [entry, isNew] = materials.try_emplace(material.Look());
  if (isNew) entry->second = Prepare(material);
  entry->second.LastUse = draws;
  return entry->second;
}

const Program& MaskProgram() {
  if (!maskProgram) maskProgram = &ProgramFor(Shader::Find("plain"), MaskSwitch);
  return *maskProgram;
}

void ForgetOldMaterials() {
  constexpr int64_t longUnused = 100;
  // Looks only at every 100th call: at 300, a material last used at 199 goes and one used at 200
  // stays. Their programs are kept.
  if (++draws % longUnused == 0)
    std::erase_if(materials,
                  [](const auto& entry) { return entry.second.LastUse + longUnused < draws; });
}

}  // namespace engine
