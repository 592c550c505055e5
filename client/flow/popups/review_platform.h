#pragma once

#include "engine/scene/tracked.h"

namespace client {

// The app store's own form for a review.
class ReviewPlatform : public engine::Tracked {
 public:
  virtual void RequestReview() = 0;
};

// Asks the store for a form and shows it. There is no store here: it ends in the error of the first
// step, which players don't see.
class AndroidReviewPlatform : public ReviewPlatform {
 public:
  void RequestReview() override;
};

}  // namespace client
