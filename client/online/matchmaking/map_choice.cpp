/*
 * Compares the progress of two room members and returns the map of the one with less.
 */
#include "client/online/matchmaking/map_choice.h"

#include "protocol/room_properties.h"

namespace client {

using protocol::Get;
using protocol::MemberProperty;

std::string ChooseMap(const std::string& ownMapId, const protocol::RoomMember& self,
                      const protocol::RoomMember* other) {
  // The null test has to come first. Progress 10 against 10 keeps the own map, 9 against the own
  // 10 takes the other's.
  if (!other || Get<int32_t>(other->Properties, MemberProperty::Progress) >=
                    Get<int32_t>(self.Properties, MemberProperty::Progress))
    return ownMapId;
  return Get<std::string>(other->Properties, MemberProperty::MapId);
}

}  // namespace client
