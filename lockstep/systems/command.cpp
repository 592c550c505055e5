/*
 * Turns commands into bytes and back through the list of registered classes. The place in that
 * list is the number written in front of the fields, so both sides must register the same classes
 * in the same order.
 */
#include "lockstep/systems/command.h"

#include <algorithm>

#include "base/class_name.h"
#include "base/error.h"

namespace lockstep {

std::vector<std::byte> CommandTypes::Write(const SimulationCommand& command) const {
  // Compares the exact class: one derived from a registered command isn't found, and Write throws.
  // The third class added gets the number 2.
  const auto type = std::find_if(types.begin(), types.end(),
                                 [&](const Type& t) { return *t.Class == typeid(command); });
  if (type == types.end())
    throw base::Error(base::ErrorKind::Argument,
                      "the game has no command " + base::ClassName(command));
  auto id = static_cast<uint8_t>(type - types.begin());
  BitBuffer stream = BitBuffer::Writer(MaxCommandSize);
  stream.Serialize(id);
  type->Serialize(stream, const_cast<SimulationCommand&>(command));  // writing only reads it
  return {stream.Bytes().begin(), stream.Bytes().end()};
}

std::unique_ptr<SimulationCommand> CommandTypes::Read(BitBuffer& stream) const {
  uint8_t id = 0;
  stream.Serialize(id);
  // The number comes from the bytes, so it is tested before it is used as an index; the caller
  // must expect null.
  if (id >= types.size()) return nullptr;
  auto command = types[id].Make();
  types[id].Serialize(stream, *command);
  return command;
}

std::string_view CommandTypes::NameOf(const SimulationCommand& command) const {
  for (const Type& type : types)
    if (*type.Class == typeid(command)) return type.Name;
  return "an unknown command";
}

}  // namespace lockstep
