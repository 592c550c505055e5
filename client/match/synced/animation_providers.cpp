/*
 * Makes new animation instances from prefabs, either the same one for both players or one chosen
 * by who is active. The provider types are registered by name during static initialization, so
 * that they can be created and read from data.
 */
#include "client/match/synced/animation_providers.h"

#include "engine/data/values.h"
#include "engine/scene/instantiate.h"
#include "simulation/schema/frame.h"

namespace client {

namespace {

// As REGISTER_CLASS does, but only for reading: templates aren't written back.
template <class T>
bool Register() {
  using namespace base;
  return ClassRegistry::Add({ClassName(typeid(T)), &typeid(T),
                             []() -> std::unique_ptr<Registered> { return std::make_unique<T>(); },
                             [](JsonReader& reader, const Json& json, Registered& object) {
                               reader.Read(json, static_cast<T&>(object));
                             },
                             [](JsonWriter&, const Registered&) -> Json {
                               // Writing throws, so data with a provider in it can be read but not
                               // saved.
                               throw Error(ErrorKind::InvalidOperation,
                                           "providers are never written");
                             }});
}
// Exists for its initializer, which does the registering; nothing reads the value.
[[maybe_unused]] const bool areRegistered =
    Register<SingleAssetAnimationProvider>() && Register<PlayerDependantAnimationProvider>();

}  // namespace

BaseSyncedAnimation& SingleAssetAnimationProvider::CreateAnimationInstance(
    const simulation::Frame&, lockstep::EntityHandle, const std::string&) const {
  return Instantiate(Prefab);
}

BaseSyncedAnimation& PlayerDependantAnimationProvider::CreateAnimationInstance(
    const simulation::Frame& f, lockstep::EntityHandle, const std::string&) const {
  // Seat 0 gets Player0Prefab, and any other seat gets Player1Prefab.
  const bool isFirst = f.ActivePlayerRef() == simulation::PlayerHandle::OfSeat(0);
  return Instantiate(isFirst ? Player0Prefab : Player1Prefab);
}

}  // namespace client
