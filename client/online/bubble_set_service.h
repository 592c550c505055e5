/*
 * Hands out the bubble set last given to SetBubbleSet; BubbleSet() dereferences it, so one must
 * have been set before.
 */
#pragma once

#include "client/match/bubble_set.h"
#include "client/online/i_bubble_set_service.h"

namespace client {

class BubbleSetService : public IBubbleSetService {
 public:
  void Activate() override {}
  client::BubbleSet& BubbleSet() const override { return *bubbleSet; }
  void SetBubbleSet(Asset<client::BubbleSet> newBubbleSet) { bubbleSet = std::move(newBubbleSet); }

 private:
  Asset<client::BubbleSet> bubbleSet;
};

}  // namespace client
