/*
 * Keeps no copy of the switch: both directions go straight to LocalStorage, so a read also notices
 * when ServerDestinationService has cleared it.
 */
#include "client/online/backend/remember_server_destination_toggle.h"

#include "client/core/storage/local_storage.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(RememberServerDestinationToggle)

bool RememberServerDestinationToggle::GetValue() const {
  return LocalStorage::ServerDestinationOverride();
}
void RememberServerDestinationToggle::SetValue(bool value) {
  LocalStorage::SetServerDestinationOverride(value);
}

}  // namespace client
