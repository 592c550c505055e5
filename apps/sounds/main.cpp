// Plays the score FOLDER/NAME.json into the file CLIP. DEPENDENCIES gets the files that were read, in
// the form that the build understands. `sounds CLIP COPY` writes a clip into a file of another kind.
#include <cstdio>
#include <exception>
#include <filesystem>
#include <fstream>

#include "apps/sounds/render.h"

namespace {

void WriteDependencies(const std::string& path, const std::string& clip,
                       const std::vector<std::string>& files) {
  const auto escaped = [](const std::string& file) {
    std::string text;
    for (const char c : file) text += c == ' ' ? "\\ " : std::string(1, c);
    return text;
  };
  std::ofstream out(path);
  out << escaped(clip) << ":";
  for (const std::string& file : files) out << " " << escaped(file);
  out << "\n";
  if (!out.flush()) throw std::runtime_error(path + ": can't be written");
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 3 || count > 5) {
    std::fprintf(stderr, "usage: sounds FOLDER NAME CLIP [DEPENDENCIES], or sounds CLIP COPY\n");
    return 2;
  }
  const std::string folder = arguments[1], name = arguments[2];
  try {
    if (count == 3) {
      sounds::WriteClip(sounds::ReadClip(arguments[1]), arguments[2]);
      return 0;
    }
    const std::string path = arguments[3];
    std::vector<std::string> files;
    const sounds::Score score = sounds::LoadScore(folder, name, files);
    const sounds::Clip clip = sounds::Render(score);
    std::filesystem::create_directories(std::filesystem::path(path).parent_path());
    sounds::WriteClip(clip, path);
    if (count == 5) WriteDependencies(arguments[4], path, files);
  } catch (const std::exception& fault) {
    std::fprintf(stderr, "%s: %s\n", name.c_str(), fault.what());
    return 1;
  }
}
