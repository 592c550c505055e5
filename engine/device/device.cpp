#include "engine/device/device.h"

#include <fstream>
#include <random>

#include "engine/data/preferences.h"

namespace engine {
namespace {

std::string FirstLine(const std::string& file) {
  std::string line;
  std::getline(std::ifstream(file), line);
  return line;
}

std::string NewId() {
  constexpr char digits[] = "0123456789abcdef";
  std::random_device random;
  std::string id;
  for (int i = 0; i < 32; ++i) id += digits[random() % 16];
  return id;
}

}  // namespace

std::string Device::Id() {
  if (Preferences::ProfileFolder().empty()) return "no-device";
  // Not among the preferences: those may be deleted, and the device is still the same.
  const std::string file = Preferences::ProfileFolder() + "/device_id";
  if (const std::string id = FirstLine(file); !id.empty()) return id;
  const std::string id = NewId();
  std::ofstream(file) << id << "\n";
  return id;
}

}  // namespace engine
