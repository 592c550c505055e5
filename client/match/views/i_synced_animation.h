// An animation that is begun by an event of the match and follows its ticks: whatever the match
// takes back, the animation takes back too.
#pragma once

namespace client {

class ISyncedAnimation {
 public:
  virtual ~ISyncedAnimation() = default;

  virtual bool IsPlaying() const = 0;
  // Numbers are ticks of the predicted frame.
  virtual void Play(int currentFrameNumber) = 0;
  virtual void OnUpdate(int currentFrameNumber) = 0;  // once a frame, while it plays
  virtual void Dispose() = 0;
};

}  // namespace client
