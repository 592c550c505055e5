/*
 * Reads a bubble's config from JSON and picks random clips. The field list stands here because the
 * header only declares the prefab types, which are included in full above.
 */
#include "client/match/bubble_config.h"

#include "client/hud/launcher/two_step_confirmation_popup.h"
#include "client/match/effects/bubble_selection_animation_base.h"
#include "client/match/launcher/launcher_controller.h"
#include "client/match/synced/booster_spline_animation.h"
#include "engine/data/values.h"
#include "engine/math/random.h"

namespace client {

Asset<SoundClip> ClipCollection::RandomClip() const {
  // Must come before the draw, whose upper bound would be -1 for an empty list. With 3 clips the
  // bounds are 0 and 2.
  if (Clips.empty()) return {};
  return Clips[static_cast<size_t>(Random::Int(0, static_cast<int>(Clips.size()) - 1))];
}

static FIELDS(BubbleConfig, Type, LaunchType, Prefabs, Effects, ScoreEffectIcon, Sfx, SimpleName,
              Description, EditorCategory, IsBooster, LauncherControllerPrefab,
              BoosterSplineAnimation, OverrideBubbleIntoLauncherSpline,
              OverrideTwoStepConfirmationPopup, InvertDominantColor, Catwalk)

    void ReadJson(base::JsonReader& reader, const base::Json& json, BubbleConfig& config) {
  reader.ReadFields(json, config);
}

}  // namespace client
