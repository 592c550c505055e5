/*
 * Maps each module type it knows to a newly made controller, which the caller then owns. No state
 * is kept, so two calls with the same type give two separate controllers.
 */
#include "client/meta/modules/modules_factory.h"

#include "client/meta/modules/inbox_controller.h"
#include "client/meta/modules/invite_friend_controller.h"
#include "client/meta/modules/rate_us_controller.h"
#include "client/meta/modules/special_offer_controller.h"
#include "client/meta/modules/whats_new_controller.h"
#include "client/meta/trophy_road/trophy_road_controller.h"

namespace client {

Owned<BaseModuleController<>> ModulesFactory::Create(ModuleType moduleType) {
  switch (moduleType) {
    case ModuleType::TrophyRoad:
      return Make<TrophyRoadController>();
    case ModuleType::SpecialOffer:
      return Make<SpecialOfferController>();
    case ModuleType::WhatIsNew:
      return Make<WhatsNewController>();
    case ModuleType::RateUs:
      return Make<RateUsController>();
    case ModuleType::Inbox:
      return Make<InboxController>();
    case ModuleType::InviteFriend:
      return Make<InviteFriendController>();
  }
  // Reached by a value that has no case above. It throws rather than returning null, because
  // ModulesService stores the result and calls it without a null check.
  throw base::Error::OutOfRange("moduleType", base::NameOf(moduleType), "There is no such module");
}

base::Error ModulesFactory::GetLegacyModuleError(const std::string& moduleName) {
  return base::Error("[Modules] " + moduleName +
                     " is not supported in the new modules structure! Deprecate this error when it "
                     "is.");
}

}  // namespace client
