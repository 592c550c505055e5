#pragma once

#include <string>

#include "protocol/room_messages.h"

namespace client {

// The map that two players meet on: that of the one with less progress. The one who asks is the
// room's master, and wins a tie; alone in the room, too.
std::string ChooseMap(const std::string& ownMapId, const protocol::RoomMember& self,
                      const protocol::RoomMember* other);

}  // namespace client
