/*
 * Moves the trophy road forward in the module data held on this device. The operation replaces the
 * road with an advanced copy and then raises an event with the same modules, so listeners find the
 * new road already in place.
 */
#include "client/meta/road/roads_tester.h"

#include "client/core/events/event_bus.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

REGISTER_TYPE(RoadsTester)

void RoadsTester::Describe(Type<RoadsTester>& type) {
  type.Operation("AddProgress", &RoadsTester::AddProgress);
}

void RoadsTester::AddProgress() {
  const auto modules = ServiceLocator::DynamicGameData().ModulesData();
  if (!modules || !modules->TrophyRoad) return;
  AddTrophyRoadProgress(*modules);
  EventBus::CheatsAndTests::ModulesUpdated.Raise(modules);
}

void RoadsTester::AddTrophyRoadProgress(LegacyModulesData& modules) const {
  // The changes go into a copy, so a holder of the old road keeps its old values.
  const auto road = std::make_shared<TrophyRoadStateProtocol>(*modules.TrophyRoad);
  road->Init();
  if (!road->RewardTrack) road->RewardTrack.emplace();
  const int progress = road->RewardTrack->Progress += trophyRoadStep;
  std::vector<MilestoneModel> milestones = road->RewardTrack->Milestones;
  for (MilestoneModel& milestone : milestones)
    if (milestone.IsLocked() && milestone.Threshold <= progress)
      milestone.StateType = MilestoneStatus::Collectable;
  // Extends the list up to the player: if the last threshold is 500 and progress goes from 490 to
  // 520, milestones are appended until one has a threshold of 520 or more. An empty list stays
  // empty.
  while (!milestones.empty() && milestones.back().Threshold < progress) {
    auto next = road->GetMilestone(static_cast<int32_t>(milestones.size()));
    if (!next) break;  // the road ends here
    if (next->IsLocked()) next->StateType = MilestoneStatus::Collectable;
    milestones.push_back(std::move(*next));
  }
  road->RewardTrack->Milestones = std::move(milestones);
  modules.TrophyRoad = road;
}

}  // namespace client
