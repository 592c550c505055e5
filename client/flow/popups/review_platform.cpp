/*
 * Answers a request for a review with a line in the debug log.
 */
#include "client/flow/popups/review_platform.h"

#include "client/core/logging/brackwenlog.h"

namespace client {

void AndroidReviewPlatform::RequestReview() {
  Brackwenlog::LogDebug("There is no app store to review the game in");
}

}  // namespace client
