// The backend's JSON to and from records. Unknown keys are passed over, missing ones leave a field as
// it was, and enumerations go as numbers.
//
//   auto answer = ProtocolDeserializer::Deserialize<LoginResponse>(text);
#pragma once

#include <string>
#include <string_view>

#include "base/json_fields.h"

namespace protocol {

struct ProtocolDeserializer {
  // An Error for what can't be read.
  template <class T>
  static T Deserialize(std::string_view json) {
    return DeserializeProtocol<T>(base::Json::Parse(json));
  }
  template <class T>
  static T DeserializeProtocol(const base::Json& token) {
    T data{};
    base::ReadFields(token, data, base::JsonMode::Lenient);
    return data;
  }

  template <class T>
  static base::Json ToJson(const T& data) {
    base::JsonWriter writer;
    writer.EnumsAsNumbers = true;
    return writer.Write(data);
  }
  template <class T>
  static std::string Serialize(const T& data, bool indented = false) {
    return ToJson(data).ToText(indented);
  }
};

}  // namespace protocol
