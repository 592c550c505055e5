// Told when a player's set-up record has come, in the tick from which it counts.
#pragma once

#include "lockstep/frame/frame_core.h"

namespace lockstep {

class PlayerDataReceiver {
 public:
  virtual ~PlayerDataReceiver() = default;
  virtual void PlayerDataHasCome(FrameCore& f, PlayerHandle player) = 0;
};

template <class Frame>
class PlayerDataSet : public PlayerDataReceiver {
 protected:
  virtual void OnPlayerDataSet(Frame& f, PlayerHandle player) = 0;

 private:
  void PlayerDataHasCome(FrameCore& f, PlayerHandle player) final {
    OnPlayerDataSet(static_cast<Frame&>(f), player);
  }
};

// Tells all enabled systems, in their order.
inline void RaisePlayerDataSet(FrameCore& f, PlayerHandle player) {
  f.Raise(&PlayerDataReceiver::PlayerDataHasCome, player);
}

}  // namespace lockstep
