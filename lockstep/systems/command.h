// One-off orders of a player: sent once, they reach the rules of all devices in the same tick.
//
//   struct ReplaceTurnsCommand : SimulationCommand { uint8_t Index = 0; };
//   FIELDS(ReplaceTurnsCommand, Index)
//   commands.Add<ReplaceTurnsCommand>("ReplaceTurnsCommand");     // all devices in the same order
#pragma once

#include <cstddef>
#include <memory>
#include <string_view>
#include <typeinfo>
#include <vector>

#include "lockstep/data/bit_buffer.h"

namespace lockstep {

inline constexpr size_t MaxCommandSize = 1024;  // bytes

struct SimulationCommand {
  virtual ~SimulationCommand() = default;
};

// The command classes of a game. A command travels as the number of its class and its fields.
class CommandTypes {
 public:
  template <class Command>
  void Add(std::string_view name) {
    types.push_back({name, &typeid(Command),
                     [] { return std::unique_ptr<SimulationCommand>(new Command); },
                     [](BitBuffer& stream, SimulationCommand& command) {
                       SerializeFields(stream, static_cast<Command&>(command));
                     }});
  }

  std::vector<std::byte> Write(const SimulationCommand& command) const;
  // None when the bytes are no command of this game.
  std::unique_ptr<SimulationCommand> Read(BitBuffer& stream) const;
  std::string_view NameOf(const SimulationCommand& command) const;

 private:
  struct Type {
    std::string_view Name;
    const std::type_info* Class;
    std::unique_ptr<SimulationCommand> (*Make)();
    void (*Serialize)(BitBuffer&, SimulationCommand&);
  };
  std::vector<Type> types;
};

}  // namespace lockstep
