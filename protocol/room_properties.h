// The properties of a room and its members that clients and the server read by name. A word that one
// side spells in its own way would be missing on the other.
#pragma once

namespace protocol {

// How a match begins: the room's master sets both at once.
struct RoomProperty {
  static constexpr const char* Started = "START";  // bool
  static constexpr const char* Map = "MAP";        // string: the id of the mode
};

// What others see of a player.
struct MemberProperty {
  static constexpr const char* Name = "Name";                // string
  static constexpr const char* BoosterType = "BoosterType";  // BoosterType
  static constexpr const char* League = "LeagueBracketId";   // LeagueID
  static constexpr const char* Progress = "Progress";        // int32_t
  static constexpr const char* Avatar = "Icon";              // string: its id, or none
  static constexpr const char* BracketId = "BracketID";      // string, or none
  static constexpr const char* PlayerTitle = "PlayerTitle";  // string: its id, or none
  static constexpr const char* MMR = "MMR";                  // float, or none
  static constexpr const char* MapId = "MapId";              // string: of the player's next match
};

}  // namespace protocol
