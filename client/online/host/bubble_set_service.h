/*
 * Holds the bubble set and the rule for showing a match from the local player's side. The flag is
 * static, so all instances share it.
 */
#pragma once

#include "client/match/bubble_set.h"
#include "client/online/host/i_bubble_set_service.h"

namespace client {

class BubbleSetService : public IBubbleSetService {
 public:
  void Activate() override {}
  client::BubbleSet& BubbleSet() const override { return *bubbleSet; }
  // Call it before BubbleSet or InvertSubtype by type, as both dereference bubbleSet.
  void SetBubbleSet(Asset<client::BubbleSet> newBubbleSet) { bubbleSet = std::move(newBubbleSet); }

  void OnSimGameStarted(const lockstep::MatchSimulation& game) override;
  uint8_t InvertSubtype(BubbleType type, uint8_t subType) const override;
  uint8_t InvertSubtype(uint8_t subType) const override;
  int InvertPlayer(lockstep::PlayerHandle player) const override;

 private:
  // Stays from match to match, also over a restart of the app.
  static inline bool invertDominantColor = false;

  Asset<client::BubbleSet> bubbleSet;
};

}  // namespace client
