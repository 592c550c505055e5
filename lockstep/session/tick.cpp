/*
 * Builds the context of a match from its parameters, makes its first frame, and runs single ticks
 * on a frame. CreateMatch comes first, then CreateFirstFrame, then RunTick once for each tick. The
 * context is shared by the frames of the match and holds what belongs to the running tick: its
 * events, its commands and the players' records. Vet stands before RunTick and tries the same
 * reading of commands and records, so that bad bytes are dropped there and don't throw in the
 * middle of a tick.
 */
#include "lockstep/session/tick.h"

#include <algorithm>

#include "base/log.h"
#include "lockstep/data/sim_map.h"
#include "lockstep/data/sim_settings.h"
#include "lockstep/game.h"
#include "lockstep/systems/player_data_signal.h"

namespace lockstep {
namespace {

template <class Asset>
const Asset* FindIfNamed(const AssetDirectory& assets, AssetUid id, const char* what) {
  // An id of zero names nothing and gives null, which the caller must handle; an id that is set
  // but not found throws.
  const Asset* asset = assets.Find<Asset>(id);
  if (id && !asset)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      std::string("there is no ") + what + " with the id " + ToString(id));
  return asset;
}

std::unique_ptr<SimulationCommand> ReadCommand(const MatchContext& context,
                                               std::span<const std::byte> bytes) {
  BitBuffer stream = BitBuffer::Reader(bytes);
  return context.Game->Commands().Read(stream);
}

// The record stands there for exactly as long as this tick brings it: a tick that runs again may
// have got another one, or none.
void SetRecord(MatchContext& context, int seat, int32_t tick, const std::vector<std::byte>& bytes) {
  // The entry found may bear another tick, so its tick is compared too. When tick 9 runs again
  // with the same bytes, nothing is read anew; with no bytes, only an entry stamped 9 is removed,
  // and an older one stays.
  const auto* now = context.Players.FindStamped(seat, tick);
  if (now && now->Tick == tick && now->Bytes == bytes) return;
  if (!bytes.empty())
    context.Players.Set(seat, {tick, context.Game->ReadPlayer(bytes), bytes});
  else if (now && now->Tick == tick)
    context.Players.Remove(seat, tick);
}

}  // namespace

std::unique_ptr<MatchContext> CreateMatch(const MatchParameters& parameters) {
  const LockstepSettings& settings = parameters.Settings;
  // Seats index arrays of MaxPlayers places, in TickInput and in RunTick, so a greater count would
  // reach past their ends.
  if (settings.PlayerCount < 1 || settings.PlayerCount > MaxPlayers)
    throw base::Error::OutOfRange("PlayerCount", std::to_string(settings.PlayerCount),
                                  "a match has 1 to 6 players");
  // The lower bound also keeps the division for DeltaTime from dividing by zero.
  if (settings.UpdateFPS < 1 || settings.UpdateFPS > 1000)
    throw base::Error::OutOfRange("UpdateFPS", std::to_string(settings.UpdateFPS),
                                  "a match has 1 to 1000 ticks a second");
  auto context = std::make_unique<MatchContext>();
  const lockstep::Game& game = *parameters.Game;
  // Only pointed to, not owned: the game must outlive the match.
  context->Game = &game;
  context->Components = &game.Components();
  context->GameStateSize = game.Globals().Size;
  context->UpdateFPS = settings.UpdateFPS;
  context->PlayerCount = settings.PlayerCount;
  context->DeltaTime = FixedPoint(1) / settings.UpdateFPS;
  context->IsNetworked = parameters.Link != nullptr;
  context->Config = parameters.Config;

  context->Assets = parameters.Assets ? parameters.Assets : std::make_shared<AssetDirectory>();
  if (!parameters.RuntimeAssets.empty()) {
    // The match adds to a copy, because the directory in the parameters is shared and others may
    // use it.
    auto own = std::make_shared<AssetDirectory>(*context->Assets);
    for (const auto& asset : parameters.RuntimeAssets) own->Add(asset);
    context->Assets = std::move(own);
  }
  // Static, because the context keeps a pointer to it after this function has returned.
  static const SimSettings usual;
  // Looked up after the runtime assets are in, so that the set-up record can name one of those.
  // The map may stay null.
  context->Map = FindIfNamed<SimMap>(*context->Assets, context->Config->Map, "map");
  context->Settings =
      FindIfNamed<SimSettings>(*context->Assets, context->Config->SimulationConfig, "SimSettings");
  if (!context->Settings) context->Settings = &usual;

  // Has to follow the choice of Settings, which is dereferenced here and by now is never null.
  context->Systems =
      std::make_unique<SystemList>(game.CreateSystems(*context->Config, *context->Settings));
  context->GameData = game.CreateMatchData(*context->Config, *context->Assets);
  // One place for each possible seat, since RunTick writes by index and never resizes.
  context->Commands.assign(MaxPlayers, nullptr);
  return context;
}

std::unique_ptr<FrameCore> CreateFirstFrame(MatchContext& context) {
  auto frame = context.Game->CreateFrame(context);
  frame->StartMatch();
  return frame;
}

// Takes the players' parts from the input but not its Tick: records are stamped with the frame's
// own number.
void RunTick(FrameCore& f, const TickInput& input) {
  MatchContext& context = f.Context();
  const Game& game = *context.Game;
  // The events of the tick before go here, so whoever wants them must take them out before the
  // next call.
  context.Events.Clear();
  // One bit for each seat: with seats 0 and 2 connected the mask is 1 + 4 = 5.
  uint32_t connected = 0;
  for (int seat = 0; seat < context.PlayerCount; ++seat)
    connected |= uint32_t{input.Players[static_cast<size_t>(seat)].IsConnected} << seat;
  f.BeginTick(connected);

  // Owns the commands while the tick runs; the context gets bare pointers, null for a seat without
  // a command.
  std::unique_ptr<SimulationCommand> commands[MaxPlayers];
  for (int seat = 0; seat < context.PlayerCount; ++seat) {
    const auto i = static_cast<size_t>(seat);
    const PlayerInput& player = input.Players[i];
    game.SetInput(f, seat, player.Input.Bytes());
    if (!player.Command.empty()) commands[i] = ReadCommand(context, player.Command);
    context.Commands[i] = commands[i].get();
    SetRecord(context, seat, f.Number(), player.Record);
  }
  // A loop of its own, so that a system told of one seat's record already finds the records of all
  // seats in place.
  for (int seat = 0; seat < context.PlayerCount; ++seat)
    if (!input.Players[static_cast<size_t>(seat)].Record.empty())
      RaisePlayerDataSet(f, PlayerHandle::OfSeat(seat));
  f.RunTick();
  // The commands die when this function returns, so no pointer to them may stay in the context.
  std::fill(context.Commands.begin(), context.Commands.end(), nullptr);
}

void Vet(const MatchContext& context, int seat, PlayerInput& input, ToldRefusals& told) {
  const Game& game = *context.Game;
  const auto tell = [&](base::LogKind kind, const std::string& text) {
    // Only the telling is limited: a second warning for seat 2 isn't written, but the faulty part
    // is still taken out.
    if (told.emplace(seat, kind).second) base::Log::Write(kind, text);
  };
  const auto refuse = [&](const std::string& why) {
    tell(base::LogKind::Warning, "refused from seat " + std::to_string(seat) + ": " + why);
  };
  if (!game.IsInputReadable(input.Input.Bytes())) {
    refuse("an input of " + std::to_string(input.Input.Bytes().size()) +
           " bytes that can't be read");
    // Only the bytes go, which makes the player do nothing in this tick; the connection and the
    // repeatable mark stay.
    input.Input = {};
  }
  if (!input.Command.empty()) {
    std::string fault;
    try {
      const auto command = ReadCommand(context, input.Command);
      if (!command)
        fault = "an unknown command";
      else if (game.RefusesCommand(context, seat, *command))
        fault = std::string(game.Commands().NameOf(*command)) + ", which this match doesn't take";
    } catch (const std::exception& error) {
      fault = std::string("a command that can't be read: ") + error.what();
    }
    if (!fault.empty()) {
      refuse(fault);
      input.Command.clear();
    }
  }
  if (!input.Record.empty()) {
    try {
      // The result is dropped, as all that counts is whether reading throws.
      game.ReadPlayer(input.Record);
    } catch (const std::exception& error) {
      tell(base::LogKind::Error,
           std::string("## RuntimePlayer Deserialization Threw Exception ## ") + error.what());
      input.Record.clear();
    }
  }
}

}  // namespace lockstep
