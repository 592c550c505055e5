// A milestone as a progress bar shows it. MarkersFactory makes them, MarkerViewMap has their views.
#pragma once

#include <memory>
#include <string>

#include "client/meta/model/reward_utils.h"
#include "protocol/season.h"

namespace client {

enum class MarkerType {
  None = 0,
  Milestone = 1,
  Booster = 2,
  Start = 4,
  MultipleRewards = 5,
  Currency = 6,
  League = 7,
  Unlock = 8,
  Title = 9,
};
ENUM_NAMES(MarkerType, None, Milestone, Booster, Start, MultipleRewards, Currency, League, Unlock,
           Title)

enum class MarkerState { None, Locked, Claimed, Unlocked };
ENUM_NAMES(MarkerState, None, Locked, Claimed, Unlocked)

struct Marker {
  int value = 0;  // the trophies at which it stands
  MarkerType markerType = MarkerType::None;
  MarkerState State = MarkerState::None;
  std::shared_ptr<protocol::Reward> Reward;  // what it stands for, or none
  std::string MilestoneId;
  std::string ClaimableId;  // empty without a grant

  virtual ~Marker() = default;
};

struct RewardMarker : Marker {
  client::RewardIconType RewardIconType = client::RewardIconType::Default;
};

struct LeagueUnlockMarker : Marker {
  protocol::LeagueData LeagueData;
};

}  // namespace client
