// Small values that stay from one run to the next: settings, flags, what the player chose last.
//
// They live in a file of the profile folder, so that two players fit on one desktop. It is written
// when the program pauses or quits, or by Save, and always replaced as a whole.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace engine {

class Preferences {
 public:
  // Where the program may write. Reads the preferences that are there.
  static void SetProfileFolder(std::string folder);
  static const std::string& ProfileFolder();

  // The fallback also for a value of another kind.
  static int32_t Int(std::string_view key, int32_t fallback = 0);
  static float Float(std::string_view key, float fallback = 0);
  static std::string Text(std::string_view key, std::string fallback = {});
  static void SetInt(std::string_view key, int32_t value);
  static void SetFloat(std::string_view key, float value);
  static void SetText(std::string_view key, std::string value);

  static bool Has(std::string_view key);
  static void Delete(std::string_view key);
  static void DeleteAll();
  static void Save();
};

}  // namespace engine
