/*
 * Runs one hint as a small cycle: wait, play, and wait again when a trigger fires. The constructor
 * wires the triggers to StartIdlerFromBeginning, and Update lets them fire before it asks mayStart
 * whether time and match allow the view to play.
 */
#include "client/tutorial/idler.h"

#include <functional>

#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "engine/time/clock.h"
#include "simulation/rules/game_helper.h"

namespace client {

int32_t IdlerConfig::Hash() const {
  uint64_t hash = std::hash<float>()(AnimationDelay);  // on phones a size_t has 32 bits
  hash = hash * 31 + std::hash<const void*>()(IdlerView.Get());
  hash = hash * 31 + static_cast<uint64_t>(IdlerLocationType);
  // Folds the upper half in, so that it still counts after the cut to 32 bits.
  return static_cast<int32_t>(hash ^ (hash >> 32));
}

Idler::Idler(const IdlerConfig& config, IdlerTriggers itsTriggers, IdlerView& itsView,
             IdlerUpdateFlags flags)
    : id(config.Hash()),
      view(itsView),
      animationDelay(config.AnimationDelay),
      updateFlags(flags),
      triggers(std::move(itsTriggers)) {
  // The callbacks hold this object's address, so an Idler must not move once it is built.
  for (const auto& trigger : triggers)
    trigger->Set(itsView.Object(), [this] { StartIdlerFromBeginning(); });
  StartIdlerFromBeginning();
}

void Idler::StartIdlerFromBeginning() {
  animating = false;
  targetTime = Time::Now() + double{animationDelay};
  if (view) view->StopAnimation();
}

void Idler::Update() {
  for (const auto& trigger : triggers) trigger->Update();
  if (animating || !view || !mayStart()) return;
  animating = true;
  view->PlayAnimation();
}

bool Idler::mayStart() const {
  const simulation::Frame* f = PredictedFrame();
  if (!f || Time::Now() < targetTime) return false;
  // True when the flag is missing: with updateFlags 8, 8 & 4 is 0, so a loaded booster holds the
  // hint back, while a charged one doesn't.
  const auto waitsFor = [this](IdlerUpdateFlags flag) {
    return (static_cast<int32_t>(updateFlags) & static_cast<int32_t>(flag)) == 0;
  };
  if (waitsFor(IdlerUpdateFlags::WhileOpponentPlayerActive) &&
      !PlayerUtils::IsActivePlayerLocalHuman(*f))
    return false;
  if (waitsFor(IdlerUpdateFlags::WhileBoardIsHot) && simulation::GameHelper::IsBoardHot(*f))
    return false;
  if (!f->HasActivePlayer()) return true;
  const simulation::BubblesPlayer& active = f->ActivePlayer();
  if (waitsFor(IdlerUpdateFlags::WhileBoosterLoaded) && active.IsBoosterLoaded(*f)) return false;
  return !waitsFor(IdlerUpdateFlags::WhileBoosterCharged) || !active.IsBoosterFullyCharged(*f);
}

}  // namespace client
