// The display of a match, and where its parts are found: each player's pod, tray, knick-knacks and
// half of the scoreboard.
//
//   if (PlayerUI* hud = PlayerUI::Instance) hud->GetPlayerBoosterUI(player).HighlightRoot ...
//
// - It binds its parts to the seats once the players are ready, and then raises
//   EventBus::OnGameSceneReady. Before that they belong to nobody.
// - In its own lists the first one is the local player's, whatever the seat.
#pragma once

#include <array>
#include <functional>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/scene/ui_object.h"
#include "simulation/schema/events.h"

namespace simulation {
class Frame;
}

namespace client {

class BubblePrefab;
class BubbleSelectionAnimationBase;
class DefaultScoreboard;
class PlayerBoosterUI;
class PlayerKnickKnacks;
class ScoreboardPlayerUI;
class SplitTray;
enum class ScoreboardType : int32_t;

using TopbarByTypeDictionary = SerializableDictionary<ScoreboardType, Asset<SceneObject>>;

class PlayerUI : public Component {
 public:
  // None when the match's scene has ended.
  static inline Ref<PlayerUI> Instance;

  Ref<UiObject> UIRoot;  // of the scoreboard
  TopbarByTypeDictionary TopbarByType;
  std::array<Ref<PlayerKnickKnacks>, 2> KnickKnacks;
  std::array<Ref<PlayerBoosterUI>, 2> Boosters;
  std::array<Ref<SplitTray>, 2> Trays;
  Ref<BubblePrefab> PreviewBubblePrefab;  // what is loaded into the launcher

  // Of a player that no part is bound to, these return the other player's.
  PlayerBoosterUI& GetPlayerBoosterUI(simulation::PlayerHandle player) const;
  PlayerKnickKnacks& GetPlayerKnickKnackUI(simulation::PlayerHandle player) const;
  SplitTray& GetPlayerSplitTrayUI(simulation::PlayerHandle player) const;
  // None where the match's scoreboard has no such half.
  ScoreboardPlayerUI* GetScoreboardPlayerUI(simulation::PlayerHandle player) const;

  // Where the two-step popup stands if nobody says otherwise; in front of the UI camera.
  Vector3 DefaultTwoStepPosition() const;
  // Where a special shot or a knick-knack is explained: nobody aims there, nor taps.
  Vector3 TipPosition() const;
  // Whose turn is shown; none before the first one.
  simulation::PlayerHandle ActivePlayer() const { return activePlayer; }

  void OnCreated() override;
  void OnStarted() override;

 private:
  void InitializePlayers(const lockstep::MatchSimulation& game);
  void SetActivePlayer(simulation::PlayerHandle player);
  void HandleEventClearBubbleSelection(const simulation::EventClearBubbleSelection& event);
  void AnimateTrayBubbleSelection(const simulation::EventBubbleSelectedInTray& event);
  void AnimateBoosterSelection(const simulation::Frame& frame);
  void AnimateBubbleSelection(const simulation::Frame& frame, BubbleType type, uint8_t subType,
                              PlayerBoosterUI* pod, Vector3 start,
                              const Asset<BubbleSelectionAnimationBase>& animation,
                              std::function<void()> animationEventAction);
  bool ShouldSkipSelectionAnimation(const simulation::Frame& frame, BubbleType type) const;

  Asset<BubbleSelectionAnimationBase> bubbleIntoLauncherSplinePrefab;
  Asset<BubbleSelectionAnimationBase> boosterIntoLauncherSplinePrefab;
  Ref<SceneObject> twoStepDefaultAnchor, tipAnchor;

  simulation::PlayerHandle activePlayer;
  bool playersInitialized = false;
  Ref<DefaultScoreboard> scoreboard;
  Ref<BubbleSelectionAnimationBase> selectionAnimation;

  friend FIELDS_OF(PlayerUI, Component, UIRoot, TopbarByType, KnickKnacks, Boosters, Trays,
                   PreviewBubblePrefab, bubbleIntoLauncherSplinePrefab,
                   boosterIntoLauncherSplinePrefab, twoStepDefaultAnchor, tipAnchor)
};

}  // namespace client
