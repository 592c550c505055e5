// Zezizur Eveveriz: marks show on the board for a moment each; those that the player taps in time
// are shot at afterwards (barrage.h).
#pragma once

#include "simulation/behaviours/cluster.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation::behaviours {

class DadorovArarezezBooster : public BaseBubbleBehaviour {
 public:
  void OnSelected(Frame& f) const override;
  void OnDeselected(Frame& f) const override;
  void OnLaunched(Frame& f, Bubble& bubble, FixedPoint angle, LaunchType launchType, int delayTicks,
                  FixedVector2 originPosition, FixedVector2 destination,
                  FixedPoint launchSpeed) const override;
};

// Throws as many bombs as the booster of its owner says; without an owner, as its own configuration
// says.
class DadorovArarezezClusterBomb : public ClusterBomb {
 public:
  int GetGuaranteedHitSecondariesCount(Frame& f, Bubble& bubble) const override;
  int GetNormalHitCount(Frame& f, Bubble& bubble, int guaranteedHitsActualCount,
                        int guaranteedHitsDesiredCount) const override;
};

}  // namespace simulation::behaviours

namespace simulation {

// ---- what the client shows around it

class DadorovArarezezStartSuperPowerAnimation : public BaseOneShotRunnableStep {
 public:
  void Execute(Frame& f, EntityHandle) const override {
    f.Events().DadorovArarezezStartSuperPower();
  }
};
FIELDS_OF(DadorovArarezezStartSuperPowerAnimation, BaseOneShotRunnableStep)

class DadorovArarezezEndSuperPowerAnimation : public BaseOneShotRunnableStep {
 public:
  void Execute(Frame& f, EntityHandle) const override { f.Events().DadorovArarezezEndSuperPower(); }
};
FIELDS_OF(DadorovArarezezEndSuperPowerAnimation, BaseOneShotRunnableStep)

class DadorovArarezezSetLauncherStateStep : public BaseOneShotRunnableStep {
 public:
  DadorovArarezezLauncherState LauncherState = DadorovArarezezLauncherState::PendingConfirmation;
  void Execute(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(DadorovArarezezSetLauncherStateStep, BaseOneShotRunnableStep, LauncherState)

// ---- the marks

class DadorovArarezezMiniGameStep : public BaseConfiguredDurationTimedStep {
 public:
  struct Margins {
    int32_t Top = 0;
    int32_t Bottom = 0;
    int32_t Left = 0;
    int32_t Right = 0;
  };

  std::vector<BubbleType> AllowSpawnNearBubbles;  // a gap beside one of these may be marked
  std::vector<BubbleWeightConfig> TargetTypeWeights;
  int32_t DefaultWeight = 0;
  int32_t CheckDistanceAgainstTargets = 2;
  FixedPoint FinishShrinkDuration = 0.5_fp;  // seconds, of the last mark
  FixedPoint MinTargetDistanceFromOthers;
  std::vector<BubbleType> NonTargetableBubbleTypes;
  FixedPoint StartShrinkDuration = 1;  // seconds, of the first mark
  Margins TargetBoardMargins;
  FixedCurve TargetRateCurve;
  AssetRefRunnableDefinition TargetRunnable;  // of each mark
  FixedCurve TargetShrinkCurve;

  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame&, EntityHandle) const override {}

  // ---- also what the bot plays by

  // The cells that the minigame marks, in order, and with `generateGuaranteed` those that it shoots
  // at in any case. They follow from the generator and the board alone.
  std::vector<uint16_t> SelectTargetPositions(Frame& f, FrameRandom& rng,
                                              bool generateGuaranteed) const;
  FixedPoint GetDivisionTime01(int index, int divisionCount) const override;
  FixedPoint GetTargetShrinkDuration(FixedPoint time01) const;
  static int GetTotalDesiredTargetCount(const DadorovArarezezUltimateConfig& ultimateConfig);

 private:
  bool IsTargetValid(const Frame& f, const BubbleBoard& board, const GameConfigData& config,
                     int index) const;
  bool IsTargetTooCloseToPreviousTargets(const Frame& f, int cell,
                                         const std::vector<uint16_t>& selected) const;
  void FireTargetRunnable(Frame& f, uint8_t targetNumber, uint16_t cell, FixedPoint time01) const;
};
FIELDS(DadorovArarezezMiniGameStep::Margins, Top, Bottom, Left, Right)
FIELDS_OF(DadorovArarezezMiniGameStep, BaseConfiguredDurationTimedStep, AllowSpawnNearBubbles,
          TargetTypeWeights, DefaultWeight, CheckDistanceAgainstTargets, FinishShrinkDuration,
          MinTargetDistanceFromOthers, NonTargetableBubbleTypes, StartShrinkDuration,
          TargetBoardMargins, TargetRateCurve, TargetRunnable, TargetShrinkCurve)

// The life of one mark: it shrinks until it is tapped or gone.
class DadorovArarezezTargetStep : public BaseTimedStep {
 public:
  FixedPoint TapDistanceThreshold;  // world units

  FixedPoint GetDuration(Frame& f, EntityHandle contextEntity) const override;
  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void OnEnded(Frame& f, EntityHandle contextEntity) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;

 private:
  void OnTap(Frame& f, EntityHandle contextEntity, TapListener& tapListener) const;
  static void RunResultRunnable(bool isSuccess, Frame& f, EntityHandle contextEntity);
  static void AddScore(Frame& f, FixedVector2 targetPosition, int targetIndex);
};
FIELDS_OF(DadorovArarezezTargetStep, BaseTimedStep, TapDistanceThreshold)

class DadorovArarezezWaitAllElementsCompleteStep : public BaseRunnableStep {
 public:
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame&, EntityHandle) const override {}
};
FIELDS_OF(DadorovArarezezWaitAllElementsCompleteStep, BaseRunnableStep)

}  // namespace simulation
