/*
 * Walks one list of three slots through filling, refusal, removal, copying and clearing. The steps
 * build on each other, so changing one alters what the later ones expect.
 */
#include "simulation/rules/capped_list.h"

#include <gtest/gtest.h>

#include <functional>

namespace simulation {
namespace {

// Gives the parameter and the message of a base::Error as one string. Other exceptions pass
// through and fail the test.
std::string ErrorOf(const std::function<void()>& what) {
  try {
    what();
  } catch (const base::Error& error) {
    return error.Parameter + ": " + error.what();
  }
  return "";
}

TEST(CappedList, TakesWhatFitsAndChangesNothingElse) {
  CappedList<int> list(3);
  const auto content = [&] { return std::vector<int>(list.begin(), list.end()); };
  list.Add(2);
  list.Insert(0, 1);
  list.Insert(2, 3);
  EXPECT_EQ(ErrorOf([&] { list.Add(4); }),
            "item: Can't add item 4 to list, as it is beyond the capacity of 3.");
  // Index 1 would be valid here, so this also pins down that capacity is checked first.
  EXPECT_EQ(ErrorOf([&] { list.Insert(1, 4); }), "index: Can't insert at 1 - list is at capacity.");
  EXPECT_EQ(content(), (std::vector{1, 2, 3}));

  list.RemoveAt(3);
  list.RemoveAt(-1);
  EXPECT_FALSE(list.Remove(4));
  EXPECT_TRUE(list.Remove(1));
  EXPECT_EQ(content(), (std::vector{2, 3}));
  EXPECT_EQ(ErrorOf([&] { list.Insert(3, 4); }),
            "index: Can't insert at 3 - index is out of range.");
  EXPECT_EQ(ErrorOf([&] { list[2] = 4; }), "index: The index 2 is out of range (2).");

  std::vector<int> copy(3);
  list.CopyTo(copy, 1);
  EXPECT_EQ(copy, (std::vector{0, 2, 3}));
  // At 2 only one slot is left for two items; -1 lies before the start.
  for (const int outside : {2, -1})
    EXPECT_TRUE(ErrorOf([&] { list.CopyTo(copy, outside); }).starts_with("destination: "));
  list.Clear();
  EXPECT_FALSE(list.Contains(2)) << "it is left in the array, but not in the list";
  // An empty list fits even just past the last slot, so this must not throw.
  list.CopyTo(copy, 3);
}

}  // namespace
}  // namespace simulation
