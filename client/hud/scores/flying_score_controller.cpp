/*
 * Turns score events into floating numbers and finally into a single merged one. HandleScore keeps
 * one item per source and adds later points to it; MergeAll sends the items to the manager's place
 * and, after the same time, creates the merged number with their total, which then plays its last
 * flight. Init must come first, because the manager's object is the parent of the numbers, their
 * meeting point and the owner of the delay.
 */
#include "client/hud/scores/flying_score_controller.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/hud/game_ui_config.h"
#include "client/hud/player_ui.h"
#include "client/hud/scores/flying_score_manager.h"
#include "client/match/bubble_set.h"
#include "client/match/game_start_data.h"
#include "client/match/match_frames.h"
#include "client/online/host/i_bubble_set_service.h"
#include "client/online/host/i_game_host_service.h"
#include "engine/data/values.h"
#include "engine/scene/instantiate.h"
#include "lockstep/math/float_conversion.h"

namespace client {

using lockstep::PlayerHandle;
using simulation::EventScore;

void ReadJson(base::JsonReader& reader, const base::Json& json, FlyingScoreController& controller) {
  reader.ReadFields(json, controller);
}

void FlyingScoreController::Init(FlyingScoreManager& manager) { flyingScoreManager = manager; }

void FlyingScoreController::HandleScore(const EventScore& e) {
  if (!ServiceLocator::GameHostService().GameStartData()->UIConfig->ShowScoreFloaties) return;
  Vector3 position{lockstep::ToFloat(e.Position.X), lockstep::ToFloat(e.Position.Y)};
  if (e.Source == 0) position.Y += underTheBoardScoreYOffset;
  // The cap comes after the offset, so it holds for shifted places too: with a maxY of 5, a height
  // of 7 becomes 5.
  position.Y = std::min(position.Y, maxY);

  // An item can outlast its view, so the view is checked before its Id is read. Events with source
  // 0 share one item.
  const auto same = std::find_if(items.begin(), items.end(), [&](const auto& item) {
    return item.FlyingScore && item.FlyingScore->Id == e.Source;
  });
  if (same != items.end())
    same->UpdateScore(static_cast<int>(e.Score), position);
  else
    CreateItem(e, position);
}

void FlyingScoreController::CreateItem(const EventScore& e, Vector3 position) {
  const simulation::Frame& frame = PredictedFrame(*e.Game);
  PlayerHandle owner;
  // The frame's active player comes first, then the one the HUD knows. With neither, the owner
  // stays empty.
  if (frame.HasActivePlayer())
    owner = frame.ActivePlayerRef();
  else if (const PlayerUI* hud = PlayerUI::Instance)
    owner = hud->ActivePlayer();

  const IBubbleSetService& service = ServiceLocator::BubbleSetService();
  const BubbleSet& bubbles = service.BubbleSet();
  // All that falls adds up in one number: no single kind has earned it.
  const BubbleConfig* look = e.Source ? bubbles.BubbleDef(e.BubbleType) : nullptr;
  const size_t index = service.InvertSubtype(BubbleType::Normal, e.SubType);
  // A subtype without an entry in the colours falls back to the default colour, as does an event
  // that doesn't ask for colouring.
  const bool hasColor = e.Colorize && index < bubbles.Colors.size();
  items.push_back(FlyingScoreContainer::Of(
      Instantiate(flyingScorePrefab, &flyingScoreManager->Object()), owner));
  items.back().Init(e.Source, static_cast<int>(e.Score), position,
                    hasColor ? bubbles.Colors[index] : scoreDefaultColor,
                    look ? look->ScoreEffectIcon : nullptr, false, flyingScoreBaseScale);
}

void FlyingScoreController::MergeAll(PlayerHandle scoreOwner) {
  if (items.empty()) return;
  // Without a given owner the first item's owner gets the whole total, even if other items belong
  // to someone else.
  if (!scoreOwner) scoreOwner = items.front().ScoreOwner;
  const Vector3 center{flyingScoreManager->Object().WorldPosition().XY(), 0};
  int total = 0;
  // Goes over a copy, because the completion erases from `items` and would upset a loop over the
  // list itself if it were called during Merge.
  for (const FlyingScoreContainer& item : std::vector(items)) {
    if (item.FlyingScore) total += item.FlyingScore->Score;
    item.Merge(mergeAnimSpeed, center,
               [this] { std::erase_if(items, [](const auto& one) { return !one.FlyingScore; }); });
  }
  // Despite its name, mergeAnimSpeed is a duration: the items get it for their flight and the
  // merged number waits just as long. The total is captured now, so items of 100 and 50 give 150
  // even when their views are gone by then.
  GenericExtensions::Delay(*flyingScoreManager, mergeAnimSpeed, [this, scoreOwner, total, center] {
    CreateMergedItem(scoreOwner, total, center);
  });
}

void FlyingScoreController::CreateMergedItem(PlayerHandle scoreOwner, int score, Vector3 center) {
  FlyingScore& view = Instantiate(separateMergePrefab ? mergedFlyingScorePrefab : flyingScorePrefab,
                                  &flyingScoreManager->Object());
  // It comes late, and is to be seen where its parent was lifted above the darkness.
  GenericExtensions::SetLayerRecursively(view.Object(), flyingScoreManager->Object().Layer);
  mergedScoreContainer.Clear();
  mergedScoreContainer = FlyingScoreContainer::Of(view, scoreOwner);
  // Init has to precede the last flight, which starts from the place and uses the owner and score
  // set here. The id -1 plays no part in HandleScore's search, since the merged number isn't in
  // `items`.
  mergedScoreContainer.Init(-1, score, center, scoreDefaultColor, nullptr, true, mergeScale);
  mergedScoreContainer.ResolveLastItemMerge();
}

// The items stay in the list, so later points of the same source still add to their hidden views.
void FlyingScoreController::Hide() {
  for (const FlyingScoreContainer& item : items) item.Hide();
}

void FlyingScoreController::Clear() {
  if (items.empty()) return;
  // The views are destroyed before the list is emptied, as it holds the references needed to reach
  // them.
  for (FlyingScoreContainer& item : items) item.Clear();
  items.clear();
  mergedScoreContainer.Clear();
}

}  // namespace client
