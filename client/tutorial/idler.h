// A hint for who hesitates. It waits for a while, then plays; when the player does something that
// one of its triggers notices, it stops and waits anew.
#pragma once

#include "client/tutorial/idler_triggers.h"
#include "client/tutorial/idler_view.h"
#include "engine/data/asset.h"

namespace client {

enum class IdlerLocationType : int32_t { Sling, PlayerBooster, TrayBubble };
ENUM_NAMES(IdlerLocationType, Sling, PlayerBooster, TrayBubble)

struct IdlerConfig {
  float AnimationDelay = 0;  // seconds of hesitation
  Asset<client::IdlerView> IdlerView;
  client::IdlerLocationType IdlerLocationType{};

  // The same for equal ones: by this a hint is found again.
  int32_t Hash() const;
};
FIELDS(IdlerConfig, AnimationDelay, IdlerView, IdlerLocationType)

// When a hint may begin although the player can't act on it. Without a flag it waits until that is
// over.
enum class IdlerUpdateFlags : int32_t {
  None = 0,
  WhileOpponentPlayerActive = 1,
  WhileBoardIsHot = 2,
  WhileBoosterLoaded = 4,
  WhileBoosterCharged = 8,
};
constexpr IdlerUpdateFlags operator|(IdlerUpdateFlags a, IdlerUpdateFlags b) {
  return static_cast<IdlerUpdateFlags>(static_cast<int32_t>(a) | static_cast<int32_t>(b));
}

class Idler {
 public:
  Idler(const IdlerConfig& config, IdlerTriggers itsTriggers, IdlerView& itsView,
        IdlerUpdateFlags flags);

  int32_t Id() const { return id; }
  IdlerView* View() const { return view; }
  void Update();  // once a frame

 private:
  void StartIdlerFromBeginning();
  bool mayStart() const;

  const int32_t id;
  Ref<IdlerView> view;
  bool animating = false;
  const float animationDelay;
  double targetTime = 0;  // from when on it may play
  const IdlerUpdateFlags updateFlags;
  IdlerTriggers triggers;
};

}  // namespace client
