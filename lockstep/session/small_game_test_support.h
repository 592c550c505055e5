// A small game for the tests of the framework: balls fly about in a box and leave trails. Players
// steer, push the balls of others, and throw some of their own, which are bodies of the physics and
// burst when their fuse has burnt down.
#pragma once

#include "lockstep/data/sim_map.h"
#include "lockstep/data/sim_settings.h"
#include "lockstep/game.h"
#include "lockstep/physics/components.h"
#include "lockstep/physics/physics_callbacks.h"
#include "lockstep/session/match_runner.h"
#include "lockstep/systems/framework_systems.h"
#include "lockstep/systems/player_data_signal.h"

namespace lockstep::small_game {

// ---- state

struct Ball {
  uint8_t Color = 0;
  PlayerHandle Owner;
  FixedVector2 Position, Velocity;
};
LOCKSTEP_FIELDS(Ball, 101, Color, Owner, Position, Velocity)

struct Fuse {
  // Ticks left, counted down before the test: 1 bursts at the next update of FuseSystem. AddBall
  // takes 0 to mean no fuse at all and adds no component.
  uint16_t Ticks = 0;
};
LOCKSTEP_FIELDS(Fuse, 103, Ticks)

struct Trail {
  // The list is held apart from the component: AddBall allocates it, and FuseSystem frees it
  // before it destroys the entity.
  FrameListHandle<FixedVector2> PointsPtr;
};
LOCKSTEP_FIELDS(Trail, 107, PointsPtr)

struct Count {  // a singleton
  // Kept by the OnAdded and OnRemoved of FuseSystem alone, so whoever adds a fuse must not count
  // it as well.
  int32_t Burning = 0;
  int32_t Bounces = 0;
};
LOCKSTEP_FIELDS(Count, 109, Burning, Bounces)

// What a player does in a tick.
struct Input {
  int8_t Steer = 0;
  uint8_t Throw = 0;  // 0 for none; another number is another throw
};
LOCKSTEP_FIELDS(Input, 113, Steer, Throw)

struct PlayerState {
  uint8_t LastThrow = 0;
  uint8_t Color = 0;
  int32_t Throws = 0;
  int32_t Pushes = 0;
  int32_t Records = 0;
};
LOCKSTEP_FIELDS(PlayerState, 127, LastThrow, Color, Throws, Pushes, Records)

struct Globals {
  InlineArray<Input, MaxPlayers> Inputs;
  InlineArray<PlayerState, MaxPlayers> Players;
};
LOCKSTEP_FIELDS(Globals, 131, Inputs, Players)

class Frame : public FrameCore {
 public:
  using FrameCore::FrameCore;
  // The unchecked cast holds because SmallGame registers this very struct as its state type.
  Globals& Global() const { return *static_cast<Globals*>(GameState()); }
};

// ---- what goes in and out

struct PushCommand : SimulationCommand {
  explicit PushCommand(int32_t amount = 0) : Amount(amount) {}
  int32_t Amount;
};
FIELDS(PushCommand, Amount)
struct CheatCommand : SimulationCommand {};  // refused in a networked match
FIELDS(CheatCommand)
struct ThrowCommand : SimulationCommand {};  // an exception, that is
FIELDS(ThrowCommand)

struct Player : RuntimePlayerBase {
  std::string Name;
  uint8_t Color = 0;  // below 8
};
FIELDS(Player, Name, Color)

struct Config : RuntimeConfigBase {
  // The ids under which SmallGame::Assets files its map and its settings; both places must change
  // together.
  Config() { Map = {1}, SimulationConfig = {2}; }
  int32_t Balls = 20;
  bool ForgetsItsFrame = false;  // a system keeps something that belongs into the frame
};
FIELDS(Config, Seed, Map, SimulationConfig, Balls, ForgetsItsFrame)

struct EventBounce : EventOf<0> {
  FixedVector2 Position;
};
FIELDS(EventBounce, Position)
struct EventBurst : EventOf<1> {
  int32_t Color = 0;
};
FIELDS(EventBurst, Color)
struct EventThrown : EventOf<2> {
  PlayerHandle Player;
  int32_t Throws = 0;
};
FIELDS(EventThrown, Player, Throws)
struct EventMinute : EventOf<3, true> {};
FIELDS(EventMinute)

// ---- rules

inline EntityHandle AddBall(Frame& f, uint8_t color, PlayerHandle owner, uint16_t fuse) {
  const EntityHandle entity = f.Create();
  const auto draw = [&](FixedPoint most) { return f.Random().NextFixed(-most, most); };
  // Braces evaluate from left to right, so X is drawn before Y on every device. As arguments of a
  // plain function call the order would be up to the compiler, and the frames could drift apart.
  const FixedVector2 position{draw(8), draw(8)};
  f.Add(entity, Ball{color, owner, position, {draw(6), draw(6)}});
  if (fuse) f.Add(entity, Fuse{fuse});
  f.Add<Trail>(entity);
  f.AllocateList(f.Get<Trail>(entity).PointsPtr, 4);
  return entity;
}

inline void ThrowBall(Frame& f, uint8_t color, PlayerHandle owner) {
  const EntityHandle entity =
      AddBall(f, color, owner, static_cast<uint16_t>(f.Random().NextInt(30, 200)));
  const Ball& ball = f.Get<Ball>(entity);
  // From here on the physics works with its own copies. MoveSystem passes over an entity with a
  // body, so Ball::Position stays where the throw began, and later changes of Ball::Velocity don't
  // reach the body.
  f.Add(entity, Pose2D{ball.Position, 0});
  PhysicalBody2D body;
  body.Velocity = ball.Velocity;
  f.Add(entity, body);
  BodyCollider2D collider;
  collider.Restitution = 0.9_fp;
  collider.HasCallbacks = true;
  f.Add(entity, collider);
}

class StartSystem : public SignalSystem<Frame>, public PlayerDataSet<Frame> {
  void OnInit(Frame& f) override {
    f.Singleton<Count>();
    const int32_t balls = static_cast<const Config&>(*f.Context().Config).Balls;
    // Colours go round from 0 to 7: with 20 balls, 0 to 3 come up three times and 4 to 7 twice.
    // The fuse of 0 means that these balls never burst.
    for (int32_t i = 0; i < balls; ++i) AddBall(f, static_cast<uint8_t>(i % 8), {}, 0);
  }
  void OnPlayerDataSet(Frame& f, PlayerHandle player) override {
    // Looked up by the frame's own number, because the predicted and the verified frame can stand
    // at different ticks. The colour is then copied into the frame, where PlayerSystem reads it
    // without the record.
    const auto* record =
        static_cast<const Player*>(f.Context().Players.Find(player.Seat(), f.Number()));
    PlayerState& state = f.Global().Players[player.Seat()];
    state.Color = record->Color;
    ++state.Records;
  }
};

class PlayerSystem : public UpdateSystem<Frame> {
  void Update(Frame& f) override {
    for (int seat = 0; seat < f.PlayerCount(); ++seat) {
      const Input input = f.Global().Inputs[seat];
      PlayerState& state = f.Global().Players[seat];
      const PlayerHandle player = PlayerHandle::OfSeat(seat);
      // Only a change of number throws, so an input repeated for a late one doesn't throw again:
      // 7, 7, 7, 9 makes two throws.
      if (input.Throw && input.Throw != state.LastThrow) {
        ThrowBall(f, state.Color, player);
        f.RaiseEvent(EventThrown{{}, player, ++state.Throws});
      }
      // Stored for 0 as well, which makes the same number count again after a pause: 7, 0, 7 makes
      // two throws.
      state.LastThrow = input.Throw;

      // If this is null, both casts below give null too, and the seat simply has no command.
      const SimulationCommand* command = f.Context().Commands[static_cast<size_t>(seat)];
      if (const auto* push = dynamic_cast<const PushCommand*>(command)) {
        ++state.Pushes;
        f.ForEach<Ball>([&](EntityHandle, Ball& ball) {
          // Amount counts raw steps of a FixedPoint, not whole units; Steer below does the same.
          if (ball.Owner != player) ball.Velocity.X += FixedPoint::FromRaw(push->Amount);
        });
      }
      // Leaves the tick half done: lower seats have acted already, and this seat's own ball may be
      // thrown. The frame is of use again only once it is put back to the state before the tick.
      if (dynamic_cast<const ThrowCommand*>(command)) throw base::Error("somebody threw");
      if (input.Steer)
        f.ForEach<Ball>([&](EntityHandle, Ball& ball) {
          if (ball.Owner == player) ball.Velocity.Y += FixedPoint::FromRaw(input.Steer);
        });
    }
    // Depends on the tick number alone, so a tick that runs again raises it again.
    if (f.Number() % 3600 == 0) f.RaiseEvent(EventMinute{});
  }
};

class MoveSystem : public FilteredSystem<Frame, Ball, Trail> {
  void Update(Frame& f, EntityHandle entity, Ball& ball, Trail& trail) override {
    // Balls with a body are moved by the physics; without this line they would be moved here as
    // well.
    if (f.Has<PhysicalBody2D>(entity)) return;
    ball.Position += ball.Velocity * f.DeltaTime();
    // Works on one axis through references into the ball. A place of 10.4 with speed 3 becomes 10
    // with speed -3, which leads back inside. In a corner both calls act and count two bounces,
    // and the first event still carries the Y from before its clamp.
    const auto bounce = [&](FixedPoint& place, FixedPoint& speed) {
      if (FixedMath::Abs(place) < 10) return;
      place = FixedMath::Clamp(place, -10, 10);
      speed = -speed;
      ++f.Singleton<Count>().Bounces;
      f.RaiseEvent(EventBounce{{}, ball.Position});
      const FrameList<FixedVector2> points = f.ListOf(trail.PointsPtr);
      points.Add(ball.Position);
      // The trail grows to nine points; the tenth empties it, and it starts over.
      if (points.Count() > 9) points.Clear();
    };
    bounce(ball.Position.X, ball.Velocity.X);
    bounce(ball.Position.Y, ball.Velocity.Y);
  }
};

class ContactSystem : public SignalSystem<Frame>, public PhysicsCallbacks2D<Frame> {
  void OnCollisionEnter2D(Frame& f, const CollisionContact2D& contact) override {
    ++f.Singleton<Count>().Bounces;
    f.RaiseEvent(EventBounce{{}, f.Get<Pose2D>(contact.Entity).Position});
    // Only shortens the fuse and leaves the burst to FuseSystem, the one place that frees the list
    // and destroys the entity. Get relies on there being a Fuse: in this game bodies come from
    // ThrowBall, whose fuse is never 0.
    if (!contact.IsStatic()) f.Get<Fuse>(contact.Entity).Ticks = 1;
  }
};

class FuseSystem : public FilteredSystem<Frame, Ball, Fuse>,
                   public Added<Frame, Fuse>,
                   public Removed<Frame, Fuse> {
  void OnAdded(Frame& f, EntityHandle, Fuse&) override { ++f.Singleton<Count>().Burning; }
  void OnRemoved(Frame& f, EntityHandle, Fuse&) override { --f.Singleton<Count>().Burning; }
  void Update(Frame& f, EntityHandle entity, Ball& ball, Fuse& fuse) override {
    // Counts down first, so a fuse of 60 bursts in its 60th update.
    if (--fuse.Ticks) return;
    f.RaiseEvent(EventBurst{{}, ball.Color});
    // The handle is reached through the entity, so the list has to go before Destroy.
    f.FreeList(f.Get<Trail>(entity).PointsPtr);
    f.Destroy(entity);
    // The new ball comes from AddBall and not from ThrowBall: it has no body, so MoveSystem moves
    // it.
    if (f.Random().NextInt(0, 3) == 0) AddBall(f, ball.Color, ball.Owner, 60);
  }
};

// Counts in itself what belongs into the frame: a tick that runs again finds another number.
class ForgetfulSystem : public FilteredSystem<Frame, Ball> {
  void Update(Frame&, EntityHandle, Ball& ball) override {
    // The 1000th call paints its ball with 1, the 2000th with 2. Restoring a frame doesn't take
    // calls back, so after a rollback the count falls on another ball.
    if (++calls % 1000 == 0) ball.Color = static_cast<uint8_t>(calls / 1000);
  }
  int calls = 0;
};

// ---- the game

class SmallGame : public Game {
 public:
  static const SmallGame& Instance() {
    // Made at the first call, and only once even when several threads ask together.
    static const SmallGame game;
    return game;
  }

  // A box with four walls, and a little gravity.
  static std::shared_ptr<const AssetDirectory> Assets() {
    auto assets = std::make_shared<AssetDirectory>();
    auto map = std::make_shared<SimMap>();
    map->Id = {1};
    // With Size as the full width, the inner faces lie at 31 - 20 = 11, just outside the 10 at
    // which MoveSystem turns balls round.
    for (const FixedVector2 side : {FixedVector2{0, 1}, {0, -1}, {1, 0}, {-1, 0}})
      map->StaticColliders.push_back({.Center = side * 31, .Size = {40, 40}, .Asset = {}});
    auto settings = std::make_shared<SimSettings>();
    settings->Id = {2};
    settings->Gravity = {0, -2};
    assets->Add(std::move(map));
    assets->Add(std::move(settings));
    return assets;
  }

  const ComponentTypes& Components() const override { return components; }
  const StateType& Globals() const override { return globals; }
  const CommandTypes& Commands() const override { return commands; }

  std::unique_ptr<FrameCore> CreateFrame(MatchContext& context) const override {
    return std::make_unique<Frame>(context);
  }
  std::vector<std::unique_ptr<SystemCore>> CreateSystems(const RuntimeConfigBase& config,
                                                         const SimSettings&) const override {
    std::vector<std::unique_ptr<SystemCore>> systems = FrameworkSystems();
    systems.push_back(std::make_unique<StartSystem>());
    systems.push_back(std::make_unique<PlayerSystem>());
    systems.push_back(std::make_unique<MoveSystem>());
    systems.push_back(std::make_unique<ContactSystem>());
    systems.push_back(std::make_unique<FuseSystem>());
    if (static_cast<const Config&>(config).ForgetsItsFrame)
      systems.push_back(std::make_unique<ForgetfulSystem>());
    return systems;
  }
  std::shared_ptr<const void> CreateMatchData(const RuntimeConfigBase&,
                                              const AssetDirectory&) const override {
    return nullptr;
  }

  std::vector<std::byte> WriteConfig(const RuntimeConfigBase& config) const override {
    // The cast checks nothing: whoever sets up a match of this game must hand in a
    // small_game::Config. StartSystem and CreateSystems rely on the same.
    return write(static_cast<const Config&>(config));
  }
  std::shared_ptr<const RuntimeConfigBase> ReadConfig(
      std::span<const std::byte> bytes) const override {
    return read<Config>(bytes);
  }
  std::vector<std::byte> WritePlayer(const RuntimePlayerBase& player) const override {
    return write(static_cast<const Player&>(player));
  }
  std::shared_ptr<const RuntimePlayerBase> ReadPlayer(
      std::span<const std::byte> bytes) const override {
    auto player = read<Player>(bytes);
    // The bytes may hold any colour from 0 to 255. Refusing 8 and above here keeps such a record
    // from reaching StartSystem, which copies the colour unchecked.
    if (player->Color > 7) throw base::Error("there is no such colour");
    return player;
  }

  void SetInput(FrameCore& f, int seat, std::span<const std::byte> input) const override {
    static_cast<Frame&>(f).Global().Inputs[seat] = inputFrom(input);
  }
  bool IsInputReadable(std::span<const std::byte> input) const override {
    // Empty stands for no input, which inputFrom turns into the defaults; otherwise Steer and
    // Throw take one byte each.
    return input.empty() || input.size() == 2;
  }
  bool InputCarriesCommand(std::span<const std::byte> input) const override {
    return inputFrom(input).Throw != 0;
  }
  bool RefusesCommand(const MatchContext& context, int,
                      const SimulationCommand& command) const override {
    return context.IsNetworked && dynamic_cast<const CheatCommand*>(&command);
  }

 private:
  SmallGame() : components(FrameworkComponents()), globals(StateType::Of<small_game::Globals>()) {
    // DescriptionOf folds the components by index, so another order here gives another
    // description, and older snapshots are refused.
    components.Add<Ball>();
    components.Add<Fuse>();
    components.Add<Trail>();
    components.Add<Count>(ComponentType::Singleton);
    commands.Add<PushCommand>("PushCommand");
    commands.Add<CheatCommand>("CheatCommand");
    commands.Add<ThrowCommand>("ThrowCommand");
  }
  static Input inputFrom(std::span<const std::byte> bytes) {
    Input input;
    if (!bytes.empty()) BitBuffer::Reader(bytes).Serialize(input);
    return input;
  }
  template <class T>
  static std::vector<std::byte> write(const T& value) {
    BitBuffer stream = BitBuffer::Writer(MaxRecordSize);
    stream.Serialize(value);
    // Copied out, because the stream and its buffer end with this call.
    return {stream.Bytes().begin(), stream.Bytes().end()};
  }
  template <class T>
  static std::shared_ptr<T> read(std::span<const std::byte> bytes) {
    auto value = std::make_shared<T>();
    BitBuffer::Reader(bytes).Serialize(*value);
    return value;
  }

  ComponentTypes components;
  StateType globals;
  CommandTypes commands;
};

// ---- a device

// What a restless player does: a formula of seat and poll number alone.
inline Input InputOf(int seat, int poll) {
  // Thirty polls share a seed, so a player holds each input for that long: polls 0 to 29 of seat 1
  // use 1000000, 30 to 59 use 1000001. Seeds of neighbouring seats meet only after 30 million
  // polls.
  FrameRandom random(seat * 1'000'000 + poll / 30);
  Input input{.Steer = static_cast<int8_t>(random.NextInt(-100, 100))};
  // Held for thirty polls, the number still makes one throw, as PlayerSystem looks for a change.
  if (random.NextInt(0, 4) == 0) input.Throw = static_cast<uint8_t>(random.NextInt(1, 255));
  return input;
}

// One device in a match, with players of its own. It shares nothing with others.
class Device {
 public:
  explicit Device(MatchParameters parameters = {}) {
    // Game, assets, events and callbacks given by the caller are replaced; only a config of his
    // own is kept.
    parameters.Game = &SmallGame::Instance();
    if (!parameters.Config) parameters.Config = std::make_shared<Config>();
    parameters.Assets = SmallGame::Assets();
    parameters.Events = &Events;
    parameters.Callbacks = &Callbacks;
    // Subscribed before the runner is made, so that no message can come too early. The handlers
    // hold this and the runner gets pointers to members, so a Device must stay where it was made.
    Callbacks.Subscribe<CallbackGameStarted>({}, [this](const CallbackGameStarted& started) {
      if (SendsRecords)
        for (const int seat : started.Game->GetLocalPlayers()) {
          Player record;
          record.Name = "player " + std::to_string(seat);
          record.Color = static_cast<uint8_t>(seat);
          started.Game->SendPlayerData(seat, record);
        }
    });
    Callbacks.Subscribe<CallbackPollInput>({}, [this](const CallbackPollInput& poll) {
      // Asked at each poll, so a test can stop the player in mid-match. The poll number then
      // stands still too, and the formula later goes on where it stopped.
      if (IsRestless)
        poll.SetInput(InputOf(poll.Player, polls[static_cast<size_t>(poll.Player)]++), true);
    });
    Runner = std::make_unique<MatchRunner>("device", std::move(parameters));
  }

  MatchSimulation& Game() const { return *Runner->Simulation(); }
  Frame& Predicted() const { return static_cast<Frame&>(*Game().PredictedFrame()); }
  Frame& Verified() const { return static_cast<Frame&>(*Game().VerifiedFrame()); }

  SimulationEvents Events;
  SimulationCallbacks Callbacks;
  bool SendsRecords = true;
  bool IsRestless = true;
  // Declared after Events and Callbacks, so it is destroyed before them, while the pointers it was
  // given still hold.
  std::unique_ptr<MatchRunner> Runner;

 private:
  // One count per seat, so the order in which seats are polled doesn't change what they do.
  std::array<int, MaxPlayers> polls{};
};

}  // namespace lockstep::small_game
