/*
 * Writes the app's version into a label when the component is created, followed on a second line
 * by the name of the backend whose address is in use.
 */
#include "client/presentation/display/version_display.h"

#include "client/online/backend/comm.h"
#include "engine/device/device.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {
namespace {

std::string Environment() {
  const std::pair<const std::string&, const char*> all[] = {
      {Comm::URI_PROD, "Production"},     {Comm::URI_PROD_A, "Production A"},
      {Comm::URI_PROD_B, "Production B"}, {Comm::URI_DEV, "Development"},
      {Comm::URI_STAGING, "Staging"},     {Comm::URI_LOCAL, "Local"}};
  // Addresses that are empty are passed over, and the first match wins if two are equal. With no
  // match the second line stays blank.
  for (const auto& [address, name] : all)
    if (!address.empty() && address == Comm::Uri) return name;
  return "";
}

}  // namespace

REGISTER_TYPE(VersionDisplay)

void VersionDisplay::OnCreated() {
  const Ref<Label> label = Object().Find<Label>();
  label->SetText("v" + Device::AppVersion + " \n " + Environment());
}

}  // namespace client
