// A match that waits for its first shot, on a board that the test draws:
//
//   Table table("score");
//   table.Draw({"b b r r b",       // two characters a cell; short rows begin with a space
//               " . . . . "});
//   table.Shoot(0, 1.5708_fp);     // red, straight up
//   table.RunUntilWaiting();
#pragma once

#include <gtest/gtest.h>

#include <map>

#include "simulation/play/whole_match.h"
#include "simulation/rules/board.h"
#include "simulation/rules/builder.h"
#include "simulation/rules/game_helper.h"
#include "simulation/rules/input_handling.h"
#include "simulation/rules/players.h"

namespace simulation {

class Table {
 public:
  explicit Table(const std::string& mode, BoosterType booster = BoosterType::Exploder) {
    static const auto assets = LoadMatchAssets("assets/match");
    const SeatSetup seat{.Name = "", .Booster = booster, .Bot = "", .AutoLoadBubbles = false};
    const MatchSetup setup = SetUpMatch(*assets, mode, 7, {seat, seat});
    context = lockstep::CreateMatch(WholeMatch::ParametersOf(assets, setup));
    frame = lockstep::CreateFirstFrame(*context);
    frame->SetVerified(true);
    for (size_t i = 0; i < 2; ++i)
      input.Players[i].Record = RuntimePlayer::ToByteArray(setup.Players[i]);
    Step();
    for (auto& player : input.Players) player.Record.clear();
    RunUntilWaiting();
  }

  Frame& F() const { return static_cast<Frame&>(*frame); }
  BubbleBoard& Board() const { return F().Board(); }
  int Score(int seat) const { return F().Global().GameResolutionState.Scores[seat]; }
  int ActiveSeat() const { return F().Global().Player.Seat(); }

  // Empties the board and puts these bubbles on it: r g b y are colours, the others stand in
  // `kinds`, a dot is a gap.
  void Draw(const std::vector<std::string>& rows, const std::map<char, BubbleType>& kinds = {}) {
    for (int index = 0; index < Board().Count; ++index)
      if (Board().Get(F(), index)) Board().RemoveAt(F(), index, true);
    for (size_t y = 0; y < rows.size(); ++y)
      for (size_t i = y % 2; i < rows[y].size(); i += 2) {
        const char c = rows[y][i];
        if (c == '.' || c == ' ') continue;
        const size_t colour = std::string("rgby").find(c);
        BubbleBuilder::New()
            .SetType(colour == std::string::npos ? kinds.at(c) : BubbleType::Normal)
            .SetSubType(colour == std::string::npos ? 0 : static_cast<int>(colour))
            .SetStartingBoardIndex(Board().GetIndex(static_cast<int>(i / 2), static_cast<int>(y)))
            .Build(F());
      }
  }
  Bubble* At(int x, int y) const { return Board().Get(F(), x, y); }
  int CountOf(BubbleType type) const {
    int count = 0;
    for (int index = 0; index < Board().Count; ++index)
      if (const Bubble* bubble = Board().Get(F(), index)) count += bubble->Type == type;
    return count;
  }

  void Step(Input active = {}) {
    input.Tick = frame->Number() + 1;
    const int seat = F().HasActivePlayer() ? ActiveSeat() : 0;
    for (int i = 0; i < 2; ++i) {
      lockstep::BitBuffer stream = lockstep::BitBuffer::Writer(lockstep::MaxInputSize);
      Input sent = i == seat ? active : Input{};
      stream.Serialize(sent);
      input.Players[static_cast<size_t>(i)].Input = lockstep::InputBytes(stream.Bytes());
    }
    lockstep::RunTick(*frame, input);
    for (const auto& event : context->Events.Entries()) ++Heard[event.Id];
  }
  // Sends a command in the next tick.
  template <class Command>
  void Send(int seat, const Command& command) {
    auto& sent = input.Players[static_cast<size_t>(seat)].Command;
    sent = context->Game->Commands().Write(command);
    Step();
    sent.clear();
  }

  bool IsWaiting() const {
    return F().Global().GameState == GameState::Started && F().HasActivePlayer() &&
           !GameHelper::IsBoardHot(F()) && InputHelper::IsWaitingForPlayer(F());
  }
  // Until the board rests and somebody may act. Fails the test when that takes a minute.
  void RunUntilWaiting() {
    for (int tick = 0; tick < 3600; ++tick) {
      Step();
      if (IsWaiting()) return;
    }
    ADD_FAILURE() << "the match doesn't go on";
  }

  // Gives the active player a bubble of that colour, and shoots it.
  void Shoot(int colour, FixedPoint angle) {
    PlayerHelper::AddBubbles(F(), ActiveSeat(), 1, BubbleType::Normal, colour, false, false);
    InputHelper::SelectTrayBubble(F(), F().ActivePlayerRef(), static_cast<uint8_t>(colour));
    Input launch{.InputCommand = InputCommand::LaunchBubble};
    launch.InputCommandData.FPData().Value = angle;
    Step(launch);
  }

  std::map<int, int> Heard;  // events so far, by their number

 private:
  std::unique_ptr<lockstep::MatchContext> context;
  std::unique_ptr<lockstep::FrameCore> frame;
  lockstep::TickInput input;
};

}  // namespace simulation
