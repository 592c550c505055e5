/*
 * Tells about the device from what the browser says of itself. ModelName and BrowserName hand back
 * strings on the heap, which Take copies and frees; Platform is worked out from the text that
 * System returns.
 */
#include "engine/device/device.h"

#include <emscripten.h>

#include <cstdlib>
#include <memory>

// clang-format off
EM_JS(char*, ModelName, (), {
  const data = navigator.userAgentData;
  return stringToNewUTF8((data && data.platform) || navigator.platform || 'browser');
});
EM_JS(char*, BrowserName, (), { return stringToNewUTF8(navigator.userAgent); });
EM_JS(bool, IsOnline, (), { return navigator.onLine; });
// clang-format on

namespace engine {
namespace {

std::string Take(char* text) {
  const std::unique_ptr<char, decltype(&std::free)> held(text, std::free);
  return held.get();
}

}  // namespace

std::string Device::Model() { return Take(ModelName()); }
std::string Device::System() { return Take(BrowserName()); }

engine::Platform Device::Platform() {
  const std::string system = System();
  const auto is = [&](const char* name) { return system.find(name) != system.npos; };
  // The order matters: iPhones also say "like Mac OS X", and Android also says "Linux", which is
  // what remains at the end.
  if (is("Android")) return engine::Platform::Android;
  if (is("iPhone") || is("iPad")) return engine::Platform::IOS;
  if (is("Mac OS")) return engine::Platform::MacOS;
  if (is("Windows")) return engine::Platform::Windows;
  return engine::Platform::Linux;
}

bool Device::HasNetwork() { return IsOnline(); }

}  // namespace engine
