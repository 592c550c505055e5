/*
 * Ends tracked objects, binds Refs to them through a shared tag, and keeps ended ones in a queue
 * until FreeRetired deletes them.
 */
#include "engine/scene/tracked.h"

#include <cstddef>
#include <vector>

#include "base/error.h"

namespace engine {
namespace {

std::vector<Tracked*>& Retired() {
  static std::vector<Tracked*> objects;
  return objects;
}

}  // namespace

void Tracked::End() {
  life = Life::Ended;
  if (!tag) return;
  tag->Object = nullptr;
  // With Refs left, the last of them frees the tag.
  if (tag->Refs == 0) delete tag;
  tag = nullptr;
}

AnyRef::AnyRef(void* place, Tracked* object) {
  if (!object || object->HasEnded()) return;
  if (!object->tag) object->tag = new Tracked::Tag{object};
  address = place;
  tag = object->tag;
  ++tag->Refs;
}

// Keeps the byte offset: an address 16 bytes into one object becomes 16 bytes into the other.
AnyRef AnyRef::MovedTo(Tracked& object) const {
  const auto* from = reinterpret_cast<const std::byte*>(Target());
  return {reinterpret_cast<std::byte*>(&object) + (static_cast<const std::byte*>(address) - from),
          &object};
}

void AnyRef::failNone() {
  throw base::Error(base::ErrorKind::InvalidOperation,
                    "What is asked here has ended, or was never set");
}

void Retire(Tracked* object) {
  object->End();
  Retired().push_back(object);
}

// Each round takes the queue away first, so additions don't disturb the walk.
void FreeRetired() {
  // Destructors may retire others.
  while (!Retired().empty())
    for (Tracked* object : std::exchange(Retired(), {})) delete object;
}

}  // namespace engine
