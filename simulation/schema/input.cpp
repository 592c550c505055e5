/*
 * Sends, hashes and reads from JSON the two tagged payloads of an `Input`. On the wire the tag
 * goes first and just the fields of that alternative follow, whereas the hash covers the payload
 * under each reading. The order of the steps is part of the result in both cases, so devices that
 * are to agree must run the same one.
 */
#include "simulation/schema/input.h"

#include "lockstep/data/component_template.h"

namespace simulation {

using lockstep::HashOf;

void AimData::Serialize(lockstep::BitBuffer& stream) {
  // First, because it decides what follows; with the tag already matching, the accessors below
  // leave the payload as it is. Any other tag sends nothing more.
  stream.Serialize(tag);
  if (tag == AIMANGLEINPUTDATA) {
    auto& data = AimAngleInputData();
    stream.Serialize(data.IsAiming);
    stream.Serialize(data.Angle);
  } else if (tag == AIMTARGETINPUTDATA) {
    stream.Serialize(AimTargetInputData().Target);
  }
}

void InputCommandData::Serialize(lockstep::BitBuffer& stream) {
  stream.Serialize(tag);
  if (tag == BYTEDATA) stream.Serialize(ByteData().Value);
  if (tag == FPDATA) stream.Serialize(FPData().Value);
  if (tag == FPVECTOR2DATA) stream.Serialize(FPVector2Data().Value);
}

// Every alternative is hashed over the same payload, whatever the tag says.
uint32_t HashOf(const AimData& aim) {
  // `Peek` copies the bytes. The accessors would switch the tag and clear data, and are not
  // available on a const object.
  const auto angle = aim.Peek<AimAngleInputData>();
  const auto target = aim.Peek<AimTargetInputData>();
  uint32_t hash = 353;
  hash = hash * 31u + ((229u * 31u + HashOf(angle.Angle)) * 31u + HashOf(angle.IsAiming));
  hash = hash * 31u + (233u * 31u + HashOf(target.Target));
  hash = hash * 31u + 311u;
  return hash * 31u + HashOf(aim.tag);
}

uint32_t HashOf(const InputCommandData& data) {
  uint32_t hash = 359;
  hash = hash * 31u + (269u * 31u + HashOf(data.Peek<ByteInputCommandData>().Value));
  hash = hash * 31u + (271u * 31u + HashOf(data.Peek<FPInputCommandData>().Value));
  hash = hash * 31u + (277u * 31u + HashOf(data.Peek<FPVector2InputCommandData>().Value));
  return hash * 31u + HashOf(data.tag);
}

void ReadJson(base::JsonReader& reader, const base::Json& json, AimData& aim) {
  // Each name is paired with the accessor that selects the alternative, so calling it sets the tag
  // too.
  lockstep::ReadUnion(reader, json, aim, lockstep::Alternative{"NoAim", &AimData::NoAim},
                      lockstep::Alternative{"AimAngleInputData", &AimData::AimAngleInputData},
                      lockstep::Alternative{"AimTargetInputData", &AimData::AimTargetInputData});
}

void ReadJson(base::JsonReader& reader, const base::Json& json, InputCommandData& data) {
  lockstep::ReadUnion(reader, json, data,
                      lockstep::Alternative{"FPData", &InputCommandData::FPData},
                      lockstep::Alternative{"FPVector2Data", &InputCommandData::FPVector2Data},
                      lockstep::Alternative{"ByteData", &InputCommandData::ByteData});
}

}  // namespace simulation
