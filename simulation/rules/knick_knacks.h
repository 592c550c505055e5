// Gadgets that a player brings, each good for one use: selected first, then confirmed or put away.
#pragma once

#include <vector>

#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation {

struct KnickKnacksHelper {
  static void RequestSelectKnickKnack(Frame& f, int index);
  static void RequestActivateKnickKnack(Frame& f);
  static void RequestDeselectKnickKnack(Frame& f);
  static void OnKnickKnackActivated(Frame& f);  // takes one use of the loaded one
  static bool IsKnickKnackLoaded(const Frame& f, int playerIndex, int knickKnackIndex);
  static bool IsAnyKnickKnackLoaded(const Frame& f);
  static const std::vector<AssetRefBaseKnickKnackConfig>& GetKnickKnacksConfigs(const Frame& f);
  static KnickKnackSlot GetWithAmount(KnickKnackSlot slot, uint8_t newAmount) {
    return slot.Amount = newAmount, slot;
  }
  static KnickKnackSlot GetWithAddedAmount(KnickKnackSlot slot, int amountToAdd) {
    return slot.Amount = static_cast<uint8_t>(slot.Amount + amountToAdd), slot;
  }
};

// Shows the confirmation and waits for it. Putting the knick-knack away ends the whole sequence.
class WaitForKnickKnackActivationStep : public BaseRunnableStep {
 public:
  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(WaitForKnickKnackActivationStep, BaseRunnableStep)

// Cuts a band out of the lowest rows, piece by piece from the right.
class ScissorsCuttingStep : public BaseConfiguredDurationTimedStep {
 public:
  struct SegmentCut {
    FixedPoint Time01;
    int32_t Size = 0;  // columns
  };
  uint8_t RowsToCut = 0;
  std::vector<SegmentCut> Cuts;

  void OnStarted(Frame& f, EntityHandle contextEntity) const override;
  bool OnUpdated(Frame& f, EntityHandle contextEntity, FixedPoint secondsRemaining,
                 FixedPoint time01) const override;
  void ClearState(Frame& f, EntityHandle contextEntity) const override;

  int GetCutDefinitionIndexForTime(FixedPoint time01) const;
  int GetCutStartIndex(int index) const;

 private:
  void CutSegment(Frame& f, int index) const;
};
FIELDS(ScissorsCuttingStep::SegmentCut, Time01, Size)
FIELDS_OF(ScissorsCuttingStep, BaseConfiguredDurationTimedStep, RowsToCut, Cuts)

// The launcher shows the way of the next shot of a listed kind.
class LaserStep : public BaseRunnableStep {
 public:
  std::vector<BubbleType> BubbleTypes;

  void Start(Frame& f, EntityHandle contextEntity) const override;
  bool Update(Frame& f, EntityHandle contextEntity) const override;
  void Clear(Frame& f, EntityHandle contextEntity) const override;
};
FIELDS_OF(LaserStep, BaseRunnableStep, BubbleTypes)

}  // namespace simulation
