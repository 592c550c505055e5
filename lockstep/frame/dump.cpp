/*
 * Writes a frame as lines of text, compares two such texts, and sums a frame up in one number.
 * DumpFrame and ChecksumOf go the same way: the framework's state, the globals, then the
 * components in the order of ForEachComponent. DifferenceOf pairs lines by path, not by position,
 * so one extra component doesn't shift all that follows.
 */
#include "lockstep/frame/dump.h"

#include <algorithm>
#include <map>

#include "lockstep/frame/checksum.h"
#include "lockstep/frame/frame_core.h"
#include "lockstep/game.h"

namespace lockstep {

StateDump DumpFrame(const FrameCore& f) {
  StateDump dump(f.Memory());
  dump.Inside("Frame", [&] { f.DumpCore(dump); });
  const StateType& globals = f.Context().Game->Globals();
  dump.Inside(globals.Name, [&] { globals.Dump(dump, f.GameState()); });
  f.ForEachComponent([&](ComponentId id, EntityHandle entity, const void* component) {
    const StateType& type = (*f.Context().Components)[id].State;
    dump.Inside(std::string(type.Name) + "[" + ToString(entity) + "]", [&] {
      // A type without fields still gets a line, or its presence in only one frame would not show.
      if (type.HasFields)
        type.Dump(dump, component);
      else
        dump.Lines.push_back({dump.Path(), "there"});
    });
  });
  return dump;
}

std::string DifferenceOf(const FrameCore& a, const FrameCore& b, int most) {
  const StateDump first = DumpFrame(a);
  const StateDump second = DumpFrame(b);
  // Views into `second`, which outlives the map.
  std::map<std::string_view, std::string_view> others;
  for (const auto& line : second.Lines) others.emplace(line.Path, line.Value);

  std::string text;
  int count = 0;
  const auto tell = [&](std::string_view path, std::string_view left, std::string_view right) {
    // Counts on past `most`: 43 differences with a limit of 40 end in "and 3 more".
    if (++count <= most)
      text.append(path).append(" ").append(left).append(" ≠ ").append(right).append("\n");
  };
  for (const auto& line : first.Lines) {
    const auto other = others.find(line.Path);
    if (other == others.end()) {
      tell(line.Path, line.Value, "missing");
    } else {
      if (other->second != line.Value) tell(line.Path, line.Value, other->second);
      // What is left after the loop is only in `second`.
      others.erase(other);
    }
  }
  for (const auto& [path, value] : others) tell(path, "missing", value);
  if (count > most) text.append("and " + std::to_string(count - most) + " more\n");
  return text;
}

uint64_t ChecksumOf(const FrameCore& f) {
  Checksum sum(f.Memory());
  f.MixCore(sum);
  f.Context().Game->Globals().Mix(sum, f.GameState());
  f.ForEachComponent([&](ComponentId id, EntityHandle entity, const void* component) {
    // Type and entity are mixed in so that equal bytes on another entity don't pass for the same
    // state.
    sum.Mix(uint64_t{id});
    sum.Mix(entity);
    (*f.Context().Components)[id].State.Mix(sum, component);
  });
  return sum.Result();
}

}  // namespace lockstep
