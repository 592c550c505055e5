#include "engine/device/device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include <filesystem>
#include <fstream>
#include <memory>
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

std::string Device::Model() {
  if (const std::string name = FirstLine("/sys/class/dmi/id/product_name"); !name.empty())
    return name;
  utsname system;
  return uname(&system) == 0 ? system.machine : "computer";
}

std::string Device::System() {
  std::ifstream file("/etc/os-release");
  const std::string name = "PRETTY_NAME=\"";
  for (std::string line; std::getline(file, line);)
    if (line.starts_with(name)) return line.substr(name.size(), line.size() - name.size() - 1);
  utsname system;
  return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "";
}

engine::Platform Device::Platform() {
#ifdef __ANDROID__
  return engine::Platform::Android;
#else
  return engine::Platform::Linux;
#endif
}

bool Device::HasNetwork() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(all, freeifaddrs);
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    const bool isAddress = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET ||
                                             one->ifa_addr->sa_family == AF_INET6);
    const bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING);
    if (isAddress && isUp && !(one->ifa_flags & IFF_LOOPBACK)) return true;
  }
  return false;
}

}  // namespace engine
