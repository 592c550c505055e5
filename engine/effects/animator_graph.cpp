/*
 * Looks up states by name and throws for a graph that Animator couldn't follow, which uses what
 * Find returns for a change's To unchecked.
 */
#include "engine/effects/animator_graph.h"

#include "base/error.h"

namespace engine {

int AnimatorGraph::Find(std::string_view state) const {
  for (size_t i = 0; i < States.size(); ++i)
    if (States[i].first == state) return static_cast<int>(i);
  return -1;
}

void AnimatorGraph::OnRead() {
  if (States.empty()) throw base::Error("an animator needs a state");
  const auto check = [this](const std::vector<AnimatorChange>& changes) {
    for (const AnimatorChange& change : changes)
      if (Find(change.To) < 0) throw base::Error("there is no state \"" + change.To + "\"");
  };
  for (AnimatorChange& change : FromAny)
    if (change.When.empty()) change.When = {change.To};
  check(FromAny);
  for (const auto& [name, state] : States) {
    check(state.Next);
    // Written this way so that NaN is refused too; Animator takes looping times modulo this
    // length.
    if (!(state.Seconds > 0)) throw base::Error("the state \"" + name + "\" has to take time");
  }
}

}  // namespace engine
