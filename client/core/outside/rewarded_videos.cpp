/*
 * Runs the video as an object made from a template: each update adds real time, and the one that
 * reaches Seconds destroys the object and raises the reward, then the closing. Close skips the
 * reward.
 */
#include "client/core/outside/rewarded_videos.h"

#include "engine/data/resources.h"
#include "engine/scene/instantiate.h"

namespace client {

REGISTER_TYPE(RewardedVideo)

void RewardedVideos::ShowRewardedVideo() {
  Instantiate(Resources::Load<RewardedVideo>("ui/outside/rewarded_video"));
}

void RewardedVideo::Describe(Type<RewardedVideo>& type) {
  type.Operation("Close", &RewardedVideo::Close);
}

void RewardedVideo::Update() {
  passed += Time::Delta(Clock::Real);
  if (passed < Seconds) return;
  Object().Destroy();
  RewardedVideos::OnAdRewarded.Raise();
  RewardedVideos::OnAdClosed.Raise();
}

void RewardedVideo::Close() {
  Object().Destroy();
  RewardedVideos::OnAdClosed.Raise();
}

}  // namespace client
