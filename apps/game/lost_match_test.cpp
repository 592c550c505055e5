// A match that can't come back, because its server was ended and started again.
#include <gtest/gtest.h>

#include "apps/game/hidden_game_test.h"
#include "apps/game/scripted_player_test.h"

namespace game {
namespace {

using namespace engine;

TEST(LostMatch, SaysThatItIsOverAndLeadsToTheMenu) {
  const base::TestFolder folder;
  HiddenGame game(folder, {});
  ScriptedPlayer player([&] { game.Step(); });
  game.SkipTutorial();
  game.Open();
  player.Tap("Play");
  player.WaitFor("Band/Settings");
  player.Wait(5);

  const std::string restoring =
      "Your connection is being restored. The match goes on as soon as it is back.";
  const std::string over = "The match couldn't be restored and is over. The menu is on its way.";
  // The running match exists only in the server that ends here, so the one started below can't
  // take the player back into it.
  game.StopServer();
  // Looks up to 20 times, 0.1 apart, so the notice has about 2 seconds to appear; the check
  // afterwards prints the screen if it didn't.
  for (int tries = 0; tries < 20 && !player.Sees(restoring); ++tries) player.Wait(0.1f);
  EXPECT_TRUE(player.Sees(restoring)) << player.Screen();
  game.StartServer();
  // The new server gets longer, 50 waits of 0.2, because the client has to reconnect and be
  // refused first.
  for (int tries = 0; tries < 50 && !player.Sees(over); ++tries) player.Wait(0.2f);
  EXPECT_TRUE(player.Sees(over)) << player.Screen();
  player.Wait(0.5f);
  EXPECT_FALSE(player.Sees(restoring));
  player.WaitFor("Play");  // nobody has touched anything
}

}  // namespace
}  // namespace game
