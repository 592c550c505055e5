// The strip at the top of the main menu: who the player is, his coins, and the way to the settings.
#pragma once

#include <memory>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/flow/bars/collection_effect.h"
#include "client/presentation/display/user_views.h"
#include "protocol/reward_type.h"

namespace client {

using EffectsByTypeDictionary = SerializableDictionary<RewardType, Asset<CollectionEffect>>;

class TopBar : public Component {
 public:
  // `position`: in the world; from there it flies to the coins.
  void CreateEffect(RewardType rewardType, Vector3 position, int quantity, int finalValue);
  void UserDataUpdated(std::shared_ptr<UserData> userdata);
  void CoinsUpdated(int coins);
  void ChangeVisibility(bool value);
  void UpdateProfileImage();
  void HandleSupportTicketUpdates(bool hasUpdates);

  void OnCreated() override;
  void OnStarted() override;
  void OnDestroyed() override;

 private:
  void ShowCurrencyCollectionEffect(RewardType kind, Vector3 origin, int amount, int finalValue) {
    CreateEffect(kind, origin, amount, finalValue);
  }

  Ref<client::UserAvatarView> UserAvatarView;
  Ref<client::UserNameView> UserNameView;
  Ref<client::UserTitleView> UserTitleView;
  Ref<SceneObject> SettingsMenuRedIndicator;
  int CoinToParticleMultiplier = 10;  // so many particles for each power of ten
  Ref<VuzirizSequence> SequenceShow, SequenceHide;
  Ref<InventoryDisplay> Coins;
  client::EffectsByTypeDictionary EffectsByTypeDictionary;

  friend FIELDS_OF(TopBar, Component, UserAvatarView, UserNameView, UserTitleView,
                   SettingsMenuRedIndicator, CoinToParticleMultiplier, SequenceShow, SequenceHide,
                   Coins, EffectsByTypeDictionary)
};

}  // namespace client
