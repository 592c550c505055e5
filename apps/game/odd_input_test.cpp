// All that the game reads from outside is damaged here: what the backend answers, what the rooms and the
// match of two say, and the files of the device. Two restless players are on one server. Whatever comes,
// neither game may end, and once things are well again there is a way on.
//
// The same seed does the same on every machine. This tries another one, for an hour of the game:
//
//   SEED=7 ODD_INPUT_SECONDS=3600 build/asan/bin/game_tests --gtest_filter='OddInput.*'
#include <gtest/gtest.h>
#include <sys/wait.h>

#include <optional>

#include "apps/game/damage_test.h"
#include "apps/game/far_lines_test.h"
#include "apps/game/hidden_game_test.h"
#include "apps/game/restless_finger_test.h"
#include "client/match/match_frames.h"
#include "server/server_test_support.h"

namespace game {
namespace {

using namespace engine;
namespace files = std::filesystem;

constexpr double Frame = 1 / 60.0;
constexpr unsigned LongestFrame = 100;  // in seconds of the clock on the wall: it hangs
constexpr double LongestWayOn = 90;     // of the game, as all that follow

// To the menu, or into a match that moves on. Empty when there is one.
std::string FindWayOn(ScriptedPlayer& player, const HiddenGame& game) {
  int moves = 0, tick = 0, tries = 0;
  for (const double end = game.Seconds + LongestWayOn; game.Seconds < end; player.Wait(0.5f)) {
    if (player.Find("Container/TrophyRoadMain") || moves > 5) return {};
    if (player.Find("Band/Settings")) {
      player.TakeTurn();
      const auto* frame = client::VerifiedFrame();
      moves += frame && frame->Number() > tick;
      if (frame) tick = frame->Number();
    } else if (++tries % 4 == 0 || !player.GoOn()) {  // a name may be none that can be saved
      player.Press(Key::Escape);
    }
  }
  return "there is no way on\n" + ScriptedPlayer::Screen();
}

template <class Change>
void ChangeFile(const files::path& file, const Change& change) {
  std::ifstream in(file, std::ios::binary);
  std::string content{std::istreambuf_iterator<char>(in), {}};
  change(content);
  std::ofstream(file, std::ios::binary) << content;
}

// From when the game is opened until it is closed.
class Visit {
 public:
  Visit(Pipe& itsPipe, const base::TestFolder& folder, uint64_t seed, int64_t utc)
      : pipe(itsPipe),
        damage(seed),
        finger(seed, [this] { step(); }),
        player([this] { step(); }),
        game(folder, {.Seed = seed, .HasServer = false}) {
    game.Utc = utc;
    if (files::exists(folder / "device"))
      changeFiles(folder / "device");
    else
      game.SkipTutorial();
  }

  // What was wrong.
  std::string Play(double seconds) {
    game.Open();
    server.emplace(pipe, [this](Parcel& parcel) { change(parcel); });
    while (game.Seconds < seconds) {
      playIn(Storm{finger.OneOf({0.0f, 0.1f, 0.9f}), finger.OneOf({0.0f, 0.05f, 0.5f}),
                   finger.OneOf({0.0f, 0.001f, 0.05f})});
      // An answer that could be read has said so: only the next start asks anew.
      if (ScriptedPlayer::Sees("A new version of the game is here. Please update to play on."))
        return {};
      const std::string fault = FindWayOn(player, game);
      if (!fault.empty()) return fault + finger.Deeds();
    }
    return {};
  }

 private:
  // Which part of what comes is damaged.
  struct Storm {
    float Answers = 0, RoomMessages = 0, MatchMessages = 0;
  };

  void step() {
    alarm(LongestFrame);
    server->Exchange();
    game.Step();
  }

  void playIn(const Storm& now) {
    storm = now;
    finger.Note("storm");
    for (const double end = game.Seconds + finger.Number(10, 90); game.Seconds < end;) {
      const std::optional<Touchable> play = ScriptedPlayer::Find("Play/Button");
      if (play && finger.Chance(0.3f))
        player.Tap(play->Place);
      else
        finger.DoSomething(WhatCanBeTouched());
      finger.Wait(1, 30);
    }
    storm = {};
    finger.Note("calm");
  }
  void change(Parcel& parcel) {
    const auto changeSome = [&](float part, size_t which, const char* kind) {
      if (damage.Happens(part)) damage.Change(parcel.Parts[which], kind);
    };
    if (parcel.What == Parcel::Answer) {
      changeSome(storm.Answers, 2, "answer");
      if (damage.Happens(storm.Answers / 5))
        parcel.Parts[0] = finger.OneOf({"0", "204", "302", "400", "401", "403", "404", "500"});
    }
    if (parcel.What == Parcel::Text) changeSome(storm.RoomMessages, 0, "room");
    if (parcel.What == Parcel::Bytes) changeSome(storm.MatchMessages, 0, "match");
  }
  void changeFiles(const std::string& folder) {
    for (const auto& entry : files::recursive_directory_iterator(folder))
      if (entry.is_regular_file() && damage.Happens(0.2f))
        ChangeFile(entry, [&](std::string& all) { damage.Change(all, entry.path().filename()); });
  }

  Pipe& pipe;
  Storm storm;
  Damage damage;
  RestlessFinger finger;
  ScriptedPlayer player;
  std::optional<FarServer> server;
  HiddenGame game;
};

// A device, and the game on it, again and again.
class Seat {
 public:
  explicit Seat(uint64_t itsSeed) : seed(itsSeed) {}

  bool IsPlaying() const { return game.has_value(); }
  void Begin(server::Server& server, int64_t utc) {
    ++seed;
    process = InProcess([this, utc](Pipe& pipe) {
      std::vector<std::string> faults(1);
      try {
        faults[0] = Visit(pipe, folder, seed, utc).Play(30 << (seed % 5));
      } catch (const std::exception& error) {
        faults[0] = error.what();
      }
      return faults;
    });
    game.emplace(process.File, server, BadConnection{});
  }
  void Receive() {
    try {
      if (game->Receive()) return;
      EXPECT_EQ(game->Report.at(0), "") << "visit " << seed;
    } catch (const base::Error&) {
      int how = 0;
      waitpid(process.Id, &how, 0);
      ADD_FAILURE() << "The game has ended by itself in visit " << seed << ": "
                    << (WIFSIGNALED(how) ? strsignal(WTERMSIG(how)) : "it has said why");
      return game.reset();
    }
    waitpid(process.Id, nullptr, 0);
    game.reset();
  }
  void Send() { game->Send(Frame); }

 private:
  const base::TestFolder folder;
  uint64_t seed;
  FarProcess process{};
  std::optional<FarGame> game;
};

TEST(OddInput, EndsNoGameAndHoldsNobodyUp) {
  const uint64_t seed = FromEnvironment("SEED", 1) * 1000;
  const auto seconds = static_cast<double>(FromEnvironment("ODD_INPUT_SECONDS", 200));
  const base::TestFolder folder;
  const std::string assets =
      ChangedAssets(folder / "assets", "server/matchmaking.json",
                    R"("MatchesAgainstBotsFirst": \d+)", R"("MatchesAgainstBotsFirst": 0)");
  double now = 0;
  const auto utc = [&] { return 1'767'268'800'000 + static_cast<int64_t>(now * 1000); };
  server::Server server({.Database = ":memory:",
                         .Content = assets + "/server",
                         .MatchAssets = server::TestMatchAssets(),
                         .Clock = utc,
                         .Chance = SameChance()});
  Seat seats[] = {Seat(seed), Seat(seed + 500)};
  for (bool isOver = false; !isOver; now += Frame) {
    isOver = true;
    for (Seat& seat : seats) {
      if (!seat.IsPlaying() && now < seconds && !HasFailure()) seat.Begin(server, utc());
      if (seat.IsPlaying()) seat.Receive();
      isOver = isOver && !seat.IsPlaying();
    }
    server.Update(Frame);
    for (Seat& seat : seats)
      if (seat.IsPlaying()) seat.Send();
  }
}

// Who plays without a network has the server's accounts on the device too.
TEST(OddInput, InTheAccountsOfADeviceLocksNobodyOut) {
  const base::TestFolder folder;
  Damage damage(FromEnvironment("SEED", 1));
  for (uint64_t visit = 1; visit <= 20 && !HasFailure(); ++visit) {
    HiddenGame game(folder, {.Seed = visit, .IsAlone = true});
    if (visit == 1) game.SkipTutorial();
    game.Open();
    ScriptedPlayer player([&] { game.Step(); });
    EXPECT_EQ(FindWayOn(player, game), "") << "visit " << visit;
    game.Close();
    ChangeFile(folder / "device/profile/accounts.db", [&](std::string& all) {
      if (visit % 2 == 0) return damage.Change(all, "accounts");
      // A record that can be found, but not read.
      const size_t record = all.find("{\"User\"");
      if (record != all.npos) all[record + 1 + visit * 7] ^= 2;
    });
  }
}

}  // namespace
}  // namespace game
