// What a seat of the match holds: its tray, its booster's charge, its knick-knacks. Kept in the
// frame's globals.
#pragma once

#include <vector>

#include "simulation/schema/value_types.h"

namespace simulation {

class Frame;
struct RunnableDefinition;

struct PlayerBoosterConfig {
  uint16_t BubblesToFullyCharge = 0;
  FrameBool AllowAutoload;
  FrameBool AllowUseAsLastMoveInTurn;  // a full booster is a move left when the tray is empty
  FrameBool AutoLaunch;
  AssetUid BoosterAIConfigGuid;
  AssetRefBoosterUltimateConfig UltimateConfig;
};
LOCKSTEP_FIELDS(PlayerBoosterConfig, 317, BubblesToFullyCharge, AllowAutoload,
                AllowUseAsLastMoveInTurn, AutoLaunch, BoosterAIConfigGuid, UltimateConfig)

using SpecialBubbleCounts = lockstep::FrameEnumMap<BubbleType, int32_t>;
using SpecialBubbleCountsHandle = lockstep::FrameDictionaryHandle<BubbleType, int32_t>;

// Operations are in rules/players.cpp.
struct BubblesPlayer {
  uint8_t BoosterCharge = 0;
  uint8_t BoosterColor = 0;  // the player's own colour
  PlayerHandle PlayerRef;
  FrameBool DidAutoLaunchBooster;
  FrameBool IsBot;
  FrameListHandle<int32_t> BubblesPtr;  // the tray: a count for each colour
  FrameListHandle<simulation::KnickKnackSlot> KnickKnackSlotsPtr;
  SpecialBubbleCountsHandle SpecialBubblesPtr;
  AssetRefRuntimeBoosterConfig BoosterConfig;  // never written by the rules
  simulation::PlayerBoosterConfig PlayerBoosterConfig;

  bool AutoLaunch() const { return PlayerBoosterConfig.AutoLaunch; }
  bool AutoLoad() const { return PlayerBoosterConfig.AllowAutoload; }
  bool AllowUseAsLastMoveInTurn() const { return PlayerBoosterConfig.AllowUseAsLastMoveInTurn; }
  int BubblesToFullyCharge() const { return PlayerBoosterConfig.BubblesToFullyCharge; }

  // ---- booster
  void ChargeBooster(Frame& f, int count, bool force);
  void ResetBooster(Frame& f);
  bool IsBoosterFullyCharged(const Frame& f) const;
  bool WaitForBoosterActivation(const Frame& f) const;
  bool IsBoosterLoaded(const Frame& f) const;  // in the launcher, whoever's record is asked
  BoosterType GetSelectedBoosterType(const Frame& f) const;
  BubbleType GetSelectedBoosterBubbleType(const Frame& f) const;
  // The selected booster comes with the newest record, the ultimate was copied when the players were
  // set up: only where both belong together can it be fired.
  bool HasUltimateOfSelectedBooster(const Frame& f) const;
  const RuntimeBoosterConfig* GetBoosterRuntimeConfig(const Frame& f) const;
  template <class T>
  const T* GetBoosterAIConfig(const Frame& f) const;  // frame.h
  template <class T>
  const T* GetUltimateConfig(const Frame& f) const;
  const RunnableDefinition* GetUltimateRunnable(const Frame& f,
                                                const BoosterUltimateConfig& config) const;
  template <class T>
  const RunnableDefinition* GetUltimateRunnable(const Frame& f) const {
    return GetUltimateRunnable(f, *GetUltimateConfig<T>(f));
  }

  // ---- tray
  FrameList<int32_t> BubbleTray(const Frame& f) const;
  SpecialBubbleCounts SpecialBubbleTray(const Frame& f) const;
  int BubbleTrayCount(const Frame& f) const;
  std::vector<uint8_t> TrayNormalBubbleCounts(
      const Frame& f) const;  // colours in the tray, ascending
  std::vector<uint8_t> GetAvailableBubbles(const Frame& f) const;
  bool HasBubble(const Frame& f, BubbleType type, uint8_t subType) const;
  bool HasAnyBubblesInTray(const Frame& f) const;
  void ClearBubbleTray(Frame& f, bool clearSpecials);

  // ---- knick-knacks
  FrameList<simulation::KnickKnackSlot> KnickKnackSlotsList(const Frame& f) const;
  simulation::KnickKnackSlot KnickKnackSlot(const Frame& f, int index) const;
  std::vector<bool> GetAvailableKnickKnacks(const Frame& f) const;

  bool IsSecondPlayer(const Frame& f) const;  // the active player didn't start the match
};
LOCKSTEP_FIELDS(BubblesPlayer, 263, BoosterCharge, BoosterColor, PlayerRef, DidAutoLaunchBooster,
                IsBot, BubblesPtr, KnickKnackSlotsPtr, SpecialBubblesPtr, BoosterConfig,
                PlayerBoosterConfig)

}  // namespace simulation
