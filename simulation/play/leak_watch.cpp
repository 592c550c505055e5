/*
 * Compares the frame at each start of a turn with how it was at the first one, and throws when
 * there are more list blocks or entities. Ticks without a turn start return at once.
 */
#include "simulation/play/leak_watch.h"

#include <algorithm>

#include "lockstep/physics/physics_system.h"
#include "simulation/rules/board.h"

namespace simulation {

void LeakWatch::Look(const Frame& f) {
  const auto& events = f.Context().Events.Entries();
  if (std::none_of(events.begin(), events.end(),
                   [](const auto& e) { return e.Id == EventTurnStarted::Id; }))
    return;
  const auto blocks = f.Memory().ListBlocks();
  const auto cells = f.Board().Bubbles(f);
  const int onBoard = static_cast<int>(
      std::count_if(cells.begin(), cells.end(), [](EntityHandle e) { return !!e; }));
  // The physics begin to remember with the first body: one entity with one list, which is two blocks.
  const int ofPhysics = f.Count<lockstep::PhysicsContacts>();
  // Bubbles on the board and physics contacts may come and go during a match, so neither counts as
  // left behind.
  const int entities = f.EntityCount() - onBoard - ofPhysics;
  const int lists = static_cast<int>(std::count_if(blocks.begin(), blocks.end(),
                                                   [](const auto& b) { return b.Owner != 0; })) -
                    2 * ofPhysics;
  // -1 means that no turn has been seen yet. The first counts remain the measure for good: a later
  // turn with fewer doesn't lower them.
  if (firstLists < 0) {
    firstLists = lists;
    firstEntities = entities;
  } else if (lists > firstLists || entities > firstEntities) {
    throw base::Error("the turn that starts in tick " + std::to_string(f.Number()) + " has " +
                      std::to_string(lists - firstLists) + " list blocks and " +
                      std::to_string(entities - firstEntities) + " entities more than the first");
  }
}

}  // namespace simulation
