/*
 * Replays a match from the relay's log and works out for each seat how it ended and whether its
 * player brought an honest record. Update runs each new tick and then has look check the records
 * and commands in that tick's input, which leaves notes per seat. Judge only reads the replayed
 * frame and those notes, so its answer is as recent as the last Update. After an exception the
 * replay stays where it stopped, and later updates do nothing.
 */
#include "server/rooms/match_judge.h"

#include <utility>

#include "base/log.h"
#include "simulation/play/match_setup.h"
#include "simulation/schema/bubble_shooter.h"
#include "simulation/schema/config/bot_config.h"
#include "simulation/schema/config/game_config_data.h"

namespace server {

using protocol::GameOverResolutionType;
using simulation::BubbleShooter;
using simulation::RuntimePlayer;

MatchJudge::MatchJudge(std::shared_ptr<const lockstep::AssetDirectory> assetsIn,
                       const lockstep::Recording& recording, const lockstep::Relay& relayIn)
    : assets(std::move(assetsIn)),
      relay(relayIn),
      replay(BubbleShooter::Instance(), assets, recording) {}

void MatchJudge::Update() {
  if (isBroken || !relay.HasStarted()) return;
  if (!reader) reader.emplace(relay.Log());
  reader->Follow(relay.Log());
  try {
    // IsOver is asked before the next tick is read, so input after the end is neither run nor
    // looked at. The input of the ending tick itself still counts.
    for (lockstep::TickInput tick; !IsOver() && reader->Next(tick);) {
      replay.Run(tick);
      for (int seat = 0; seat < 2; ++seat) look(seat, tick.Players[static_cast<size_t>(seat)]);
    }
  } catch (const std::exception& error) {
    isBroken = true;
    base::Log::Write(base::LogKind::Error, std::string("a match can't be judged: ") + error.what());
  }
}

// What a player brings into the match is the client's word. It has to be what the data files say.
void MatchJudge::look(int seat, const lockstep::PlayerInput& input) {
  Seat& known = seats[static_cast<size_t>(seat)];
  if (!input.Record.empty()) {
    const RuntimePlayer player = RuntimePlayer::FromByteArray(input.Record);
    const auto booster = static_cast<simulation::BoosterType>(player.SelectedBooster);
    const auto& mode = *assets->Find<simulation::GameConfig>(config().GameConfig.Id);
    // A person who calls themselves a bot is none: their dishonesty is theirs alone.
    const auto* bot =
        isBot(seat) ? assets->Find<simulation::AiBotConfig>(player.BotConfig.Id) : nullptr;
    // A seat may bring its record again, but not with another booster or another bot than the time
    // before. For the first record value_or compares the booster with itself, which passes.
    if (!IsHonest(*assets, mode, player, isBot(seat)) ||
        booster != known.Booster.value_or(booster) ||
        (bot && !known.Bot.empty() && known.Bot != bot->Name))
      findDishonest(seat, "brings a record of their own");
    // Kept for a dishonest record too: HasBegun asks only for the two boosters, so such a match
    // begins and can be judged.
    known.Booster = booster;
    if (bot) {
      known.Bot = bot->Name;
      known.BotElo = bot->BotElo;
    }
  }
  if (!input.Command.empty()) {
    lockstep::BitBuffer stream = lockstep::BitBuffer::Reader(input.Command);
    const auto command = BubbleShooter::Instance().Commands().Read(stream);
    // Fairness belongs to the match and not to the seat: one such command sets IsPaid to false for
    // both players.
    if (command && BubbleShooter::IsUnfair(*command, seat)) isFair = false;
    // A bot sends none: its opponent's device would give up for it.
    if (isBot(seat)) findDishonest(seat, "is a bot, and gets commands");
  }
}

void MatchJudge::findDishonest(int seat, const std::string& why) {
  // The mark is never taken back, and only the first finding for a seat is logged.
  if (std::exchange(seats[static_cast<size_t>(seat)].IsHonest, false))
    base::Log::Write(base::LogKind::Warning,
                     "the player of seat " + std::to_string(seat) + " " + why);
}

const simulation::RuntimeConfig& MatchJudge::config() const {
  return static_cast<const simulation::RuntimeConfig&>(*replay.Replay().Context->Config);
}

bool IsHonest(const lockstep::AssetDirectory& assets, const simulation::GameConfig& mode,
              const RuntimePlayer& player, bool isBot) {
  if (player.SelectedBooster < 0 || player.SelectedBooster >= simulation::BoosterTypeCount)
    return false;
  // One that nobody knows would leave its seat to the opponent's device.
  if (isBot && !assets.Find<simulation::AiBotConfig>(player.BotConfig.Id)) return false;
  if (!isBot && !player.BotConfig.Id.IsNone()) return false;
  // Makes the record anew from the chosen booster and compares it field by field. A BoosterConfig
  // may be left out, and a bot may differ in AllowUseAsLastMoveInTurn.
  const RuntimePlayer right = simulation::SetUpPlayer(
      assets, mode, {.Booster = static_cast<simulation::BoosterType>(player.SelectedBooster)});
  return player.Score == 0 && player.AutoLaunch == right.AutoLaunch &&
         (isBot || player.AllowUseAsLastMoveInTurn == right.AllowUseAsLastMoveInTurn) &&
         player.BubblesToFullyCharge == right.BubblesToFullyCharge &&
         player.UltimateConfig.Id == right.UltimateConfig.Id &&
         player.BoosterAIConfigGuid == right.BoosterAIConfigGuid &&
         (player.BoosterConfig.Id.IsNone() || player.BoosterConfig.Id == right.BoosterConfig.Id) &&
         player.KnickKnackConfigs == right.KnickKnackConfigs;
}

PlayerResult MatchJudge::Judge(int seat) const {
  const Seat& own = seats[static_cast<size_t>(seat)];
  const Seat& other = seats[static_cast<size_t>(1 - seat)];
  PlayerResult result;
  if (IsOver()) {
    const simulation::GameResolutionState& state = frame().Global().GameResolutionState;
    const auto player = lockstep::PlayerHandle::OfSeat(seat);
    result.Resolution = state.Winner == player  ? GameOverResolutionType::Victory
                        : state.Loser == player ? GameOverResolutionType::Defeat
                                                : GameOverResolutionType::Draw;
    // A set Draw flag counts for more than a recorded winner or loser.
    if (state.Draw) result.Resolution = GameOverResolutionType::Draw;
    // A surrender at tick 1799 is early, one at tick 1800 isn't.
    result.WasLeftEarly = state.IsSurrender && frame().Number() < FirstHalfMinute;
  }
  result.Booster = own.Booster.value_or(simulation::BoosterType::Exploder);
  // The bot is noted at the seat it plays in, so a player's opponent is found at the other one.
  // Against a person the name stays empty.
  result.Bot = other.Bot;
  result.BotElo = other.BotElo;
  // Without a record a player isn't honest, whatever booster is reported above. Who plays against
  // a bot answers for its record as well, but another person's dishonesty isn't held against them.
  result.IsHonest = own.IsHonest && own.Booster && (!isBot(1 - seat) || other.IsHonest);
  result.IsPaid = isFair;
  return result;
}

}  // namespace server
