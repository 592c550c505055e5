/*
 * Checks the limits of one address right at their edges. Sign-ups get their times handed in, so
 * nothing has to wait. Lines are used without a network: their Close just notes which one ended.
 */
#include "server/net/address.h"

#include <gtest/gtest.h>

#include <algorithm>

namespace server::net {
namespace {

using namespace std::chrono_literals;

TEST(Address, GetsItsSignUpsBackOneByOne) {
  Address address(3);
  const Address::Time start = std::chrono::steady_clock::now();
  const auto take = [&](std::chrono::seconds later) {
    int taken = 0;
    while (taken < 10 && address.TakeSignUp(start + later)) ++taken;
    return taken;
  };
  EXPECT_EQ(take(0s), 3);
  EXPECT_EQ(take(9s), 0);
  EXPECT_EQ(take(10s), 1);
  // The sign-ups so far have pushed allBack to 40 seconds. At 35, two more make it 50 and then 60,
  // at most 30 ahead; a third would be 35 ahead.
  EXPECT_EQ(take(35s), 2);
  EXPECT_FALSE(address.HasAllSignUps(start + 59s));
  EXPECT_TRUE(address.HasAllSignUps(start + 60s));
  EXPECT_EQ(take(1h), 3);
}

TEST(Address, AHouseholdHasOne) {
  const auto householdOf = [](const char* address) {
    return HouseholdOf(boost::asio::ip::make_address(address)).to_string();
  };
  // The first 56 bits count: 2 and ff in the fourth group differ in its low byte alone, while 100
  // changes the high one.
  for (const auto& [address, household] : {std::pair("2001:db8:1:2::1", "2001:db8:1::"),
                                           {"2001:db8:1:ff:1:2:3:4", "2001:db8:1::"},
                                           {"2001:db8:1:100::1", "2001:db8:1:100::"},
                                           {"::ffff:192.0.2.7", "::ffff:192.0.2.7"},
                                           {"192.0.2.7", "192.0.2.7"}})
    EXPECT_EQ(householdOf(address), household);
}

// A thousand lines that don't listen would hold a gigabyte.
TEST(Address, TheFullestLineEndsWhenAllHoldTooMuch) {
  const auto address = std::make_shared<Address>(1);
  std::vector<std::shared_ptr<Line>> lines;
  std::vector<size_t> ended;
  for (size_t i = 0; i < 200; ++i) {
    lines.push_back(Address::NewLine(address));
    lines.back()->Close = [&ended, i] { ended.push_back(i); };
  }
  constexpr size_t Part = MostUnsentOfAddress / 200;
  for (const auto& line : lines) line->AddUnsent(Part);
  lines[7]->AddUnsent(Part / 2);
  EXPECT_EQ(ended, std::vector<size_t>{7});
  lines[7]->AddUnsent(Part);  // the rooms haven't noticed yet
  for (const size_t i : {1, 2}) lines[i]->TakeSent(Part);
  lines[3]->AddUnsent(2 * Part);
  EXPECT_EQ(ended, std::vector<size_t>{7});

  lines[3].reset();
  EXPECT_EQ(address->CountLines(), 199);
  lines[4]->AddUnsent(MostUnsent - Part);
  EXPECT_EQ(ended, std::vector<size_t>{7});
  lines[4]->AddUnsent(1);
  EXPECT_EQ(ended, (std::vector<size_t>{7, 4})) << "a line alone has a limit too";
}

// A thousand lines with one long text each would stop all matches for a moment, again and again.
TEST(Address, TextsGoToTheRoomsAFewAtATime) {
  Address address(1);
  std::vector<int> given;
  for (int i = 0; i < 3 * MostTexts; ++i) address.GiveText([&given, i] { given.push_back(i); });
  EXPECT_EQ(given.size(), size_t{MostTexts});
  for (int i = 0; i < MostTexts; ++i) address.TextTaken();
  EXPECT_EQ(given.size(), size_t{2 * MostTexts});
  // Ten of these let the last texts go and the other ten bring the count back to 0, so the text
  // after them goes at once.
  for (int i = 0; i < 2 * MostTexts; ++i) address.TextTaken();
  EXPECT_EQ(given.size(), size_t{3 * MostTexts});
  EXPECT_TRUE(std::ranges::is_sorted(given));
  address.GiveText([&] { given.clear(); });
  EXPECT_TRUE(given.empty());
}

}  // namespace
}  // namespace server::net
