// Knows how a match ends, by running it again while it is played: a little in each update, so that
// nothing waits for it at the end.
//
//   MatchJudge judge(assets, recording, relay);
//   judge.Update();                                // catches up with the relay
//   if (judge.IsOver()) Pay(judge.Judge(seat));
#pragma once

#include <array>
#include <memory>
#include <optional>

#include "lockstep/session/recording.h"
#include "lockstep/session/relay.h"
#include "server/rooms/match_result.h"
#include "simulation/schema/frame.h"
#include "simulation/schema/setup_records.h"

namespace server {

// In ticks. A match that somebody ends or leaves before wasn't really played.
inline constexpr int32_t FirstHalfMinute = 30 * 60;

// Whether the record is one that the data files give to everybody with that character. The client
// makes its own, by the same functions (simulation/play/match_setup.h).
bool IsHonest(const lockstep::AssetDirectory& assets, const simulation::GameConfig& mode,
              const simulation::RuntimePlayer& player, bool isBot);

class MatchJudge {
 public:
  MatchJudge(std::shared_ptr<const lockstep::AssetDirectory> assets,
             const lockstep::Recording& recording, const lockstep::Relay& relay);

  void Update();
  // Both players' records are in it.
  bool HasBegun() const { return seats[0].Booster && seats[1].Booster; }
  bool IsOver() const { return frame().Global().GameState == simulation::GameState::Ended; }
  // Everything but the user. A match that isn't over has no winner yet: all have lost.
  PlayerResult Judge(int seat) const;

 private:
  struct Seat {
    std::optional<simulation::BoosterType> Booster;
    std::string Bot;
    int32_t BotElo = 0;
    bool IsHonest = true;
  };

  simulation::Frame& frame() const {
    return static_cast<simulation::Frame&>(*replay.Replay().Frame);
  }
  const simulation::RuntimeConfig& config() const;
  bool isBot(int seat) const { return seat == 1 && config().PlayVsAI; }
  void look(int seat, const lockstep::PlayerInput& input);
  void findDishonest(int seat, const std::string& why);

  std::shared_ptr<const lockstep::AssetDirectory> assets;
  const lockstep::Relay& relay;
  lockstep::StepwiseReplay replay;
  std::optional<lockstep::TickLog::Reader> reader;  // none before the start
  std::array<Seat, 2> seats;
  bool isFair = true;
  bool isBroken = false;
};

}  // namespace server
