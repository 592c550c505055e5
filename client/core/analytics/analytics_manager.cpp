/*
 * Gathers what is known of the user, the device and the backend's wishes, adds it to events and
 * hands them to the loggers. One composite logger in Instance serves the whole app, and is made at
 * first use if Init wasn't called before. SetProperties runs after successful backend requests: it
 * keeps the values the backend wants in events and sends out the user properties. LogEvent merges
 * the same properties and the kept values into the event. Where names clash, what is added later
 * wins, so the order of the steps matters.
 */
#include "client/core/analytics/analytics_manager.h"

#include "client/core/analytics/analytics_utils.h"
#include "client/core/events/event_bus.h"
#include "client/core/outside/attribution_events.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/names.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "engine/time/clock.h"
#include "protocol/trophy_road.h"

namespace client {
namespace {

// Accepts null as nothing to add. A name that is already there gets the backend's value.
void AddBackendValues(AnalyticsParameters& parameters, const BackendParameters* values) {
  if (!values) return;
  for (const auto& [name, value] : *values) parameters[name] = AnalyticsBackendValue{value};
}

void AddUser(AnalyticsParameters& properties, const UserData& user) {
  properties["UserID"] = user.user_id;
  properties["DisplayName"] = user.displayName;
  properties["IsDev"] = user.isDev;
  properties["Coins"] = user.coins;
  properties["MMR"] = user.MatchMakingRating;
  properties["Elo"] = user.elo;
  properties["GamesPlayed"] = user.GamesPlayed;
  properties["GamesWon"] = user.wins;
  // One property for each booster. A locked one gives -1, which tells it apart from an unlocked
  // one of which the user has 0.
  for (const BoosterInventoryState& booster : user.inventory.boosters)
    properties["StarCard_" + booster.Type] = booster.IsLocked ? -1 : booster.Quantity;
}

void AddTrophyRoad(AnalyticsParameters& properties, const TrophyRoadStateProtocol& road) {
  properties["Trophies"] = road.LifetimeTrophies;
  // Without a season, the league and season properties are left out altogether. With a season but
  // no league, UserLeagueID is there and empty.
  if (!road.ActiveSeason) return;
  const auto& league = road.ActiveSeason->League;
  properties["UserLeagueID"] =
      league ? AnalyticsValue(AnalyticsEnum(league->Id)) : AnalyticsValue();
  properties["UserSeasonId"] = road.ActiveSeason->SeasonId;
}

// It stays the same, and reading it takes longer than all the rest.
void AddDevice(AnalyticsParameters& properties) {
  // Statics are filled at the first call and kept until the app ends, so the slow reading is paid
  // for once.
  static const std::string id = Device::Id();
  static const std::string installId = AttributionEvents::InstallId();
  static const std::string model = Device::Model();
  static const std::string system = Device::System();
  properties["EngineId"] = id;
  properties["AppVersion"] = Device::AppVersion;
  properties["AppsflyerID"] = installId;
  properties["DeviceModel"] = model;
  properties["DeviceOS"] = system;
}

}  // namespace

void AnalyticsManager::Init() {
  // Comes before the subscription below, so a second call can't add the handler twice.
  if (Instance)
    throw base::Error(base::ErrorKind::InvalidOperation, "AnalyticsManager is already initialized");
  EventBus::CommRequestCompletedSuccessfully.Add(&AnalyticsManager::SetProperties);
  const auto settings = Resources::Load<AnalyticsSettings>("settings/analytics");
  std::vector<std::unique_ptr<IAnalyticsEventLogger>> loggers;
  // The loggers are called in this order. Without a settings file they get default settings and
  // are made all the same.
  for (const auto type :
       {AnalyticsEventLoggerType::ConsoleLog, AnalyticsEventLoggerType::Backend,
        AnalyticsEventLoggerType::AppEvents, AnalyticsEventLoggerType::Product,
        AnalyticsEventLoggerType::Attribution, AnalyticsEventLoggerType::SessionRecording})
    loggers.push_back(CreateAnalyticsEventLogger(type, settings ? *settings : AnalyticsSettings()));
  Instance = std::make_unique<CompositeAnalyticsLogger>(std::move(loggers));
}

// Takes the event by value, because it is filled up here before it goes out.
void AnalyticsManager::LogEvent(AnalyticsEvent analyticsEvent) {
  if (!Instance) Init();
  // After a restart of the app they would be those of another account.
  if (!ServiceLocator::DynamicGameData().AnalyticsParams()) staticEventProperties = nullptr;
  // The properties are complete before the loop changes the event, which they are partly based on.
  // They replace parameters of the same name that the event brought along.
  for (auto& [name, value] : GenerateUserProperties(&analyticsEvent))
    analyticsEvent.CustomParameters[name] = std::move(value);
  // Added last, so that the backend's values win over both the event's own and the user
  // properties.
  AddBackendValues(analyticsEvent.CustomParameters, staticEventProperties.get());
  Instance->LogEvent(analyticsEvent);
}

void AnalyticsManager::SetProperties() {
  if (!Instance) Init();
  // An answer without such values leaves the earlier ones in place; only LogEvent clears them.
  if (auto params = ServiceLocator::DynamicGameData().AnalyticsParams())
    staticEventProperties = std::move(params);
  Instance->SetUserProperties(GenerateUserProperties(nullptr));
}

// Reads the current data at each call, and every source may still be missing, in which case its
// properties are left out. The event is null when the properties are wanted for themselves.
AnalyticsParameters AnalyticsManager::GenerateUserProperties(const AnalyticsEvent* analyticsEvent) {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto user = data.UserData();
  const auto gameConfig = data.GameConfig();
  const auto modules = data.ModulesData();

  AnalyticsParameters properties;
  properties.reserve(64);
  // Added first, so that the app's own values below replace the backend's of the same name. In
  // LogEvent it is the other way round for the event values.
  AddBackendValues(properties, data.AnalyticsUserParams().get());
  if (user) {
    // An event that brings its own InventoryValue keeps it: LogEvent would overwrite it with the
    // one worked out here. An event with 500 thus stays at 500, even if the inventory now comes to
    // 450. Without the game config there is no value either.
    if (gameConfig &&
        !(analyticsEvent && analyticsEvent->CustomParameters.Contains("InventoryValue")))
      properties["InventoryValue"] = AnalyticsUtils::GetInventoryValue(*user);
    AddUser(properties, *user);
  } else if (const std::string id = LocalStorage::LastKnownUserID(); !id.empty()) {
    // Used only while there is no user data, so that events before the login can still be tied to
    // the last user. It has a name of its own, and UserID stays away.
    properties["LastKnownUserId"] = id;
  }
  if (modules && modules->TrophyRoad) AddTrophyRoad(properties, *modules->TrophyRoad);
  AddDevice(properties);
  if (gameConfig) properties["BackendVersion"] = gameConfig->DataVersion;
  if (const auto stats = data.PurchaseStats())
    properties["LifetimeDollarSpend"] = stats->TotalSpend;
  // Taken when the properties are put together, so each event carries the time at which it was
  // logged.
  properties["ClientTimestamp"] = Time::Utc();
  properties["Platform"] = AnalyticsEnum(Device::Platform());
  properties["Environment"] = std::string("production");
  return properties;
}

}  // namespace client
