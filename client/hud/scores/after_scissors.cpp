/*
 * Merges a series of cuts into one call: the first starts a wait for a quiet board, and those that
 * follow during the wait add nothing.
 */
#include "client/hud/scores/after_scissors.h"

#include "client/match/match_frames.h"
#include "client/match/subscribe_to_match.h"
#include "engine/time/task.h"
#include "simulation/rules/game_helper.h"

namespace client {
namespace {

bool IsBoardQuiet() {
  const simulation::Frame* frame = PredictedFrame();
  // Without a frame the wait goes on.
  return frame && !simulation::GameHelper::IsBoardHot(*frame);
}

Task<> CallWhenQuiet(Component& /*owner*/, std::shared_ptr<bool> isWaiting,
                     std::function<void()> call) {
  co_await WaitUntil(IsBoardQuiet);
  *isWaiting = false;
  // The flag is already down, so a cut during this call starts a new wait.
  call();
}

}  // namespace

void AfterScissors(Component& listener, std::function<void()> call) {
  // They cut more than once.
  SubscribeToMatch<simulation::EventScissorsKnickKnackCut>(
      listener, [&listener, call, isWaiting = std::make_shared<bool>()](const auto&) {
        if (!std::exchange(*isWaiting, true)) CallWhenQuiet(listener, isWaiting, call);
      });
}

}  // namespace client
