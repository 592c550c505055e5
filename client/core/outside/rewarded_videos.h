// Stands for a network of advertising: players watch a video and get something for it. It always has
// one ready: five seconds of an animation of our own (assets/ui/outside/rewarded_video.json).
#pragma once

#include "client/names.h"
#include "engine/scene/event.h"
#include "engine/scene/type.h"

namespace client {

class RewardedVideos {
 public:
  static inline Event<> OnAdRewarded;  // seen to its end
  static inline Event<> OnAdClosed;    // gone, in either case; the reward comes first

  static void ShouldTrackNetworkState(bool) {}
  static bool IsRewardedVideoAvailable() { return true; }
  static void ShowRewardedVideo();
};

// On the video's template.
class RewardedVideo : public Component {
 public:
  float Seconds = 5;

  void Update() override;
  void Close();
  static void Describe(Type<RewardedVideo>& type);

 private:
  float passed = 0;

  friend FIELDS_OF(RewardedVideo, Component, Seconds)
};

}  // namespace client
