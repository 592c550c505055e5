/*
 * Turns a shoot command into a launched bubble, keeps the launcher aimed, and passes physics
 * contacts on to the bubble's behaviour. HandleShootBubbleCommand consumes the bubble, launches it
 * in the way its config asks for through OnLaunched of its type, then tells the launch listeners
 * and sets the board to be resolved. The aim flows from GameInputState through
 * LauncherSystem::Update into the Launcher, and the shot at the end of a turn goes through the
 * same command. A loaded knick-knack, kept in the same PlayerSelectionState as the sling, blocks
 * both aiming and shooting.
 */
#include "simulation/rules/launcher.h"

#include "simulation/behaviours/registry.h"
#include "simulation/rules/actions.h"
#include "simulation/rules/board.h"
#include "simulation/rules/bubble_helper.h"
#include "simulation/rules/debug_log.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/players.h"

namespace simulation {

using behaviours::BubbleBehaviorManager;
using lockstep::FixedMath;

namespace {

const BubbleSlingState& SlingOf(const Frame& f) {
  return f.Global().PlayerSelectionState.SlingState;
}

// Reads the sling as it is now, so it must be called before UnloadBubble.
BubbleBuilder LoadedBubble(const Frame& f) {
  return BubbleBuilder::New()
      .SetType(SlingOf(f).SelectedBubbleType)
      .SetSubType(SlingOf(f).SelectedBubbleSubType);
}

}  // namespace

// ---- launching

void BubbleLauncher::HandleShootBubbleCommand(Frame& f, InputCommandData data) {
  Globals& g = f.Global();
  const BubbleSlingState sling = g.PlayerSelectionState.SlingState;
  if (g.PlayerSelectionState.LoadedKnickKnackIndex != -1 || !sling.IsLoaded) return;
  if (!ConsumeBubble(f, sling.SelectedBubbleType, sling.SelectedBubbleSubType)) return;

  const BubbleConfig* config = f.GameDataCache().ConfigOf(sling.SelectedBubbleType);
  if (!config)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      "the catalogue has no bubble " + base::NameOf(sling.SelectedBubbleType));
  const bool isBooster = BubbleHelper::IsBoosterBubble(f, config->Type);
  if (isBooster) f.Signals().OnBoosterLaunched();
  // The config decides which field of the command is read: an angle, a target or a byte. Whoever
  // sends the command must have filled the matching one.
  switch (config->LaunchType) {
    case LaunchType::None:
      break;
    case LaunchType::Animation:
      LaunchWithAnimation(f, data.FPData().Value);
      InputHelper::UnloadBubble(f, BubbleClearReason::Launch);
      break;
    case LaunchType::Physics:
      LaunchWithPhysics(f, data.FPData().Value);
      InputHelper::UnloadBubble(f, BubbleClearReason::Launch);
      break;
    case LaunchType::Ballistic:
      LaunchWithBallistic(f, data.FPVector2Data().Value);
      InputHelper::UnloadBubble(f, BubbleClearReason::Launch);
      break;
    case LaunchType::Runnable:  // the booster's sequence empties the sling when it ends
      LaunchBoosterWithRunnable(f, data.ByteData().Value);
      break;
  }
  // Taken from the config, as the sling may have been unloaded by now.
  DispatchBubbleLaunch(f, config->Type);
  ActionSystem::SetNextAction(f, GameAction::ResolveBoard, 1);
  f.Events().LauncherFired();
  g.IsBoosterActiveOnBoard = isBooster;
}

void BubbleLauncher::LaunchAimedBubble(Frame& f) {
  if (!f.Launcher()->IsAiming) {
    base::Log::Write(base::LogKind::Error,
                     "Couldn't launch aimed bubble because player isnt aiming");
    return;
  }
  // What is aimed at now, by a person or a bot alike.
  AimData aim = f.Singleton<GameInputState>().AimData;
  // An aim at a target isn't fired: only an angle is passed on.
  if (aim.Field() != AimData::AIMANGLEINPUTDATA) return;
  InputCommandData data;
  // The same limit as in LauncherSystem::Update, so the shot leaves the way the launcher points.
  data.FPData().Value = LimitAngle(aim.AimAngleInputData().Angle);
  HandleShootBubbleCommand(f, data);
}

bool BubbleLauncher::ConsumeBubble(Frame& f, BubbleType type, uint8_t subType) {
  BubblesPlayer& player = f.ActivePlayer();
  // Other types take nothing from the player's stock here and only need a full charge. A normal
  // bubble is removed at once, so call this only when a launch is to follow.
  if (type != BubbleType::Normal) return player.IsBoosterFullyCharged(f);
  if (player.HasBubble(f, BubbleType::Normal, subType)) {
    PlayerHelper::RemoveBubble(f, f.Global().Player.Seat(), BubbleType::Normal, subType);
    return true;
  }
  DebugLog::Line([&] {
    return "Bubble consumption failed because player " + std::to_string(f.Global().Player.Seat()) +
           " doesn't have Bubble " + base::NameOf(type) + "/" + std::to_string(subType);
  });
  return false;
}

void BubbleLauncher::LaunchWithAnimation(Frame& f, FixedPoint angle) {
  Path path;
  uint16_t destination = 0;
  const FixedVector2 from = f.LauncherPos();
  if (!BuildLaunchAnimation(f, from, angle, path, destination)) return;
  // In the last row of the grid there is no free cell below one that is taken: that bubble falls.
  if (Bubble* old = f.Board().Get(f, destination)) f.Board().DetachBubble(f, old, false);
  // The bubble is given its cell before it flies, so an occupant must already be detached.
  const auto created = LoadedBubble(f).SetStartingBoardIndex(destination).Build(f);
  LaunchWithAnimation(f, *created.Bubble, created.Entity, from, angle, path, destination);
}

void BubbleLauncher::LaunchWithAnimation(Frame& f, Bubble& bubble, EntityHandle, FixedVector2 from,
                                         FixedPoint angle, const Path& path, uint16_t destination) {
  std::vector<FixedVector2> points = path.Points;
  // The last point gives way to the target, so that the duration covers the way to it. There must
  // be at least one point.
  points.back() = path.Target;
  const int delayTicks =
      LaunchAnimationDuration(f, points, f.BasicGameConfig().Bubble.BubbleShotSpeed);
  BubbleBehaviorManager::Get(bubble.Type)
      .OnLaunched(f, bubble, angle, LaunchType::Animation, delayTicks, from,
                  f.Board().GetWorldCoord(f, destination), 1);
}

void BubbleLauncher::LaunchWithPhysics(Frame& f, FixedPoint angle) {
  const FixedVector2 from = f.LauncherPos();
  LaunchWithPhysics(f, *LoadedBubble(f).SetStartingWorldPosition(from).Build(f).Bubble, from,
                    angle);
}

void BubbleLauncher::LaunchWithPhysics(Frame& f, Bubble& bubble, FixedVector2 from,
                                       FixedPoint angle) {
  // No target and no duration are given: the flight is left to physics, and its contacts come back
  // through BubblePhysicsSystem.
  BubbleBehaviorManager::Get(bubble.Type)
      .OnLaunched(f, bubble, angle, LaunchType::Physics, 0, from, {}, 1);
}

void BubbleLauncher::LaunchWithBallistic(Frame& f, FixedVector2 target) {
  const SpecialBubbleConfig* special =
      f.GameDataCache().SpecialConfigOf(SlingOf(f).SelectedBubbleType);
  if (!special) {
    base::Log::Write(base::LogKind::Error, "Cannot launch ballistic without SpecialBubbleConfig");
    return;
  }
  const FixedPoint speed =
      special->LaunchSpeed * f.BasicGameConfig().Animations.SplineAnimationSpeedMultiplier;
  // Going through a board index makes the bubble fly to a cell's own position, not to the raw
  // point aimed at.
  const int index = f.Board().GetIndex(f, target, true);
  const auto created =
      LoadedBubble(f).SetStartingBoardIndex(index).SetAddToBoard(special->AddToBoard).Build(f);
  int ticksDuration = 0;
  LaunchWithBallistics(f, *created.Bubble, f.LauncherPos(), f.Board().GetWorldCoord(f, index),
                       speed, ticksDuration);
}

void BubbleLauncher::LaunchWithBallistics(Frame& f, Bubble& bubble, FixedVector2 from,
                                          FixedVector2 to, FixedPoint speed, int& ticksDuration) {
  const BubbleConfig* config = f.BasicGameConfig().FindConfig(f, bubble);
  const BallisticPathLut* table = config ? f.FindAsset(config->BallisticPathLut) : nullptr;
  const FixedPoint length = AnimationHelper::BallisticPathLookup(f, from, to, table);
  // Distance over speed gives seconds, and times the updates per second gives ticks: 12 at speed 8
  // and 60 updates make 90. The speed must not be 0.
  ticksDuration = (length / speed * f.UpdateFPS()).ToInt();
  BubbleBehaviorManager::Get(bubble.Type)
      .OnLaunched(f, bubble, 0, LaunchType::Ballistic, ticksDuration, from, to, speed);
}

void BubbleLauncher::LaunchBoosterWithRunnable(Frame& f, uint8_t byteValue) {
  const auto created = LoadedBubble(f).SetStartingWorldPosition(f.LauncherPos()).Build(f);
  // Attached before OnLaunched, so that the behaviour can find the byte.
  f.Add(created.Entity, InputDataByteInfo{byteValue});
  LaunchWithRunnable(f, *created.Bubble);
}

void BubbleLauncher::LaunchWithRunnable(Frame& f, Bubble& bubble) {
  BubbleBehaviorManager::Get(bubble.Type)
      .OnLaunched(f, bubble, 0, LaunchType::Runnable, 0, {}, {}, 0);
}

void BubbleLauncher::DispatchBubbleLaunch(Frame& f, BubbleType type) {
  f.ForEach<BubbleLaunchListener>([&](EntityHandle, BubbleLaunchListener& listener) {
    // A listener holds one launch: a second one before it is polled overwrites the type. LaserStep
    // clears Fired once it has seen it.
    listener.BubbleType = type;
    listener.Fired = true;
  });
}

// ---- aiming

void LauncherSystem::OnInit(Frame& f) {
  if (Launcher* launcher = f.Launcher()) {
    launcher->AllowTapAim = true;
    launcher->SnapToBoardIndex = true;
  }
}

void LauncherSystem::Update(Frame& f, EntityHandle, Pose3D& pose, Launcher& launcher) {
  // Clearing IsAiming also rules out the shot at the end of the turn. The rotation stays as it
  // was.
  if (!f.HasActivePlayer() || f.Global().PlayerSelectionState.LoadedKnickKnackIndex != -1) {
    launcher.IsAiming = false;
    return;
  }
  AimData& aim = f.Singleton<GameInputState>().AimData;
  switch (aim.Field()) {
    case AimData::AIMTARGETINPUTDATA:
      // No flag is read for a target: its presence counts as aiming.
      launcher.IsAiming = true;
      launcher.BallisticTarget = aim.AimTargetInputData().Target;
      f.Events().OnBallisticTargetUpdated(launcher.BallisticTarget);
      break;
    case AimData::AIMANGLEINPUTDATA:
      launcher.IsAiming = aim.AimAngleInputData().IsAiming;
      // The angle comes in radians, and the launcher turns even while IsAiming is false.
      pose.Rotation = lockstep::FixedQuaternion::FromDegrees(
          BubbleLauncher::LimitAngle(aim.AimAngleInputData().Angle) * FixedMath::RadiansToDegrees);
      break;
    default:
      launcher.IsAiming = false;
  }
}

void LauncherSystem::OnTurnTimerPreComplete(Frame& f) {
  if (ShouldDoBuzzerShot(f)) BubbleLauncher::LaunchAimedBubble(f);
}

bool LauncherSystem::ShouldDoBuzzerShot(const Frame& f) {
  // Boosters are held back: the timer doesn't fire them for the player.
  return f.Launcher()->IsAiming && SlingOf(f).IsLoaded &&
         !BubbleHelper::IsBoosterBubble(f, SlingOf(f).SelectedBubbleType);
}

// ---- contacts

namespace {

// After the end only what falls goes on.
template <class Hook>
void ToBehaviour(Frame& f, EntityHandle entity, Hook&& hook) {
  // An entity without a Bubble is passed over. The DynamicBubble is only looked up, so the
  // behaviour may get null for it.
  Bubble* bubble = f.TryGet<Bubble>(entity);
  if (!bubble || (f.Global().GameState == GameState::Ended && !f.Has<DetachedBubble>(entity)))
    return;
  hook(BubbleBehaviorManager::Get(bubble->Type), f.TryGet<DynamicBubble>(entity), *bubble);
}

}  // namespace

void BubblePhysicsSystem::OnCollisionEnter2D(Frame& f, const CollisionContact2D& info) {
  ToBehaviour(f, info.Entity, [&](const auto& behaviour, DynamicBubble* dynamic, Bubble& bubble) {
    behaviour.OnCollisionEnter2D(f, info, dynamic, bubble);
  });
}
void BubblePhysicsSystem::OnCollision2D(Frame& f, const CollisionContact2D& info) {
  ToBehaviour(f, info.Entity, [&](const auto& behaviour, DynamicBubble* dynamic, Bubble&) {
    behaviour.OnCollision2D(f, info, dynamic);
  });
}
void BubblePhysicsSystem::OnCollisionExit2D(Frame& f, const ContactExit2D& info) {
  ToBehaviour(f, info.Entity, [&](const auto& behaviour, DynamicBubble* dynamic, Bubble&) {
    behaviour.OnCollisionExit2D(f, info, dynamic);
  });
}
void BubblePhysicsSystem::OnTriggerEnter2D(Frame& f, const TriggerContact2D& info) {
  ToBehaviour(f, info.Entity, [&](const auto& behaviour, DynamicBubble* dynamic, Bubble&) {
    behaviour.OnTriggerEnter2D(f, info, dynamic);
  });
}

FixedVector2 PhysicsHelper::ReflectVectorOnAxisAlignedPlane(const Frame&, FixedVector2 vector,
                                                            FixedVector2 normal) {
  // Rounds the normal to the nearest quarter turn, so a slanted one still counts as a wall or a
  // floor: (0.9, 0.2) is about 12.5 degrees, or 0.14 of a quarter, and becomes 0.
  const FixedPoint quarter =
      FixedMath::Round(FixedMath::Atan2(normal.Y, normal.X) / FixedMath::HalfPi);
  const FixedPoint snapped = quarter * FixedMath::HalfPi;
  const FixedPoint speed = vector.Magnitude();
  const FixedPoint angle = FixedMath::Atan2(vector.Y, vector.X);
  // A fixed-point cosine at a quarter turn needn't be exactly 0, so anything below about 0.001
  // counts.
  const bool isFloorOrCeiling = FixedMath::Abs(FixedMath::Cos(snapped)).Raw < 65;
  // Mirrors the angle: on a wall 30 degrees becomes 180 - 30 = 150, on a floor or ceiling 360 - 30
  // = 330, which is -30. The sign of the normal plays no part, so a vector already leaving the
  // plane is turned back too.
  const FixedPoint reflected =
      FixedMath::Pi - angle + (isFloorOrCeiling ? FixedMath::Pi : FixedPoint());
  return FixedVector2::FromAngle(reflected) * speed;
}

}  // namespace simulation
