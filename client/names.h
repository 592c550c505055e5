// The client's code calls the engine, the backend's records and the match's own enumerations by their
// plain names: Ref, Component, Task, UserData, BoosterType. Where the client has something of the same name, that one is meant.
#pragma once

#include <cstdint>

namespace engine {
class Component;
class SceneObject;
}  // namespace engine

namespace base {
class Decimal;
template <class TKey, class TValue>
class OrderedMap;
template <class T>
struct Of;
}  // namespace base
namespace protocol {  // to name them in headers without their files
class LegacyModulesData;
struct BoosterInventoryState;
struct Claimable;
struct GameOverReportData;
struct GameOverResponseData;
struct LeaderboardData;
struct OnFire;
struct Reward;
struct StoreData;
struct StoreItem;
struct UserData;
}  // namespace protocol
namespace simulation {  // their values are in simulation/schema/enums.h
enum class BoosterType : int32_t;
enum class BubbleType : int32_t;
enum class ObjectiveTrackerType : int32_t;
void NamesAreElsewhere(base::Of<BoosterType>);
void NamesAreElsewhere(base::Of<BubbleType>);
void NamesAreElsewhere(base::Of<ObjectiveTrackerType>);
}  // namespace simulation

namespace client {

using namespace engine;
using namespace protocol;

using base::Decimal;
using base::OrderedMap;

using simulation::BoosterType;
using simulation::BubbleType;
using simulation::ObjectiveTrackerType;

}  // namespace client
