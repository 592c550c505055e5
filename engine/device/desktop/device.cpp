/*
 * Describes the Linux computer it runs on: model and system name come from files, or from uname
 * where those give nothing, and the list of network interfaces tells whether there is a
 * connection.
 */
#include "engine/device/device.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <sys/utsname.h>

#include <fstream>
#include <memory>

namespace engine {

std::string Device::Model() {
  std::string name;
  std::getline(std::ifstream("/sys/class/dmi/id/product_name"), name);
  if (!name.empty()) return name;
  utsname system;
  return uname(&system) == 0 ? system.machine : "computer";
}

std::string Device::System() {
  std::ifstream file("/etc/os-release");
  const std::string name = "PRETTY_NAME=\"";
  // PRETTY_NAME="Arch" has 18 characters: 13 are cut in front and the closing quote behind, which
  // leaves the 4 of Arch.
  for (std::string line; std::getline(file, line);)
    if (line.starts_with(name)) return line.substr(name.size(), line.size() - name.size() - 1);
  utsname system;
  return uname(&system) == 0 ? std::string(system.sysname) + " " + system.release : "";
}

engine::Platform Device::Platform() { return engine::Platform::Linux; }

bool Device::HasNetwork() {
  ifaddrs* all = nullptr;
  if (getifaddrs(&all) != 0) return false;
  const std::unique_ptr<ifaddrs, decltype(&freeifaddrs)> list(all, freeifaddrs);
  for (const ifaddrs* one = all; one; one = one->ifa_next) {
    // An interface may come without an address, so the pointer is checked before its family.
    const bool isAddress = one->ifa_addr && (one->ifa_addr->sa_family == AF_INET ||
                                             one->ifa_addr->sa_family == AF_INET6);
    const bool isUp = (one->ifa_flags & IFF_UP) && (one->ifa_flags & IFF_RUNNING);
    if (isAddress && isUp && !(one->ifa_flags & IFF_LOOPBACK)) return true;
  }
  return false;
}

}  // namespace engine
