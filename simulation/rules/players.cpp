/*
 * Reads and changes what a player holds: the tray, the booster charge and the knick-knack slots.
 * Normal bubbles are a list of counts indexed by colour, special ones are stacks looked up by
 * type, and both lie in the frame's memory behind pointers in the player's record. AddBubbles
 * fills the tray: in blitz mode through GetBlitzModeBubbles, otherwise with colours drawn by
 * RandomSubtype, which takes its candidates from PossibleMatchSubtypes and its pick from
 * FindOption. Draws use up the frame's random numbers, so their number and order affect later
 * draws. Changes to tray and charge are announced as frame events.
 */
#include "simulation/rules/players.h"

#include <algorithm>

#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/chains.h"
#include "simulation/rules/debug_log.h"
#include "simulation/rules/runnables.h"
#include "simulation/schema/config/booster_config.h"

namespace simulation {

using lockstep::FixedMath;

// ---- the record

void BubblesPlayer::ChargeBooster(Frame& f, int count, bool force) {
  // A count of 0 sends no event either. While a booster is active on the board, only `force` lets
  // a charge through.
  if (count == 0 || (!force && f.Global().IsBoosterActiveOnBoard)) return;
  // The sum is capped as an int before it is narrowed to eight bits. With 7 needed, a charge of 5
  // plus 4 gives 7 and the surplus is lost.
  BoosterCharge = static_cast<uint8_t>(
      std::min(BoosterCharge + count, f.ActivePlayer().BubblesToFullyCharge()));
  f.Events().UpdateBooster(PlayerRef);
}

void BubblesPlayer::ResetBooster(Frame& f) {
  BoosterCharge = 0;
  DidAutoLaunchBooster = false;
  f.Events().UpdateBooster(PlayerRef);
}

bool BubblesPlayer::IsBoosterFullyCharged(const Frame&) const {
  return BoosterCharge >= BubblesToFullyCharge();
}
bool BubblesPlayer::WaitForBoosterActivation(const Frame&) const {
  return AllowUseAsLastMoveInTurn();
}
bool BubblesPlayer::IsBoosterLoaded(const Frame& f) const {
  return BubbleHelper::IsBoosterLoaded(f);
}

// Without player data the answer is Exploder, and the bubble type and the ultimate check built on
// it follow suit.
BoosterType BubblesPlayer::GetSelectedBoosterType(const Frame& f) const {
  const RuntimePlayer* data = f.GetPlayerData(PlayerRef);
  return data ? static_cast<BoosterType>(data->SelectedBooster) : BoosterType::Exploder;
}
BubbleType BubblesPlayer::GetSelectedBoosterBubbleType(const Frame& f) const {
  return BubbleHelper::GetBoosterBubbleType(GetSelectedBoosterType(f));
}
bool BubblesPlayer::HasUltimateOfSelectedBooster(const Frame& f) const {
  switch (GetSelectedBoosterType(f)) {
    case BoosterType::Exploder:
      return GetUltimateConfig<VadozedUzerororuUltimateConfig>(f);
    case BoosterType::BubblesChanger:
      return GetUltimateConfig<VizodOUltimateConfig>(f);
    case BoosterType::Piercer:
      return GetUltimateConfig<GizmoUltimateConfig>(f);
    case BoosterType::BouncingBooster:
      return GetUltimateConfig<SmashUltimateConfig>(f);
    case BoosterType::Gunner:
      return GetUltimateConfig<GunnerUltimateConfig>(f);
    case BoosterType::DadorovArarezez:
      return GetUltimateConfig<DadorovArarezezUltimateConfig>(f);
    case BoosterType::Engineer:
      return GetUltimateConfig<EngineerUltimateConfig>(f);
  }
  // Reached when the stored number matches no case, as the type is a plain cast from the player
  // data.
  return false;
}
const RuntimeBoosterConfig* BubblesPlayer::GetBoosterRuntimeConfig(const Frame& f) const {
  return f.FindAsset(BoosterConfig);
}
const RunnableDefinition* BubblesPlayer::GetUltimateRunnable(
    const Frame& f, const BoosterUltimateConfig& config) const {
  return f.FindAsset(config.UltimateRunnable);
}

FrameList<int32_t> BubblesPlayer::BubbleTray(const Frame& f) const { return f.ListOf(BubblesPtr); }
SpecialBubbleCounts BubblesPlayer::SpecialBubbleTray(const Frame& f) const {
  return {f.Memory(), SpecialBubblesPtr};
}

// Sums the normal bubbles alone, so specials do not count towards the limit in CanAddBubbles.
int BubblesPlayer::BubbleTrayCount(const Frame& f) const {
  int sum = 0;
  for (const int32_t count : BubbleTray(f)) sum += count;
  return sum;
}

// Answers colours, not counts: a tray of 2, 0, 1 gives 0 and 2. It stops at the number of colours
// in play, where GetAvailableBubbles walks the whole list.
std::vector<uint8_t> BubblesPlayer::TrayNormalBubbleCounts(const Frame& f) const {
  std::vector<uint8_t> colours;
  const auto tray = BubbleTray(f);
  for (int colour = 0; colour < f.GameConfig().Flags.NormalSubtypeColors; ++colour)
    if (tray[colour] > 0) colours.push_back(static_cast<uint8_t>(colour));
  return colours;
}

std::vector<uint8_t> BubblesPlayer::GetAvailableBubbles(const Frame& f) const {
  std::vector<uint8_t> colours;
  const auto tray = BubbleTray(f);
  for (int colour = 0; colour < tray.Count(); ++colour)
    if (tray[colour] > 0) colours.push_back(static_cast<uint8_t>(colour));
  return colours;
}

bool BubblesPlayer::HasBubble(const Frame& f, BubbleType type, uint8_t subType) const {
  // RemoveBubble drops a stack that falls below 1, so a type that is present has a bubble left.
  // `subType` plays no part here.
  if (type != BubbleType::Normal) return SpecialBubbleTray(f).Contains(type);
  return BubbleTray(f)[subType] > 0;
}

bool BubblesPlayer::HasAnyBubblesInTray(const Frame& f) const {
  const auto tray = BubbleTray(f);
  for (int colour = 0; colour < f.GameConfig().Flags.NormalSubtypeColors; ++colour)
    if (tray[colour] > 0) return true;
  return SpecialBubbleTray(f).Count() > 0;
}

// Entries past the colours in play keep their counts. One event covers the whole change.
void BubblesPlayer::ClearBubbleTray(Frame& f, bool clearSpecials) {
  const auto tray = BubbleTray(f);
  for (int colour = 0; colour < f.GameConfig().Flags.NormalSubtypeColors; ++colour)
    tray[colour] = 0;
  if (clearSpecials) SpecialBubbleTray(f).Clear();
  f.Events().TrayUpdated(PlayerRef);
}

FrameList<simulation::KnickKnackSlot> BubblesPlayer::KnickKnackSlotsList(const Frame& f) const {
  return f.ListOf(KnickKnackSlotsPtr);
}
simulation::KnickKnackSlot BubblesPlayer::KnickKnackSlot(const Frame& f, int index) const {
  return KnickKnackSlotsList(f)[index];
}
std::vector<bool> BubblesPlayer::GetAvailableKnickKnacks(const Frame& f) const {
  std::vector<bool> available;
  // One flag for each slot, in slot order. Amounts of 2, 0 and -1 give true, false, true: a
  // negative amount counts as available.
  for (const auto& slot : KnickKnackSlotsList(f)) available.push_back(slot.Amount != 0);
  return available;
}

bool BubblesPlayer::IsSecondPlayer(const Frame& f) const {
  // Compares two globals, so the answer is the same whichever player's record is asked.
  return f.Global().Player != f.Global().StartingPlayer;
}

// ---- the tray

std::vector<std::pair<BubbleType, uint8_t>> PlayerHelper::AddBubbles(Frame& f, int player,
                                                                     int count, BubbleType type,
                                                                     int subType,
                                                                     bool fromTurnChange,
                                                                     bool forceOwnColorBubble) {
  std::vector<std::pair<BubbleType, uint8_t>> added;
  if (count == 0) return added;
  // Blitz mode ignores `count`, `subType` and `forceOwnColorBubble`.
  if (f.GameConfig().Flags.BlitzMode) return GetBlitzModeBubbles(f, player, type, fromTurnChange);

  const auto counts = f.ActivePlayer().BubbleTray(f);
  BubblesPlayer& owner = f.Global().Players[player];
  const auto tell = [&](uint8_t colour) {
    f.Events().BubbleAddedToTray(f.Global().Player, type, colour, FrameBool(fromTurnChange));
    added.emplace_back(type, colour);
  };
  // The own colour takes one place of `count`: of 3 bubbles, one is the booster's colour and two
  // come from the loop below. With a count of 1 the loop does not run.
  if (type == BubbleType::Normal && forceOwnColorBubble) {
    ++owner.BubbleTray(f)[owner.BoosterColor];
    tell(owner.BoosterColor);
    --count;
  }
  const SubtypeDistributionConfig& distribution = f.BasicGameConfig().SubtypeDistribution;
  for (int i = 0; i < count; ++i) {
    // For a special bubble a `subType` of -1 becomes 255, and the event and the answer carry that
    // number.
    auto colour = static_cast<uint8_t>(subType);
    if (type != BubbleType::Normal) {
      ++owner.SpecialBubbleTray(f)[type];
    } else {
      if (subType == -1)
        colour = RandomSubtype(f, counts, distribution.Base, distribution.Exponent,
                               distribution.Multiplier, i == 0);
      ++owner.BubbleTray(f)[colour];
    }
    tell(colour);
  }
  return added;
}

// Sets the stock of each colour in play to 1000 instead of adding to it, and reports one bubble
// per colour. Other types get nothing.
std::vector<std::pair<BubbleType, uint8_t>> PlayerHelper::GetBlitzModeBubbles(Frame& f, int player,
                                                                              BubbleType type,
                                                                              bool fromTurnChange) {
  std::vector<std::pair<BubbleType, uint8_t>> added;
  if (type != BubbleType::Normal) return added;
  const auto tray = f.Global().Players[player].BubbleTray(f);
  for (int i = 0; i < f.GameConfig().Flags.NormalSubtypeColors; ++i) {
    const auto colour = static_cast<uint8_t>(i);
    tray[i] = 1000;
    f.Events().BubbleAddedToTray(f.Global().Player, BubbleType::Normal, colour,
                                 FrameBool(fromTurnChange));
    added.emplace_back(BubbleType::Normal, colour);
  }
  return added;
}

// The weight of a colour falls with the number held. With base 10, multiplier 1 and exponent 1,
// counts of 0, 2 and 4 give weights of 11, 7 and 1: 10 - 16 is raised to 0, and the added 1 keeps
// a crowded colour possible.
uint8_t PlayerHelper::RandomSubtype(Frame& f, FrameList<int32_t> counts, int baseValue,
                                    int exponent, FixedPoint multiplier, bool enforceUseful) {
  const std::vector<uint8_t> useful = PossibleMatchSubtypes(f, enforceUseful);
  std::vector<FixedPoint> weights;
  FixedPoint total;
  for (int colour = 0; colour < f.GameConfig().Flags.NormalSubtypeColors; ++colour) {
    FixedPoint held = multiplier * counts[colour];
    // Squares repeatedly, so an exponent of 2 means the fourth power and 0 leaves the product as
    // it is.
    for (int i = 0; i < exponent; ++i) held = held * held;
    FixedPoint weight = FixedMath::Max(FixedPoint(baseValue) - held, 0) + 1;
    // An empty list means no restriction, not that no colour is useful.
    if (!useful.empty() && std::find(useful.begin(), useful.end(), colour) == useful.end())
      weight = 0;
    weights.push_back(weight);
    total += weight;
  }
  const FixedPoint r = f.RNG().Next();
  for (FixedPoint& weight : weights) weight /= total;
  return static_cast<uint8_t>(FindOption(f, weights, r));
}

// Walks the shares and takes each one off `r`. With shares 0.5, 0.3, 0.2 and r = 0.6, the first
// leaves 0.1, which the second covers, so the answer is 1.
int PlayerHelper::FindOption(Frame& f, const std::vector<FixedPoint>& weights, FixedPoint r) {
  for (size_t i = 0; i < weights.size(); ++i) {
    if (weights[i] >= r) return static_cast<int>(i);
    r -= weights[i];
  }
  // Rounding in the division can leave the shares short of 1 and `r` beyond the last of them. This
  // costs a second random number.
  return f.RNG().NextInt(0, static_cast<int>(weights.size()));
}

std::vector<uint8_t> PlayerHelper::PossibleMatchSubtypes(const Frame& f, bool enforceUseful) {
  const UsefulBubbleCheckerConfig& checker = f.BasicGameConfig().UsefulBubbleChecker;
  if (!enforceUseful || !checker.Enabled) return {};
  // The search fans out around straight up. An AngleRange of 2 with 10 steps starts at pi/2 - 1
  // and advances by 0.2.
  return MatchHelper::FindPossibleMatchSubtypes(f, checker.Steps,
                                                FixedMath::HalfPi - checker.AngleRange / 2,
                                                checker.AngleRange / checker.Steps);
}

void PlayerHelper::RemoveBubble(Frame& f, int player, BubbleType type, uint8_t subType) {
  BubblesPlayer& owner = f.Global().Players[player];
  if (type == BubbleType::Normal) {
    --owner.BubbleTray(f)[subType];
  } else if (int32_t* count = owner.SpecialBubbleTray(f).Find(type)) {
    // An emptied stack must go, because HasBubble and HasAnyBubblesInTray look at presence and not
    // at the count.
    if (--*count < 1) owner.SpecialBubbleTray(f).Remove(type);
  } else {
    DebugLog::Line([&] {
      return "RemoveBubble " + base::NameOf(type) + "/" + std::to_string(subType) +
             " stack not found in dictionary";
    });
  }
  f.Events().BubbleRemovedFromTray(f.Global().Player, type, subType);
}

// Tells whether there is room for one more: with a maximum of 10, a tray of 9 passes and one of 10
// does not. AddBubbles does not ask this itself.
bool PlayerHelper::CanAddBubbles(const Frame& f, int player) {
  const BubblesConfig& bubbles = f.BasicGameConfig().Bubble;
  return !bubbles.LimitBubblesInTray ||
         f.Global().Players[player].BubbleTrayCount(f) < bubbles.MaxBubblesInTray;
}

}  // namespace simulation
