// What parts of the client tell each other without knowing each other.
//
//   EventBus::UserDataUpdated.Raise(userData);
//   EventBus::UserDataUpdated.Add(this, &TopBar::OnUserDataUpdated);
//
// Handlers are called at once, in order of subscription. The lists live as long as the process, also
// over a restart of the app: take your handler away when you end (engine/scene/event.h says more).
#pragma once

#include <memory>
#include <string>

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/event.h"
#include "protocol/reward_type.h"

namespace protocol {
enum class RewardType : int32_t;
}

namespace client {

class TrophyRoadMainMenuView;
struct GameUIConfig;
enum class LoginState : int32_t;

struct EventBus {
  using Event = engine::Event<>;
  using BoolEvent = engine::Event<bool>;
  using BoosterEvent = engine::Event<BoosterType>;
  using GameUIConfigEvent = engine::Event<const GameUIConfig&>;
  using IntEvent = engine::Event<int>;
  using LoginEvent = engine::Event<LoginState>;
  using StringEvent = engine::Event<std::string>;
  using UserDataEvent = engine::Event<std::shared_ptr<UserData>>;
  using UserProgressEvent = engine::Event<std::shared_ptr<LegacyModulesData>>;
  using RedeemableCodeAcquiredEvent = engine::Event<std::string, std::string>;  // code, type

  static inline LoginEvent LoginStateChange;
  static inline StringEvent ShowPreloaderError;
  static inline Event OnRewardCollectionComplete;
  static inline Event OnShareInviteLinkRequested;
  static inline RedeemableCodeAcquiredEvent OnRedeemableInviteCodeAcquired;
  static inline Event OnGameSceneReady;
  static inline Event FinalizeTransition;
  static inline Event AwaitShowGameOver;
  static inline Event CommRequestCompletedSuccessfully;
  static inline UserDataEvent UserDataUpdated;
  static inline UserProgressEvent ModulesUpdated;

  struct TwoStepConfirmation {
    static inline Event OnShow;
    static inline Event OnHide;
  };
  struct BoosterSelection {
    static inline BoosterEvent BoosterSelected;
  };
  struct Matchmaking {
    static inline Event MatchReady;
    static inline Event MatchDisconnected;
  };
  struct Tutorial {
    static inline Event ShowGameOver;
    static inline GameUIConfigEvent SetUiConfig;
  };
  struct CheatsAndTests {
    static inline UserProgressEvent ModulesUpdated;
  };
  struct Rewards {
    static inline BoosterEvent BoosterUnlockSequenceComplete;
  };
  struct TopBar {
    // What was collected, where on the screen, how much, and how much there is then.
    using CurrencyCollectionEffectEvent = engine::Event<RewardType, Vector3, int, int>;
    static inline BoolEvent ChangeVisibility;
    static inline CurrencyCollectionEffectEvent CurrencyCollectionEffect;
  };
  struct BottomBar {
    static inline BoolEvent ChangeVisibility;
    static inline BoolEvent SetInteractable;
  };
  struct UserDataEvents {
    using BoosterDataEvent = engine::Event<const BoosterInventoryState&>;
    using CoinsUpdatedEvent = engine::Event<int>;
    static inline BoosterDataEvent BoosterDataUpdated;
    static inline CoinsUpdatedEvent CoinsUpdated;
  };
  struct GameEvents {
    static inline IntEvent BoosterChargeEffect;
    static inline Event BubbleSelectedByPlayer;
  };
  struct Dev {
    static inline Event MapOverrideChanged;
  };
  struct LegacyEvents {
    using LegacyMenuViewCreatedDelegate = engine::Event<TrophyRoadMainMenuView&>;
    static inline LegacyMenuViewCreatedDelegate LegacyMenuViewCreated;
    static inline Event LegacyMenuViewShown;
    static inline Event LegacyStoreShown;
    static inline Event LegacyMenuViewRemoved;
    static inline Event LegacyRequestStoreView;
    static inline Event LegacyRequestMainView;
  };
};

}  // namespace client
