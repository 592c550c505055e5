/*
 * Turns a tap on a star into a rating. OnCreated gathers the stars, puts them in order and listens
 * to each one's button. A tap lights the stars, logs the rating, hides the screen and, for the
 * highest rating, asks the platform for a review.
 */
#include "client/flow/popups/review_screen.h"

#include <algorithm>

#include "client/core/analytics/analytics_manager.h"
#include "client/core/analytics/player_analytics_events.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/buttons/default_button.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(ReviewScreenStarButton)
REGISTER_TYPE(ReviewScreen)

void ReviewScreenStarButton::OnCreated() { Index = Object().Index(); }
void ReviewScreenStarButton::SetState(bool active) { onImageContainer->SetActive(active); }

void ReviewScreen::OnCreated() {
  ManagedScreen::OnCreated();
  reviewPlatform = Make<AndroidReviewPlatform>();
  for (auto* star : starButtonsParent->FindAllInChildren<ReviewScreenStarButton>(Include::All))
    starButtons.push_back(*star);
  // Sorts by the Index that each star sets in its own OnCreated, so those must have run before
  // this.
  std::stable_sort(starButtons.begin(), starButtons.end(),
                   [](const auto& a, const auto& b) { return a->Index < b->Index; });
  // The lambda holds its own copy of the reference, as the loop variable is gone by the time of a
  // tap.
  for (const auto& star : starButtons)
    star->Object().Find<DefaultButton>()->ClickAction.Add(this,
                                                          [this, star] { OnButtonClicked(*star); });
}

void ReviewScreen::OnButtonClicked(const ReviewScreenStarButton& pressedButton) {
  const int pressed = pressedButton.Index;
  // Lights the pressed star and those before it: pressing index 2 lights 0, 1 and 2, and the
  // rating is 3.
  for (const auto& star : starButtons) star->SetState(pressed >= star->Index);
  const int rating = pressed + 1;
  AnalyticsManager::LogEvent(ReviewRequestAnalyticsEvent(rating));
  ServiceLocator::ScreenManagerService().HideScreen(ScreenType::ReviewRequest);
  // Needs index 4 or higher. Lower ratings end with the analytics event.
  if (rating > 4) reviewPlatform->RequestReview();
}

}  // namespace client
