#pragma once

#include <gtest/gtest.h>

#include "client/match/played_match_test.h"

namespace client {

// For tests of what shows a match.
class RunningMatchTest : public testing::Test, protected PlayedMatch {};

}  // namespace client
