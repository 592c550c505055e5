// The events of the player's account.
#pragma once

#include "client/core/analytics/analytics_event.h"

namespace client {

// Without parameters of its own, the event still gets the user's properties when the manager logs
// it.
struct NewPlayerAnalyticsEvent : AnalyticsEvent {
  NewPlayerAnalyticsEvent() : AnalyticsEvent{"NEW_PLAYER", {}} {}
};
struct UserIdChangedAnalyticsEvent : AnalyticsEvent {
  explicit UserIdChangedAnalyticsEvent(const std::string& lastKnownUserId)
      : AnalyticsEvent{"USER_ID_CHANGED", {{"LastKnownUserId", lastKnownUserId}}} {}
};
// Empty is what hasn't changed.
struct ProfileUpdatedAnalyticsEvent : AnalyticsEvent {
  // A field that is empty gets no key at all, not a null: a new name alone gives just NewName. A
  // change to an empty value therefore can't be told from no change.
  ProfileUpdatedAnalyticsEvent(const std::string& newName, const std::string& newTitle,
                               const std::string& newAvatar)
      : AnalyticsEvent{"PROFILE_UPDATED", {}} {
    if (!newName.empty()) CustomParameters["NewName"] = newName;
    if (!newTitle.empty()) CustomParameters["NewTitle"] = newTitle;
    if (!newAvatar.empty()) CustomParameters["NewAvatar"] = newAvatar;
  }
};
// The rating is sent as it is given, without a check of its range, so the caller has to count from
// 1.
struct ReviewRequestAnalyticsEvent : AnalyticsEvent {
  explicit ReviewRequestAnalyticsEvent(int32_t rating)  // 1 is the first star
      : AnalyticsEvent{"REVIEW_REQUEST", {{"Rating", rating}}} {}
};
struct InviteLinkGeneratedEvent : AnalyticsEvent {
  InviteLinkGeneratedEvent() : AnalyticsEvent{"INVITE_LINK_GENERATED", {}} {}
};

}  // namespace client
