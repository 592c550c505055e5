#include "server/mailbox.h"

#include <gtest/gtest.h>

namespace server {
namespace {

// Else whoever has another thing to do, as a match's clock, would never get to it.
TEST(Mailbox, ComesBackWhileMoreIsComing) {
  Mailbox box;
  int done = 0;
  std::function<void()> work = [&] {
    if (++done < 100) box.Post(work);
  };
  box.Post(work);
  box.Run();
  EXPECT_EQ(done, 1);
  box.Run();
  EXPECT_EQ(done, 2);
}

}  // namespace
}  // namespace server
