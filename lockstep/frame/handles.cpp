/*
 * Converts the small frame values to and from JSON and asset ids to and from fixed-width hex text.
 */
#include "lockstep/frame/handles.h"

#include "base/json_fields.h"

namespace lockstep {

void ReadJson(base::JsonReader&, const base::Json& json, FrameBool& value) { value = json.Bool(); }
base::Json WriteJson(base::JsonWriter&, const FrameBool& value) { return bool{value}; }

void ReadJson(base::JsonReader&, const base::Json& json, EntityHandle& entity) {
  // With version 0 the handle still counts as none, whatever its index.
  entity = {json.Int<int32_t>(), 0};
}

std::string ToString(AssetUid uid) {
  std::string text(16, '0');
  for (int i = 0; i < 16; ++i)
    text[static_cast<size_t>(15 - i)] = "0123456789ABCDEF"[uid.Value >> (4 * i) & 15];
  return text;
}

std::optional<AssetUid> ParseAssetUid(std::string_view text) {
  // Sixteen digits fill the 64 bits exactly, so the shifts below lose nothing.
  if (text.size() != 16) return std::nullopt;
  AssetUid uid;
  for (const char c : text) {
    const size_t digit = std::string_view("0123456789ABCDEF").find(c);
    if (digit == std::string_view::npos) return std::nullopt;
    uid.Value = uid.Value << 4 | digit;
  }
  return uid;
}

}  // namespace lockstep
