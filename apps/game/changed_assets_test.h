// The game's assets as a test wants them: all links, but for one file with another text in it. The old
// text is a regular expression: whoever tunes the game may have put another number there.
//
//   Resources::SetFolder(ChangedAssets(folder / "assets", "server/store.json", R"("VideosADay": \d+)",
//                                      R"("VideosADay": 2)"));
//
// The last parameter may be the folder of an earlier change.
#pragma once

#include <filesystem>
#include <fstream>
#include <iterator>
#include <regex>
#include <string>

#include "base/error.h"

namespace game {

inline std::string ChangedAssets(const std::filesystem::path& folder,
                                 const std::filesystem::path& file, const std::string& old,
                                 const std::string& text,
                                 std::filesystem::path from = BUILT_ASSETS) {
  std::filesystem::remove_all(folder);  // of an earlier game on this device
  std::filesystem::path to = folder;
  for (const auto& part : file) {
    std::filesystem::create_directories(to);
    for (const auto& entry : std::filesystem::directory_iterator(from))
      if (entry.path().filename() != part)
        std::filesystem::create_symlink(entry.path(), to / entry.path().filename());
    from /= part;
    to /= part;
  }
  std::ifstream in(from);
  std::string changed{std::istreambuf_iterator<char>(in), {}};
  std::smatch found;
  if (!std::regex_search(changed, found, std::regex(old)))
    throw base::Error(file.string() + " has no " + old);
  std::ofstream(to) << found.prefix() << text << found.suffix();
  return folder;
}

}  // namespace game
