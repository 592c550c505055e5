#include "engine/draw/shader.h"

#include <algorithm>
#include <fstream>
#include <map>
#include <optional>
#include <regex>
#include <sstream>

#include "base/error.h"
#include "base/log.h"
#include "engine/data/resources.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

std::map<std::string, Shader, std::less<>> found;
const FrameHook shutdown(Phase::Shutdown, [] { found.clear(); });

std::array<float, 4> Numbers(const std::string& text) {
  std::array<float, 4> numbers{};
  size_t count = 0;
  // The word goes together with its digit, or the 4 of vec4 would be read as the first number.
  std::istringstream words(std::regex_replace(text, std::regex("vec\\d|[(),]"), " "));
  while (count < 4 && words >> numbers[count]) ++count;
  if (count == 1) numbers.fill(numbers[0]);  // vec4(1)
  return numbers;
}

void ReadPragma(Shader& shader, const std::string& name, const std::string& value) {
  if (name == "keyword")
    shader.Keywords.push_back(value);
  else if (name == "two_sided")
    shader.ShowsBack = true;
  else if (name == "reads_picture_only")
    shader.ReadsPictureOnly = true;
  else if (name == "blend" && value == "add")
    shader.Blend = Shader::Blending::Add;
  else if (name == "blend" && value == "solid")
    shader.Blend = Shader::Blending::Solid;
  else if (name != "blend" || value != "normal")
    throw base::Error("unknown pragma \"" + name + " " + value + "\"");
}

Shader Read(const std::string& name, std::istream& file) {
  static const std::regex pragma(R"(\s*#pragma\s+(\w+)\s*(\w*).*)");
  static const std::regex property(
      R"(\s*uniform\s+(float|vec2|vec3|vec4|sampler2D)\s+(\w+)\s*(?:=\s*([^;]+))?;.*)");
  Shader shader;
  shader.Name = name;
  std::string line;
  for (std::smatch part; std::getline(file, line); shader.Source += line + '\n') {
    if (std::regex_match(line, part, pragma)) {
      ReadPragma(shader, part[1], part[2]);
      // The line stays, but empty, so that later lines of Source keep their numbers in the file.
      line.clear();
    } else if (std::regex_match(line, part, property)) {
      const std::string type = part[1];
      const int parts = type == "sampler2D" ? 0 : type == "float" ? 1 : type.back() - '0';
      shader.Properties.push_back({part[2], parts, Numbers(part[3])});
      // GLSL ES takes no values in the declarations of uniforms, so they are left out here.
      line = "uniform " + type + " " + part[2].str() + ";";
    }
  }
  return shader;
}

std::optional<Shader> Load(const std::string& name) {
  const std::string path = Resources::Folder() + "/shaders/" + name + ".glsl";
  std::ifstream file(path);
  try {
    if (file && name.find("..") == std::string::npos) return Read(name, file);
    base::Log::Write(base::LogKind::Error, "There is no shader \"" + name + "\"");
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Error, path + ": " + error.what());
  }
  return std::nullopt;
}

}  // namespace

bool Shader::Has(std::string_view keyword) const {
  return std::find(Keywords.begin(), Keywords.end(), keyword) != Keywords.end();
}

const Shader& Shader::Find(const std::string& name) {
  const std::string& file = name.empty() ? "plain" : name;
  const auto known = found.find(file);
  if (known != found.end()) return known->second;
  if (auto shader = Load(file)) return found[file] = *std::move(shader);
  // Plain is copied under the missing name, so the next call finds it there and logs nothing. Its
  // Name is still that of plain.
  if (file != "plain") return found[file] = Find("plain");
  // Reached only for plain itself, which ends the call above.
  Shader& plain = found[file];
  plain.Name = file;
  plain.Source = "vec4 Paint() { return Picture() * Solid(tint); }\n";
  return plain;
}

}  // namespace engine
