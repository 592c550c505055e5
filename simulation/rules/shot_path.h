// Where a shot goes: off the side walls, up to the cell where it ends. The simulation, the bot and
// the client's aim line take the very same path.
//
// BubbleLauncher is declared here whole: shot_path.cpp finds its paths, launcher.cpp launches.
#pragma once

#include <vector>

#include "simulation/schema/frame.h"

namespace simulation {

struct BubbleLauncher {
  struct Path {
    std::vector<FixedVector2> Points;  // from the launch point, over every bounce
    FixedVector2 Target;               // the centre of the cell where it ends

    FixedPoint GetLength() const;
  };

  static constexpr FixedPoint MinAngle = 0.5_fp;  // above the horizon, on either side
  static constexpr FixedPoint CastMagnitude = 25;

  // To where one may shoot: 0.5 to pi - 0.5.
  static FixedPoint LimitAngle(FixedPoint angle);
  static Path CalculatePath(const Frame& f, FixedVector2 origin, FixedPoint angle,
                            FixedPoint radius, bool snapEnd, int layerMask, bool pushOffWalls);
  // Goes on from the last of `points`, adds one for each hit, and answers where the shot's centre
  // ends.
  static FixedVector2 CastShapePath(const Frame& f, FixedPoint angle, FixedPoint radius,
                                    int layerMask, int bounces, std::vector<FixedVector2>& points,
                                    const GameConfigData& gameConfig, FixedVector2 target,
                                    bool pushOffWalls);
  static bool IsLegalMove(const Frame& f, const Path& path);
  // The path that a real shot takes, and its cell.
  static bool BuildLaunchAnimation(const Frame& f, FixedVector2 from, FixedPoint angle, Path& path,
                                   uint16_t& targetBoardIndex);
  static int LaunchAnimationDuration(const Frame& f, const std::vector<FixedVector2>& points,
                                     FixedPoint speed);

  // ---- launching (launcher.cpp)

  // Fires what is loaded; the payload's kind follows from how its type is launched.
  static void HandleShootBubbleCommand(Frame& f, InputCommandData data);
  static void LaunchAimedBubble(Frame& f);  // at the angle at which the player aims now
  static bool ConsumeBubble(Frame& f, BubbleType type, uint8_t subType);
  static void LaunchWithAnimation(Frame& f, FixedPoint angle);
  static void LaunchWithAnimation(Frame& f, Bubble& bubble, EntityHandle entity, FixedVector2 from,
                                  FixedPoint angle, const Path& path, uint16_t destination);
  static void LaunchWithPhysics(Frame& f, FixedPoint angle);
  static void LaunchWithPhysics(Frame& f, Bubble& bubble, FixedVector2 from, FixedPoint angle);
  static void LaunchWithBallistic(Frame& f, FixedVector2 target);
  static void LaunchWithBallistics(Frame& f, Bubble& bubble, FixedVector2 from, FixedVector2 to,
                                   FixedPoint speed, int& ticksDuration);
  static void LaunchBoosterWithRunnable(Frame& f, uint8_t byteValue);
  static void LaunchWithRunnable(Frame& f, Bubble& bubble);
  static void DispatchBubbleLaunch(Frame& f,
                                   BubbleType type);  // tells the steps that wait for a launch
};

}  // namespace simulation
