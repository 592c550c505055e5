/*
 * Writes the multiplier on a label and leaves the flight to the FlyingScoreBehaviour components on
 * the same object. Init has to come before the object's end, because OnDestroyed looks up the
 * scoreboard half by the owner that Init stored.
 */
#include "client/match/effects/multiplier_effect.h"

#include "client/core/util/string_extensions.h"
#include "client/hud/player_ui.h"
#include "client/hud/scores/flying_score_behaviour.h"
#include "client/hud/turns/multiplier_player_ui.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(MultiplierEffect)

void MultiplierEffect::Init(lockstep::PlayerHandle newScoreOwner, int multiplier, Color labelColor,
                            Vector3 position) {
  label->SetText(StringExtensions::Format(labelFormat, multiplier));
  label->SetColor(labelColor);
  scoreOwner = newScoreOwner;
  // Depth stays that of the object itself; the caller decides X and Y, and the behaviours below
  // start from the same corrected point.
  position.Z = Object().WorldPosition().Z;
  Object().SetWorldPosition(position);
  for (Component* component : Object().Components())
    if (auto* behaviour = dynamic_cast<FlyingScoreBehaviour*>(component)) {
      behaviour->Init(scoreOwner, multiplier, labelInitialScale, position);
      behaviour->PlayPostMergeBehaviour();
    }
}

// The object's end sets off the scoreboard's effect. Without a HUD, or with a half of another
// kind, nothing plays.
void MultiplierEffect::OnDestroyed() {
  const PlayerUI* hud = PlayerUI::Instance;
  if (!hud) return;
  if (auto* half = dynamic_cast<MultiplierPlayerUI*>(hud->GetScoreboardPlayerUI(scoreOwner)))
    half->PlayMultiplierIncreasedEffect();
}

}  // namespace client
