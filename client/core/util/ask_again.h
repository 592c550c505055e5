// Asks the backend until it has said what will do: about something new at once, about the same thing
// again only after a while.
//
// Without a network there is no answer. And a countdown whose device's clock is ahead gets one that
// has ended already.
//
//   AskAgain asking{*this};
//   asking.About(visit, [this](bool isNew, std::function<void()> again) {
//     ServiceLocator::DynamicGameData().GetStoreOffers(show, again);
//   });
#pragma once

#include "client/core/util/cancellable_timer.h"

namespace client {

class AskAgain {
 public:
  static constexpr float Pause = 10;  // seconds

  // `again` is for an answer that didn't come.
  using Question = std::function<void(bool isNew, std::function<void()> again)>;

  explicit AskAgain(Component& itsOwner) : owner(itsOwner), waiting(itsOwner) {}

  void About(int64_t what, Question question) {
    const bool isNew = std::exchange(last, what) != what;
    Stop();
    const auto again = [this, self = owner, what, question, number = questions] {
      if (self && questions == number) About(what, question);
    };
    if (isNew) return question(true, again);
    waiting.StartTimer(Pause, [question = std::move(question), again] { question(false, again); });
  }
  // Nobody waits for it any more.
  void Stop() {
    ++questions;
    waiting.StopTimer();
  }

 private:
  const Ref<Component> owner;
  CancellableTimer waiting;
  int64_t last = -1;
  int questions = 0;
};

}  // namespace client
