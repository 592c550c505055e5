/*
 * Executes commands straight on the frame of a test match and then reads the frame, its globals
 * and the raised events to see what changed. Copies of a frame taken beforehand stand for other
 * ticks, which a command must leave as they were. Whether a command is accepted is a separate
 * question, put to BubbleShooter::RefusesCommand, since Execute itself is called here without that
 * check. The last test covers the bytes a command travels as.
 */
#include "simulation/schema/commands.h"

#include <gtest/gtest.h>

#include "lockstep/frame/checksum.h"
#include "simulation/rules/board.h"
#include "simulation/rules/game_helper.h"
#include "simulation/schema/test_match.h"

namespace simulation {
namespace {

constexpr PlayerHandle first = PlayerHandle::OfSeat(0), second = PlayerHandle::OfSeat(1);

// Folds the frame's memory, its core and its globals into one number, so equal results before and
// after mean that none of them changed. Events are not part of it and need a check of their own.
uint64_t StateOf(const Frame& f) {
  lockstep::Checksum sum(f.Memory());
  f.MixCore(sum);
  sum.Mix(f.Global());
  return sum.Result();
}

TEST(Commands, ThatMakeNoSenseYetChangeNothing) {
  TestMatch match;
  Frame& f = match.Begin();
  const uint64_t before = StateOf(f);
  ClearTrayCommand().Execute(f);
  RefillKnickKnacksCommand().Execute(f);
  ReplacePatternsCommand replacePatterns;
  replacePatterns.PatternIndex = 257;  // list 1; there is none at all
  replacePatterns.Execute(f);
  ReplaceTurnsCommand replaceTurns;
  // One past the last seat, as the two players sit at 0 and 1.
  replaceTurns.Index = 2;
  replaceTurns.Execute(f);
  SetAutoLoadBubbleCommand autoLoad;
  // A handle's number is the seat plus 1: 0 names nobody, 1 is seat 0, for which this test sets no
  // player record, and 3, 100 and -7 lie outside the two seats.
  for (const int32_t player : {0, 1, 3, 100, -7}) {
    autoLoad.Player = {player};
    autoLoad.Execute(f);
  }
  EXPECT_EQ(StateOf(f), before);
  EXPECT_TRUE(match.Context->Events.Entries().empty());
}

TEST(Commands, TendToTheActivePlayersThings) {
  TestMatch match;
  Frame& f = match.Begin();
  GameHelper::InitArrays(f, 1);
  BubblesPlayer& player = f.Global().Players[1];
  player.PlayerRef = second;
  f.SetActivePlayer(second);
  // Five bubbles of colour 2 must go while the bomb stays, so the count is 0 although HasBubble
  // still finds the bomb.
  player.BubbleTray(f)[2] = 5;
  player.SpecialBubbleTray(f)[BubbleType::Bomb] = 1;
  ClearTrayCommand().Execute(f);
  EXPECT_EQ(player.BubbleTrayCount(f), 0);
  EXPECT_TRUE(player.HasBubble(f, BubbleType::Bomb, 0));

  player.KnickKnackSlotsList(f).Add({.Amount = 0});
  player.KnickKnackSlotsList(f).Add({.Amount = 0});
  // Drops what was raised so far, so that the entries below come from the refill alone, one for
  // each of the two slots and in slot order.
  match.Context->Events.Clear();
  RefillKnickKnacksCommand().Execute(f);
  EXPECT_EQ(player.GetAvailableKnickKnacks(f), (std::vector{true, true}));
  const auto& raised = match.Context->Events.Entries();
  ASSERT_EQ(raised.size(), 2u);
  const auto& event = static_cast<const EventKnickKnack&>(*raised[1].Event);
  EXPECT_EQ(event.Type, KnickKnackEventType::Refilled);
  EXPECT_EQ(event.Player, second);
  EXPECT_EQ(event.KnickKnackIndex, 1);
}

TEST(Commands, PatternsAreReplacedByTheLowByteOfTheirIndex) {
  TestMatch match;
  const auto pattern = match.Make<PatternConfig>("pattern");
  pattern->Width = 8;
  pattern->Data.resize(16);
  match.Mode->Patterns = {{pattern.get(), 1}};
  match.Mode->PatternSets = {{{{pattern.get(), 1}}}};
  Frame& f = match.Begin();
  f.Global().BubbleBoardEntity = BubbleBoard::Create(f, f.BasicGameConfig().Board);
  // Set beforehand so that the false below proves that the command resets it.
  f.Board().IsTopRowOffset = true;
  ReplacePatternsCommand command;
  command.PatternIndex = 257;
  command.Execute(f);
  EXPECT_EQ(f.Global().PatternConfigIndex, 1);
  EXPECT_FALSE(f.Board().IsTopRowOffset);
  // The command leaves the turn at the refill step, which is to put the new bubbles on the board.
  EXPECT_EQ(f.Global().NextAction, GameAction::RefillBoard);
}

TEST(Commands, TheStartingPlayerChangesForOneMatchOnly) {
  TestMatch match;
  Frame& f = match.Begin();
  // Must be taken before Execute; it still reads -1, no seat chosen, where the changed frame reads
  // 1.
  const auto before = match.CopyOf(f);
  ReplaceTurnsCommand command;
  command.Index = 1;
  command.Execute(f);
  EXPECT_EQ(f.GameConfig().GetTurnsConfig(f).StartingPlayer, 1);
  EXPECT_EQ(before->GameConfig().GetTurnsConfig(*before).StartingPlayer, -1)
      << "a tick that is taken back takes the command back";
  EXPECT_EQ(match.Mode->Turns.StartingPlayer, -1) << "other matches share the asset";
}

TEST(Commands, AutomaticLoadingIsPartOfTheFrameUntilANewRecordComes) {
  TestMatch match;
  Frame& f = match.Begin();
  RuntimePlayer player;
  player.AutoLoadBubbles = true;
  match.SetPlayer(0, 0, player);
  match.SetPlayer(1, 0, player);
  const auto before = match.CopyOf(f);

  // AutoLoadBubble keeps its default of false, so this switches loading off, and for the named
  // player alone.
  SetAutoLoadBubbleCommand command;
  command.Player = first;
  command.Execute(f);
  EXPECT_FALSE(f.AutoLoadsBubbles(first));
  EXPECT_TRUE(f.AutoLoadsBubbles(second));
  EXPECT_TRUE(before->AutoLoadsBubbles(first)) << "another tick, still without the command";

  match.SetPlayer(0, 1, player);
  // A record that arrives in the middle of a tick is not read until BeginTick, so the answer holds
  // steady within one tick.
  EXPECT_FALSE(f.AutoLoadsBubbles(first));
  f.BeginTick();
  EXPECT_TRUE(f.AutoLoadsBubbles(first)) << "the newer record counts again";
}

TEST(Commands, BetweenTwoPeopleCheatsAreRefused) {
  const BubbleShooter& game = BubbleShooter::Instance();
  TestMatch match;
  match.Begin();
  const auto refuses = [&](const lockstep::SimulationCommand& command, int sender) {
    return game.RefusesCommand(*match.Context, sender, command);
  };
  SetAutoLoadBubbleCommand autoLoad;
  autoLoad.Player = second;

  EXPECT_FALSE(refuses(WinCheatCommand(), 0)) << "a match on one device is that player's own";
  match.Context->IsNetworked = true;
  const std::unique_ptr<lockstep::SimulationCommand> cheats[] = {
      std::make_unique<WinCheatCommand>(),          std::make_unique<BoosterCheatCommand>(),
      std::make_unique<PauseGameCommand>(),         std::make_unique<UnpauseGameCommand>(),
      std::make_unique<RefillKnickKnacksCommand>(), std::make_unique<ReplaceTurnsCommand>(),
      std::make_unique<StartGameCommand>(),         std::make_unique<ClearTrayCommand>(),
      std::make_unique<ReplacePatternsCommand>()};
  for (const auto& cheat : cheats)
    EXPECT_TRUE(refuses(*cheat, 0)) << game.Commands().NameOf(*cheat);
  // The handle names seat 1, so the order is refused from seat 0 and taken from seat 1: players
  // may change only their own setting.
  EXPECT_TRUE(refuses(autoLoad, 0));
  EXPECT_FALSE(refuses(autoLoad, 1));
  EXPECT_FALSE(refuses(ConcedeCommand(), 0));
  EXPECT_FALSE(refuses(PassTurnCommand(), 0));
  EXPECT_FALSE(refuses(HideSkipButtonCommand(), 0));

  // The match is still networked here, yet a bot as opponent is enough for the cheat to be taken.
  match.Config->PlayVsAI = true;
  EXPECT_FALSE(refuses(WinCheatCommand(), 0));
}

TEST(Commands, TravelAsTheirFields) {
  SetAutoLoadBubbleCommand command;
  command.Player = second;
  command.AutoLoadBubble = true;
  auto out = lockstep::BitBuffer::Writer(16);
  lockstep::SerializeFields(out, command);
  // 32 bits for the handle and 1 for the flag, rounded up to whole bytes. The low byte comes
  // first, which is why byte 0 alone shows the handle's 2.
  ASSERT_EQ(out.Bytes().size(), 5u) << "33 bits";
  EXPECT_EQ(static_cast<int>(out.Bytes()[0]), 2) << "the seat plus 1";
}

}  // namespace
}  // namespace simulation
