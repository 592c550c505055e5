// A state of the app: the preloader, a menu, a match.
//
//   class ShopState : public AsyncState {
//    public:
//     Task<> DuringTransitionIn(CancelToken token) override {
//       co_await shelf.Show().CancelledBy(token);
//     }
//     void Dispose() override { shelf.Close(); }
//   };
//
// A transition calls the six hooks of both states in turn and waits for each (async_fsm.h says in
// which order). A saved state is entered again by the same hooks.
#pragma once

#include "client/names.h"
#include "engine/time/task.h"

namespace client {

class AsyncFSM;

class AsyncState : public Tracked {
 public:
  // The machine that it belongs to; set before its first hook.
  AsyncFSM* Fsm = nullptr;
  void SetFSM(AsyncFSM* fsm) { Fsm = fsm; }

  virtual void Enter() {}
  virtual void Update() {}  // once a frame, while it is the current one
  virtual void Exit() {}
  // The last call. What the state still waits for is dropped after it.
  virtual void Dispose() {}

  // The token is cancelled when the machine ends in the middle of the transition.
  virtual Task<> PreTransitionOut(CancelToken) { return {}; }
  virtual Task<> PreTransitionIn(CancelToken) { return {}; }
  virtual Task<> DuringTransitionOut(CancelToken) { return {}; }
  virtual Task<> DuringTransitionIn(CancelToken) { return {}; }
  virtual Task<> PostTransitionOut(CancelToken) { return {}; }
  virtual Task<> PostTransitionIn(CancelToken) { return {}; }
};

}  // namespace client
