// A folder of data files that lasts as long as the test.
#pragma once

#include <unistd.h>

#include <filesystem>
#include <fstream>
#include <string>

namespace lockstep {

class TestFolder {
 public:
  TestFolder() { std::filesystem::remove_all(Path); }
  ~TestFolder() { std::filesystem::remove_all(Path); }

  void Write(const std::string& name, const std::string& text) const {
    const std::filesystem::path path = Path + "/" + name;
    std::filesystem::create_directories(path.parent_path());
    std::ofstream(path) << text;
  }

  const std::string Path =
      std::filesystem::temp_directory_path() / ("lockstep_test_" + std::to_string(getpid()));
};

}  // namespace lockstep
