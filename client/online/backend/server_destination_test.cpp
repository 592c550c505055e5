/*
 * Checks which remembered positions survive activation, that a preloader error forgets the choice,
 * and how an address is turned back into an entry.
 */
#include <gtest/gtest.h>

#include "client/core/events/event_bus.h"
#include "client/core/storage/local_storage.h"
#include "client/online/backend/comm.h"
#include "client/online/backend/server_destination_service.h"
#include "engine/time/engine.h"

namespace client {
namespace {

TEST(ServerDestination, ARememberedChoiceCountsOnlyWhileItCanBeMade) {
  Engine engine;
  Comm::URI_PROD = "https://prod";
  Comm::URI_LOCAL = "http://local";
  struct Case {
    int Index;
    const char* Uri;
    bool IsStillRemembered;
  };
  // Position 7 is the last built-in entry and 8 the first configured one. The other three can't be
  // used, so production stays in place and the switch goes off.
  const Case cases[] = {{7, "http://local", true},
                        {8, "https://extra", true},
                        {1, "https://prod", false},  // a development backend that has no address
                        {-1, "https://prod", false},
                        {99, "https://prod", false}};
  for (const Case& one : cases) {
    // Uri is static and keeps the value of the previous round, so each case sets it again.
    Comm::Uri = Comm::URI_PROD;
    LocalStorage::SetServerDestinationOverride(true);
    LocalStorage::SetLastUsedServerDestination(one.Index);
    const auto service = Make<ServerDestinationService>(ServerDestinationServiceConfig{
        {{"Extra", "https://extra"}, {"Prod again", "https://prod"}}});
    service->Activate();
    EXPECT_EQ(Comm::Uri, one.Uri) << one.Index;
    EXPECT_EQ(LocalStorage::ServerDestinationOverride(), one.IsStillRemembered) << one.Index;

    // For the first two cases this is what turns the switch off; for the others it already is.
    EventBus::ShowPreloaderError.Raise("");
    EXPECT_FALSE(LocalStorage::ServerDestinationOverride());
    // Two entries have this address, at positions 4 and 9.
    Comm::Uri = "https://prod";
    EXPECT_EQ(service->GetCurrentServerDestination().Name, "Prod") << "the first one counts";
    Comm::Uri = "https://unknown";
    EXPECT_EQ(service->GetCurrentServerDestination().Name, "Choose Your Destiny");
    service->Dispose();
  }
  LocalStorage::Clear();
}

}  // namespace
}  // namespace client
