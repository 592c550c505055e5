// Reads what a client has sent:
//
//   const auto request = ReadRequest<protocol::RoomRequest>(text);   // or an Error
#pragma once

#include "protocol/protocol_deserializer.h"

namespace server {

// An Error when one of its objects has more members than any request needs. Tables look at one member
// after the other (base/ordered_map.h), so some thousands would hold up everybody else.
void RequireFewMembers(const base::Json& json);

template <class T>
T ReadRequest(std::string_view text) {
  const base::Json json = base::Json::Parse(text);
  RequireFewMembers(json);
  return protocol::ProtocolDeserializer::DeserializeProtocol<T>(json);
}

}  // namespace server
