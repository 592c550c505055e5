// What runs one module:
//
//   class RateUsController : public BaseModuleController<RateUsConfigProtocol, RateUsStateProtocol> {
//    public:
//     void Dispose() override;
//     Task<> PreloadAssets() override { return {}; }
//     void OnStateSet() override;                         // `Config` and `State` are there
//   };
//
// A controller lives until its module is switched off or the app restarts. Answers of the backend may
// come later than that: what waits for one holds a Ref to the controller.
#pragma once

#include <memory>

#include "client/names.h"
#include "engine/scene/tracked.h"
#include "engine/time/task.h"
#include "protocol/modules.h"
#include "protocol/protocol_deserializer.h"

namespace client {

template <class... Protocols>
class BaseModuleController;

// What all of them are.
template <>
class BaseModuleController<> : public Tracked {
 public:
  // All that is known of the module, each time that an answer mentions it.
  virtual void SetProtocol(const ModuleProtocol& protocol) = 0;
  virtual void Dispose() = 0;
  virtual Task<> PreloadAssets() = 0;
};

// A controller that also wants a call in each frame.
class IUpdatable {
 public:
  virtual ~IUpdatable() = default;
  virtual void Update() = 0;
};

template <class TModuleConfigProtocol, class TModuleStateProtocol>
class BaseModuleController<TModuleConfigProtocol, TModuleStateProtocol>
    : public BaseModuleController<> {
 public:
  // None until the backend has sent them.
  std::shared_ptr<TModuleConfigProtocol> Config;
  std::shared_ptr<TModuleStateProtocol> State;

  void SetProtocol(const ModuleProtocol& protocol) override {
    hasNewState = protocol.HasNewState;
    if (protocol.ConfigToken) {
      Config = std::make_shared<TModuleConfigProtocol>(DeserializeConfig(*protocol.ConfigToken));
      OnConfigSet();
    }
    if (protocol.StateToken) {
      State = std::make_shared<TModuleStateProtocol>(DeserializeState(*protocol.StateToken));
      OnStateSet();
    }
  }

  virtual TModuleConfigProtocol DeserializeConfig(const base::Json& token) {
    return ProtocolDeserializer::DeserializeProtocol<TModuleConfigProtocol>(token);
  }
  virtual TModuleStateProtocol DeserializeState(const base::Json& token) {
    return ProtocolDeserializer::DeserializeProtocol<TModuleStateProtocol>(token);
  }
  virtual void OnConfigSet() {}
  virtual void OnStateSet() {}

 protected:
  // False where the answer had no state, and the one that was there is only read again: what happens
  // once for each state must not happen then.
  bool hasNewState = true;
};

}  // namespace client
