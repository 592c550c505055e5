// What the bot could do with its shot. Builders list the moves that they see, each with a weight;
// the decision chooses, and the chosen ones write their steps into the plan.
#pragma once

#include <memory>
#include <vector>

#include "simulation/rules/shot_path.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/frame.h"

namespace simulation {

// What all builders and moves of one decision share.
struct AiContext {
  const AiBotConfig& Config;
  FixedPoint TurnTime01;  // how much of the turn has passed
  std::vector<bool> AvailableKnickKnacks;
  std::vector<uint8_t> AvailableBubblesSubtypes;  // the tray's colours

  // Ranges shrink as the turn runs on. One draw.
  FixedPoint Draw(Frame& f, const AiBotDurationRange& range) const {
    return range.GetTurnAffectedRandom(f.RNG(), TurnTime01);
  }
};

using BotSteps = FrameList<BotMoveStep>;

class IMove {
 public:
  explicit IMove(int weight) : Weight(weight) {}
  virtual ~IMove() = default;
  // At least one step is a trim location: up to there it also serves as a hesitation.
  virtual void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const = 0;

  int32_t Weight;
};
using Moves = std::vector<std::unique_ptr<IMove>>;

class LaunchBubbleMove : public IMove {
 public:
  // Without a path for shots that nobody has looked at.
  LaunchBubbleMove(std::optional<BubbleLauncher::Path> shotPath, FixedPoint angle, uint8_t subtype,
                   int weight)
      : IMove(weight), Angle(angle), path(std::move(shotPath)), bubbleSubtype(subtype) {}
  void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const override;

  const FixedPoint Angle;  // radians, 0 to the right

 private:
  static constexpr FixedPoint ShortestShotPathLength = 3.5_fp;
  static constexpr FixedPoint LongestShotPathLength = 14;
  struct AimAngles {
    FixedPoint Start, Aim;
  };
  // It errs more on long shots, and comes from one side.
  AimAngles GetProcessedAimAngles(Frame& f, const AiContext& context) const;

  std::optional<BubbleLauncher::Path> path;
  uint8_t bubbleSubtype;
};

class LaunchDirectBoosterMove : public IMove {
 public:
  LaunchDirectBoosterMove(FixedPoint start, FixedPoint desired, int weight)
      : IMove(weight), startAngle(start), desiredAngle(desired) {}
  void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const override;

 private:
  FixedPoint startAngle, desiredAngle;
};

class LaunchBallisticBoosterMove : public IMove {
 public:
  LaunchBallisticBoosterMove(int target, int weight)
      : IMove(weight), boardIndex(static_cast<int16_t>(target)) {}
  void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const override;

 private:
  int16_t boardIndex;
};

class LaunchKnickKnackMove : public IMove {
 public:
  LaunchKnickKnackMove(int slot, int weight)
      : IMove(weight), knickKnackIndex(static_cast<int16_t>(slot)) {}
  void AppendSteps(Frame& f, BotSteps steps, const AiContext& context) const override;

 private:
  int16_t knickKnackIndex;
};

struct MoveConstructionHelper {
  // What the launcher will hold after the steps that are planned already.
  static BubbleSlingState GetStepAffectedSlingState(const Frame& f, BotSteps steps);
  static bool IsBoosterSelected(const Frame& f, BotSteps steps);
  // Waits, and selects the booster unless the plan has done so. True when it had to.
  static bool SelectBooster(Frame& f, BotSteps steps, const AiContext& context);
  // A person's aim comes from one side: the angle at which it starts. Two draws.
  static FixedPoint DrawStartAngle(Frame& f, const AiContext& context, FixedPoint aimAngle);
};

}  // namespace simulation
