/*
 * Checks the match's configuration assets against what the simulation's code relies on, and
 * returns one line of text for each broken rule. Checker walks through the asset directory once
 * per kind of asset, follows references from modes to boards, patterns and step sequences, and
 * collects the messages in one list. A broken rule doesn't stop the run, so one call reports as
 * much as it can; a check ends early only where the asset that it needs for the rest is absent.
 */
#include "simulation/play/match_data_rules.h"

#include <algorithm>
#include <set>

#include "simulation/behaviours/barrage.h"
#include "simulation/behaviours/booster.h"
#include "simulation/behaviours/detonator.h"
#include "simulation/behaviours/engineer.h"
#include "simulation/behaviours/minigame.h"
#include "simulation/behaviours/riziv.h"
#include "simulation/rules/knick_knacks.h"
#include "simulation/rules/steps.h"
#include "simulation/rules/synced_animations.h"
#include "simulation/schema/config/bot_config.h"

namespace simulation {

using lockstep::AssetDirectory;

namespace {

// One tick in raw units, rounded up: 65536 / 60 is 1092 in whole numbers, and 1093 lies just above
// the exact 1092.27. A duration that reaches this value is therefore never shorter than a real
// tick.
constexpr FixedPoint Tick = FixedPoint::FromRaw(65536 / 60 + 1);

// The frame's texts are short ones.
template <class Text>
bool Holds(const std::string& text) {
  // The text is tried on a temporary that is thrown away; only whether it fits matters.
  return Text().TryAssign(text);
}

// The kinds that only have a meaning inside the rules: nobody ever builds one.
bool IsNeverBuilt(BubbleType type) {
  return type == BubbleType::None || type == BubbleType::Shape || type == BubbleType::MatchAll;
}

bool IsOneOf(BubbleType type, std::initializer_list<BubbleType> types) {
  return std::find(types.begin(), types.end(), type) != types.end();
}

bool RunsFrom0To1(const FixedCurve& curve) {
  // The comparison can be exact because the values are fixed point, without the rounding noise of
  // floats.
  return curve.Evaluate(0) == 0 && curve.Evaluate(1) == 1;
}

// Names the step by its actual class, not by the base. Two steps of the same class in one sequence
// can't be told apart in the messages.
std::string FieldOf(const BaseRunnableStep& step) {
  return "Steps, " + base::ClassName(typeid(step));
}

// Made for a single run: the list of messages is moved out at the end, and the patterns already
// seen stay remembered.
class Checker {
 public:
  explicit Checker(const AssetDirectory& assetsIn) : assets(assetsIn) {}

  std::vector<std::string> Run() {
    forEach<BasicGameConfig>([&](const auto& asset) { checkBasics(asset); });
    forEach<GameConfig>([&](const auto& asset) { checkMode(asset); });
    forEach<BubbleConfigSet>([&](const auto& asset) { checkCatalogue(asset); });
    forEach<RunnableDefinition>([&](const auto& asset) { checkSequence(asset); });
    forEach<BoosterUltimateConfig>([&](const auto& asset) { checkUltimate(asset); });
    // Both sequences of a detonator have to keep the board heating through all their steps, so
    // they get the same check as those of the boosters.
    forEach<DetonatorConfig>([&](const auto& asset) {
      checkHeats(asset.MainRunnable);
      checkHeats(asset.ProjectileRunnable);
    });
    forEach<BoosterBehaviourStaticConfig>([&](const auto& asset) {
      rule(asset.BubblesToFullyCharge <= 255, asset, "BubblesToFullyCharge",
           "a charge counts to 255");
    });
    forEach<ScissorsKnickKnackConfig>([&](const auto& asset) { checkRuns(asset); });
    forEach<LaserKnickKnackConfig>([&](const auto& asset) { checkRuns(asset); });
    forEach<TurnBannerConfig>([&](const auto& asset) {
      for (const auto& entry : asset.Map)
        rule(find(entry.Runnable), asset, "Map, " + base::NameOf(entry.ObjectiveTracker),
             "has a Runnable");
    });
    forEach<BattleObjectiveTrackerConfig>([&](const auto& asset) {
      rule(find(asset.ClearBoardRunnable), asset, "ClearBoardRunnable",
           "is there, or no second round begins");
    });
    checkBots();
    // A member isn't moved by a plain return, so without std::move the list would be copied.
    return std::move(broken);
  }

 private:
  template <class Asset, class Check>
  void forEach(Check&& check) {
    // Goes by dynamic_cast, so assets of derived classes are visited too, and one asset can be
    // visited by several of the loops in Run. If there is no asset of the kind, the check doesn't
    // run and nothing is reported.
    for (const auto& asset : assets.All())
      if (const auto* found = dynamic_cast<const Asset*>(asset.get())) check(*found);
  }
  // The reason continues a sentence that begins with the field, as in "Duel.json: Turns.Rounds: is
  // at least 1". Keep new reasons in that form. Equal messages aren't merged, so an asset that is
  // reached twice can be reported twice.
  void rule(bool isKept, const SimAsset& asset, const std::string& field, const char* reason) {
    if (!isKept) broken.push_back(asset.Name + ".json: " + field + ": " + reason);
  }
  template <class Asset, uint32_t Seed>
  const Asset* find(const lockstep::AssetRef<Asset, Seed>& reference) const {
    // The rules take a null result as "not there"; a caller that reads on must test for it first.
    return assets.Find<Asset>(reference.Id);
  }

  template <class KnickKnack>
  void checkRuns(const KnickKnack& asset) {
    rule(find(asset.Runnable), asset, "Runnable", "is there, or nobody can select it");
  }

  // ---- modes

  void checkBasics(const BasicGameConfig& asset) {
    const GameConfigData& data = asset.Config;
    const BoardConfig& board = data.Board;
    rule(data.Animations.PostMoveDelay >= Tick, asset, "Animations.PostMoveDelay",
         "lasts at least a tick");
    rule(data.Animations.PostTurnDelay >= Tick, asset, "Animations.PostTurnDelay",
         "lasts at least a tick");
    rule(data.Misc.PreFinishGameDelay >= Tick, asset, "Misc.PreFinishGameDelay",
         "lasts at least a tick");
    rule(board.MinRows >= 2 && board.MinRows % 2 == 0, asset, "Board.MinRows",
         "is even and at least 2, or patterns are out of step with the board");
    rule(board.BoardHeight > board.MinRows, asset, "Board.BoardHeight", "is above MinRows");

    // Each condition guards the next: a missing sequence, a count of steps other than one, or a
    // step of another class all leave step null. The rule below then fails with one message for
    // all these cases, and Steps[0] is never read from an empty list.
    const auto* shift = find(board.BubbleShiftRunnable);
    const auto* step = shift && shift->Steps.size() == 1
                           ? dynamic_cast<const BubbleVerticalShiftStep*>(shift->Steps[0].get())
                           : nullptr;
    rule(step && step->IsBoardHeating && step->CurveValues.size() >= 2, asset,
         "Board.BubbleShiftRunnable",
         "is one heating BubbleVerticalShiftStep with at least two curve values");

    const auto* banners = find(data.TurnBanner);
    // The objectives are listed by hand. A new ObjectiveTrackerType has to be added here and in
    // the switch of checkObjective, or its banner goes unchecked.
    for (const auto objective : {ObjectiveTrackerType::Score, ObjectiveTrackerType::Battle,
                                 ObjectiveTrackerType::Multiplier, ObjectiveTrackerType::Laser,
                                 ObjectiveTrackerType::SoloScore})
      rule(banners &&
               std::any_of(banners->Map.begin(), banners->Map.end(),
                           [&](const auto& entry) { return entry.ObjectiveTracker == objective; }),
           asset, "TurnBanner", "every objective has a banner");

    const auto* flights = find(data.BallisticPathLut);
    // The diagonal of a field as wide as the board and four higher than it. For a board of 11 by
    // 16 that is the length of (11, 20), about 22.8.
    const FixedPoint longest =
        FixedVector2{FixedPoint(int{board.BoardWidth}), FixedPoint(board.BoardHeight + 4)}
            .Magnitude();
    // The last value stands at Resolution * (count - 1). With a resolution of 0.5 and a longest
    // distance of 22.8, 46 values reach only 22.5 and fail, while 47 reach 23 and pass. An empty
    // table gives -1 as the last index, so with a positive resolution it fails as well.
    rule(flights && flights->Resolution * static_cast<int>(flights->Values.size() - 1) > longest,
         asset, "BallisticPathLut", "has a value beyond the longest distance");
  }

  void checkMode(const GameConfig& mode) {
    const auto* basics = find(mode.BasicGameConfig);
    rule(basics, mode, "BasicGameConfig", "every mode has one");
    // The turns and the patterns are measured against the board in this asset, so without it
    // nothing more of the mode can be checked.
    if (!basics) return;
    const BoardConfig& board = basics->Config.Board;
    checkTurns(mode, mode.Turns, *basics, "Turns");
    // The additional turn settings have to keep the same rules as the mode's main ones; only the
    // field name in the message differs.
    for (const TurnsConfig& turns : mode.TurnConfigs)
      checkTurns(mode, turns, *basics, "TurnConfigs");
    checkObjective(mode);
    rule(mode.Flags.NormalSubtypeColors >= 1, mode, "Flags.NormalSubtypeColors", "is at least 1");
    for (const auto& pattern : mode.Patterns) checkPattern(mode, pattern, board);
    for (const auto& set : mode.PatternSets)
      for (const auto& pattern : set.Patterns) checkPattern(mode, pattern, board);
    for (const auto& injection : mode.BubbleInjectionConfigs)
      rule(injection.BubbleType != BubbleType::ColorChanger, mode, "BubbleInjectionConfigs",
           "ColorChanger comes from patterns only, which give it its colours");
    // These options are optional: a mode without them breaks no rule.
    if (const auto* options = find(mode.BotBoosterOptions))
      for (const auto& option : options->Options)
        rule(option.BoosterType != BoosterType::Gunner &&
                 option.BoosterType != BoosterType::Engineer,
             *options, "Options", "names no booster that a bot never fires");
  }

  void checkTurns(const GameConfig& mode, const TurnsConfig& turns, const BasicGameConfig& basics,
                  const std::string& field) {
    const BoardConfig& board = basics.Config.Board;
    rule(turns.StartingPlayer >= -1 && turns.StartingPlayer <= 1, mode, field + ".StartingPlayer",
         "is a seat, 0 or 1, or -1 for chance");
    // Reported against the basic configuration, since the missing reference belongs there and not
    // to the mode. Modes that add no rows don't need it.
    rule(turns.NewRowsPerMove < 1 || find(basics.Config.GameModeRunnables.RowDropRunnable), basics,
         "GameModeRunnables.RowDropRunnable", "is there, as a mode has NewRowsPerMove");
    rule(turns.Duration > 0, mode, field + ".Duration",
         "is above 0: without a limit the time counts as over");
    rule(turns.Rounds >= 1, mode, field + ".Rounds", "is at least 1");
    rule(turns.TrayBubbleType == BubbleType::Normal, mode, field + ".TrayBubbleType",
         "is Normal: nothing else in a tray can be shot");
    // With a height of 16 and at least 10 rows, a move may bring up to 6 new ones.
    rule(board.BoardHeight - board.MinRows >= turns.NewRowsPerMove, mode, field + ".NewRowsPerMove",
         "fits between MinRows and BoardHeight");
  }

  void checkObjective(const GameConfig& mode) {
    const auto* config = find(mode.ObjectiveTrackerConfig);
    // A dynamic_cast of a null pointer gives null, so a mode without any tracker configuration
    // fails here just like one with the wrong class. A type that the switch doesn't list counts as
    // not fitting.
    const auto fits = [&] {
      switch (mode.ObjectiveTrackerType) {
        case ObjectiveTrackerType::Score:
          return dynamic_cast<const ScoreObjectiveTrackerConfig*>(config) != nullptr;
        case ObjectiveTrackerType::Battle:
          return dynamic_cast<const BattleObjectiveTrackerConfig*>(config) != nullptr;
        case ObjectiveTrackerType::Multiplier:
          return dynamic_cast<const MultiplierObjectiveTrackerConfig*>(config) != nullptr;
        case ObjectiveTrackerType::Laser:
          return dynamic_cast<const LaserObjectiveTrackerConfig*>(config) != nullptr;
        case ObjectiveTrackerType::SoloScore:
          return dynamic_cast<const SoloScoreObjectiveTrackerConfig*>(config) != nullptr;
      }
      return false;
    };
    rule(fits(), mode, "ObjectiveTrackerConfig", "is of the class that ObjectiveTrackerType needs");
  }

  void checkPattern(const GameConfig& mode, const PatternConfigWrapper& entry,
                    const BoardConfig& board) {
    // The weight belongs to the mode's entry and is checked for each one. The pattern itself can
    // be shared by many entries; insert tells whether it is new, so its cells are gone through
    // only once.
    rule(entry.Weight > 0, mode, "Patterns", "have a positive weight");
    const PatternConfig* pattern = find(entry.AssetRefPatternConfig);
    if (!pattern || !checkedPatterns.insert(pattern).second) return;
    const int width = pattern->Width, rows = pattern->Rows();
    rule(width == board.BoardWidth, *pattern, "Width", "is that of the board");
    rule(rows >= 2 && rows % 2 == 0, *pattern, "Data", "has an even number of rows");
    for (const int group : pattern->Data)
      rule(group >= -1 && group < static_cast<int>(pattern->Groups.size()), *pattern, "Data",
           "names only groups that there are, or -1 for an empty cell");
    // Tells whether a cell is filled. Odd rows have one cell fewer, yet each row takes up the full
    // width in Data: with a width of 11, row 1 uses x from 0 to 9, and row 2 starts at index 22.
    // The bounds of x are tested before Data is read, so neighbours beyond the edge count as
    // empty; y has to be valid already.
    const auto at = [&](int x, int y) {
      return x >= 0 && x < width - y % 2 && pattern->Data[static_cast<size_t>(x + y * width)] >= 0;
    };
    // Row 0 has nothing above it and needs no support. Odd rows are shifted by half a cell, so the
    // upper neighbours depend on the row: cell 3 of row 2 hangs on cells 2 or 3 of row 1, and cell
    // 3 of row 1 on cells 3 or 4 of row 0. As each support has to be supported in turn, all filled
    // cells end up connected to the top row. A neighbour to the side isn't enough.
    for (int y = 1; y < rows; ++y)
      for (int x = 0; x < width - y % 2; ++x)
        if (at(x, y))
          rule(y % 2 == 0 ? at(x - 1, y - 1) || at(x, y - 1) : at(x, y - 1) || at(x + 1, y - 1),
               *pattern, "Data, row " + std::to_string(y) + ", column " + std::to_string(x),
               "hangs on the row above");
    for (const GroupOptions& group : pattern->Groups)
      rule(!group.Types.empty(), *pattern, "Groups",
           "name their types, or they all draw one colour now and then");
  }

  // ---- bubbles

  void checkCatalogue(const BubbleConfigSet& set) {
    using enum BubbleType;
    std::array<int, BubbleTypeCount> count{};
    for (const BubbleConfig& entry : set.BubbleConfigs) {
      const std::string field = base::NameOf(entry.Type);
      // Counted before the configuration is looked up, so an entry without one isn't also reported
      // as missing from the set.
      ++count[static_cast<size_t>(entry.Type)];
      const SpecialBubbleConfig* config = find(entry.Config);
      rule(config, set, field, "has a configuration");
      if (!config) continue;
      const bool isBooster =
          IsOneOf(entry.Type, {ExploderBooster, BubblesChangerBooster, PiercerBooster,
                               BouncingBooster, GunnerBooster, DadorovArarezezBooster, Engineer});
      // Compared for equality, so the rule works both ways: a booster without the flag fails, and
      // so does an ordinary bubble with it.
      rule(config->IsBooster == isBooster, *config, "IsBooster",
           "is on for the bubbles of boosters, and only there");
      // Reads as "if it is one of these two, the flag is off"; other types may have it either way.
      // The rule for CanRotate below is built the same way.
      rule(!config->AddToBoard || !IsOneOf(entry.Type, {ExploderBooster, BubblesChangerBooster}),
           *config, "AddToBoard",
           "is off, or the booster overwrites the bubble at which it is aimed");
      rule(config->CanRotate || !IsOneOf(entry.Type, {RotatingRocketLauncher, RocketProjectile,
                                                      RocketLauncher, RocketLauncherDouble}),
           *config, "CanRotate", "is on, or every rocket flies to the right");
      if (const auto* bee = dynamic_cast<const BubblesChangerBubbleConfig*>(config)) {
        rule(bee->FlightAcceleration >= 1, *bee, "FlightAcceleration", "is at least 1");
        rule(bee->FlightMaxSpeed < 0, *bee, "FlightMaxSpeed",
             "is negative: the bee flies to the left");
      }
      // A painting cluster passes with the flag off; other clusters need it on.
      if (const auto* cluster = dynamic_cast<const ClusterBombConfig*>(config))
        rule(cluster->ExplodeOnHitOrMatch || dynamic_cast<const PainterClusterBombConfig*>(config),
             *cluster, "ExplodeOnHitOrMatch",
             "is on, or its projectiles set it off again and again");
      if (entry.Type == PainterClusterBomb)
        rule(dynamic_cast<const PainterClusterBombConfig*>(config), *config, "class",
             "is PainterClusterBombConfig, from which all painting clusters read");
      if (entry.Type == VizodOJoker)
        rule(dynamic_cast<const JokerConfig*>(config), *config, "class", "is JokerConfig");
    }
    for (int type = 0; type < BubbleTypeCount; ++type) {
      const auto bubble = static_cast<BubbleType>(type);
      // Finds three mistakes at once: a type that was forgotten (0), one that is listed twice (2),
      // and an entry for a kind that nobody builds (1 where 0 is wanted).
      rule(count[static_cast<size_t>(type)] == (IsNeverBuilt(bubble) ? 0 : 1), set,
           base::NameOf(bubble), "has exactly one entry, or none when it is never built");
    }
  }

  // ---- step sequences

  void checkSequence(const RunnableDefinition& sequence) {
    rule(!sequence.Steps.empty(), sequence, "Steps", "has at least one");
    // The tests stand side by side and not in an else chain, because one step can match several of
    // the classes, a timed base class and its own.
    for (const auto& step : sequence.Steps) {
      const std::string field = FieldOf(*step);
      if (const auto* timed = dynamic_cast<const BaseTimedStep*>(step.get()))
        checkAnimation(sequence, field + ".SyncedAnimation", timed->SyncedAnimationAssetProvider,
                       timed->SyncedAnimationName);
      if (const auto* animation = dynamic_cast<const PlayAnimationStep*>(step.get()))
        checkAnimation(sequence, field + ".Animation", animation->Asset, animation->AnimationName);
      if (const auto* timed = dynamic_cast<const BaseConfiguredDurationTimedStep*>(step.get()))
        rule(timed->Duration >= 0, sequence, field + ".Duration", "isn't negative");
      if (const auto* punching = dynamic_cast<const SmashPunchingStep*>(step.get()))
        rule(punching->TimeoutDuration >= 0, sequence, field + ".TimeoutDuration",
             "isn't negative");
      if (const auto* animation = dynamic_cast<const PlayBoosterAnimation*>(step.get()))
        rule(Holds<QString64>(animation->TriggerName), sequence, field + ".TriggerName",
             "has at most 31 characters");
      if (dynamic_cast<const WaitForKnickKnackActivationStep*>(step.get()) ||
          dynamic_cast<const LaserStep*>(step.get()))
        rule(!step->IsBoardHeating, sequence, field,
             "doesn't heat: the turn's clock would stand still");
      if (const auto* clear = dynamic_cast<const ClearBoardStep*>(step.get())) {
        // A sequence doesn't know on which board it will run, so it has to suit every basic
        // configuration. With 10 rows the least duration is 10 * 1093 raw units, about 0.167 s.
        forEach<BasicGameConfig>([&](const auto& basics) {
          rule(clear->Duration >= Tick * basics.Config.Board.MinRows, sequence, field,
               "lasts a tick for each row");
        });
        rule(RunsFrom0To1(clear->AnimationCurve), sequence, field, "its curve runs from 0 to 1");
      }
      if (const auto* detonator = dynamic_cast<const DetonatorActivationStep*>(step.get()))
        rule(detonator->DelayBetweenProjectiles >= Tick, sequence, field,
             "waits at least a tick between two shots");
      // The pace is checked per projectile, as their number isn't known here; the projectiles' own
      // sequence must heat too.
      if (const auto* barrage = dynamic_cast<const DadorovArarezezBarrageStep*>(step.get())) {
        rule(barrage->MinDurationPerProjectile >= Tick, sequence, field,
             "takes at least a tick for each projectile");
        rule(RunsFrom0To1(barrage->PaceCurve), sequence, field, "its curve runs from 0 to 1");
        checkHeats(barrage->ProjectileRunnable);
      }
      if (const auto* game = dynamic_cast<const DadorovArarezezMiniGameStep*>(step.get())) {
        // The number of marks comes from the ultimate and not from the step, so the duration is
        // held against each ultimate there is. For 12 marks it has to be at least about 0.2 s.
        forEach<DadorovArarezezUltimateConfig>([&](const auto& ultimate) {
          rule(game->Duration >= Tick * int{ultimate.DesiredTargetCount}, sequence, field,
               "lasts a tick for each mark");
        });
        rule(RunsFrom0To1(game->TargetRateCurve), sequence, field, "its curve runs from 0 to 1");
        checkHeats(game->TargetRunnable);
      }
      if (const auto* bananas = dynamic_cast<const SmashProjectileStep*>(step.get()))
        checkHeats(bananas->SmashProjectileRunnable);
    }
  }

  // field is the common beginning of two names: AssetProvider and Name are appended to it for the
  // messages.
  void checkAnimation(const RunnableDefinition& sequence, const std::string& field,
                      const std::string& provider, const std::string& name) {
    rule(Holds<QString66>(provider), sequence, field + "AssetProvider",
         "has at most 32 characters");
    rule(Holds<QString64>(name), sequence, field + "Name", "has at most 31 characters");
  }

  // A reference that leads nowhere is accepted, since some sequences are optional. Only the steps
  // of this one sequence are looked at; sequences that its steps start in turn are checked where
  // checkSequence meets those steps.
  void checkHeats(AssetRefRunnableDefinition reference) {
    const auto* sequence = find(reference);
    if (!sequence) return;
    for (const auto& step : sequence->Steps)
      rule(step->IsBoardHeating, *sequence, FieldOf(*step),
           "heats, or the board is resolved in the middle of it");
  }

  void checkUltimate(const BoosterUltimateConfig& ultimate) {
    if (const auto* engineer = dynamic_cast<const EngineerUltimateConfig*>(&ultimate))
      checkHeats(engineer->ProjectileRunnable);
    const auto* sequence = find(ultimate.UltimateRunnable);
    // An ultimate without a sequence has nothing to finish, so the rules below don't apply to it.
    if (!sequence) return;
    checkHeats(ultimate.UltimateRunnable);
    // The test for empty comes first because back() must not be called on an empty list. Only the
    // last step counts: a finalizing step further up doesn't satisfy the rule.
    rule(!sequence->Steps.empty() &&
             dynamic_cast<const FinalizeBoosterRunnableStep*>(sequence->Steps.back().get()),
         *sequence, "Steps", "end with FinalizeBoosterRunnableStep, or the turn never goes on");
  }

  // ---- bots

  void checkBots() {
    forEach<AiBotConfig>([&](const AiBotConfig& bot) {
      rule(bot.BoosterMinMoveOptions >= 1, bot, "BoosterMinMoveOptions",
           "is at least 1, or a bot can lose every option for a full booster");
      // Pointers let one rule serve all the ranges without copying them. A range of 0 to 0 fails,
      // as does 0.3 to 0.2, while 0 to 0.2 passes. The message says "durations" for all of them,
      // so it doesn't tell which range is wrong.
      for (const AiBotDurationRange* range :
           {&bot.WaitBeforeSelectDurationRange, &bot.SelectDurationRange,
            &bot.WaitBeforeAimDurationRange, &bot.AimDirectDurationRange,
            &bot.AimBallisticDurationRange, &bot.WaitBeforeShootDurationRange,
            &bot.WaitBeforeKnickKnackActivation, &bot.WaitBetweenIndecisionMoves})
        rule(range->Min >= 0 && range->Max >= range->Min && range->Max > 0, bot, "durations",
             "are all there, and none goes below 0 s");
      const FixedCurve& knickKnacks = bot.KnickKnackWeightRange.Curve;
      // Only the two ends are compared: a flat curve passes, and what happens in between isn't
      // looked at.
      rule(knickKnacks.Evaluate(0) >= knickKnacks.Evaluate(1), bot, "KnickKnackWeightRange.Curve",
           "falls: the last round is read at 0");
    });
    forEach<GizmoAIConfig>([&](const GizmoAIConfig& config) {
      rule(std::find(config.BlockingTypes.begin(), config.BlockingTypes.end(),
                     BubbleType::Normal) == config.BlockingTypes.end(),
           config, "BlockingTypes", "doesn't name Normal: walls count as that");
    });
    forEach<SmashAIConfig>([&](const SmashAIConfig& config) {
      rule(config.HorizontalOrVertical == 1, config, "HorizontalOrVertical",
           "is 1, or the booster is drawn to the left half");
    });
    forEach<DadorovArarezezAIConfig>([&](const DadorovArarezezAIConfig& config) {
      // The tap comes at this share of the mark's shrinking time, at most: 0.8 means that a fifth
      // of the time is still left.
      rule(config.TapTimingMax < 1, config, "TapTimingMax",
           "is below 1, or the mark is gone before the tap");
    });
  }

  // Not owned: the directory has to outlive the checker.
  const AssetDirectory& assets;
  std::vector<std::string> broken;
  // Known by address, so two assets with equal content are still checked separately.
  std::set<const PatternConfig*> checkedPatterns;
};

}  // namespace

// An empty result means that none of the rules was found broken. Each call uses a new Checker, so
// nothing carries over from an earlier one.
std::vector<std::string> FindBrokenRules(const AssetDirectory& assets) {
  return Checker(assets).Run();
}

}  // namespace simulation
