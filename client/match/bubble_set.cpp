#include "client/match/bubble_set.h"

#include "client/core/logging/brackwenlog.h"
#include "engine/math/random.h"

namespace client {

Asset<SoundClip> ClipCollection::RandomClip() const {
  if (Clips.empty()) return {};
  return Clips[static_cast<size_t>(Random::Int(0, static_cast<int>(Clips.size()) - 1))];
}

const BubbleConfig* BubbleSet::BubbleDef(BubbleType type) const {
  const auto found = bubbles.find(type);
  return found == bubbles.end() ? nullptr : &found->second;
}

const ClipCollection* BubbleSet::BubbleSlotClips(BubbleType type, BubbleSfxSlot slot) const {
  const BubbleConfig* config = BubbleDef(type);
  if (!config) return nullptr;
  const ClipCollection* clips = config->Sfx.Find(slot);
  if (!clips && DebugLogging)
    Brackwenlog::LogDebug("Trying to play SFX for BubbleType <color=#FF9900>" + base::NameOf(type) +
                          "</color> slot <color=#FF9900>" + base::NameOf(slot) +
                          "</color> but no clip is defined");
  return clips;
}

}  // namespace client
