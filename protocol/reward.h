// What players are granted. A Claimable is one grant; its rewards know their kind by the number in
// "Type", which picks their class when they are read:
//
//   Claimable welcome{"welcome", "Inbox", {std::make_shared<CoinsReward>(200)}};
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/json_fields.h"
#include "protocol/league.h"
#include "protocol/reward_type.h"

namespace protocol {

// The pictures that rewards are shown by.
enum class IconType : int32_t {
  Trophies,
  Coins,
  Crowns,
  VadozedUzerororu,
  Rodiv,
  Riziv,
  VizodO,
  DadorovArarezez,
  Gunner,
  Engineer,
  ComingSoon,
  League,
  Title,
  Warning,
};
ENUM_NAMES(IconType, Trophies, Coins, Crowns, VadozedUzerororu, Rodiv, Riziv, VizodO,
           DadorovArarezez, Gunner, Engineer, ComingSoon, League, Title, Warning)

// The match's BoosterType, which this folder doesn't know.
enum class BoosterKind : int32_t {
  Exploder,
  BubblesChanger,
  Piercer,
  BouncingBooster,
  Gunner,
  DadorovArarezez,
  Engineer,
};
ENUM_NAMES(BoosterKind, Exploder, BubblesChanger, Piercer, BouncingBooster, Gunner, DadorovArarezez,
           Engineer)

// Warning for a number that is none of them.
IconType IconOfBooster(BoosterKind booster);

struct Reward {
  RewardType Type = RewardType::Trophies;
  int32_t Quantity = 0;
  protocol::IconType IconType = protocol::IconType::Trophies;

  Reward() = default;
  Reward(RewardType type, int32_t quantity, protocol::IconType icon = protocol::IconType::Trophies)
      : Type(type), Quantity(quantity), IconType(icon) {}
  virtual ~Reward() = default;

  // Only rewards of the same key can be added up.
  virtual std::string GetKey() const;
  virtual std::shared_ptr<Reward> Clone() const;

  // An Error for a reward of another key.
  Reward& AddAmount(const Reward& toAdd);
  Reward& SubtractAmount(const Reward& otherReward);
  Reward& CopyBaseValues(Reward& target) const;

 protected:
  std::string keyWith(const std::string& part) const;
};
FIELDS(Reward, Type, Quantity, IconType)

struct TrophiesReward : Reward {
  explicit TrophiesReward(int32_t quantity = 0) : Reward(RewardType::Trophies, quantity) {}
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(TrophiesReward, Reward)

struct CoinsReward : Reward {
  explicit CoinsReward(int32_t quantity = 0)
      : Reward(RewardType::Coins, quantity, protocol::IconType::Coins) {}
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(CoinsReward, Reward)

struct StarsReward : Reward {
  explicit StarsReward(int32_t quantity = 0) : Reward(RewardType::Stars, quantity) {}
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(StarsReward, Reward)

struct BoosterReward : Reward {
  BoosterKind BoosterType = BoosterKind::Exploder;

  BoosterReward() = default;
  BoosterReward(RewardType type, int32_t boosterType, int32_t quantity)
      : Reward(type, quantity), BoosterType(BoosterKind(boosterType)) {
    OnRead();
  }
  void SetBoosterType(int32_t boosterType) {
    BoosterType = BoosterKind(boosterType);
    OnRead();
  }
  std::string GetKey() const override;
  std::shared_ptr<Reward> Clone() const override;
  void OnRead() { IconType = IconOfBooster(BoosterType); }
};
FIELDS_OF(BoosterReward, Reward, BoosterType)

// Tokens, each good for one match.
struct BoosterInventoryReward : BoosterReward {
  explicit BoosterInventoryReward(int32_t boosterType = 0, int32_t quantity = 0)
      : BoosterReward(RewardType::Booster, boosterType, quantity) {}
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(BoosterInventoryReward, BoosterReward)

struct BoosterUnlockReward : BoosterReward {
  bool Unlock = false;

  explicit BoosterUnlockReward(int32_t boosterType = 0, int32_t quantity = 0, bool unlock = false)
      : BoosterReward(RewardType::UnlockBooster, boosterType, quantity), Unlock(unlock) {}
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(BoosterUnlockReward, BoosterReward, Unlock)

struct UnlockModuleReward : Reward {
  static constexpr const char* UNLOCK_NAME_BRAWL = "TrophyRoad";
  std::string unlockName;

  explicit UnlockModuleReward(std::string name = "", int32_t quantity = 0)
      : Reward(RewardType::UnlockModule, quantity), unlockName(std::move(name)) {}
  std::string GetKey() const override;
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(UnlockModuleReward, Reward, unlockName)

struct LeagueReward : Reward {
  LeagueID LeagueId = LeagueID::None;

  explicit LeagueReward(LeagueID league = LeagueID::None, int32_t quantity = 0)
      : Reward(RewardType::League, quantity), LeagueId(league) {}
  std::string GetKey() const override;
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(LeagueReward, Reward, LeagueId)

struct UnlockGameElement : Reward {
  std::string elementName;  // a key of the catalogue's game elements

  explicit UnlockGameElement(std::string name = "", int32_t quantity = 0)
      : Reward(RewardType::UnlockGameElement, quantity), elementName(std::move(name)) {}
  std::string GetKey() const override;
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(UnlockGameElement, Reward, elementName)

struct TitleReward : Reward {
  std::string TitleID;

  explicit TitleReward(std::string title = "", int32_t quantity = 0)
      : Reward(RewardType::Title, quantity, protocol::IconType::Title), TitleID(std::move(title)) {}
  std::string GetKey() const override;
  std::shared_ptr<Reward> Clone() const override;
};
FIELDS_OF(TitleReward, Reward, TitleID)

// One grant: what is claimed by its id.
struct Claimable {
  std::string Id;
  std::string Origin;  // where it comes from
  std::vector<std::shared_ptr<Reward>> Rewards;

  // With the same reward objects, and without the origin.
  Claimable Clone() const { return {Id, "", Rewards}; }
};
FIELDS(Claimable, Id, Origin, Rewards)

void ReadJson(base::JsonReader& reader, const base::Json& json, std::shared_ptr<Reward>& value);
// Passes over a null: nobody who goes through a list expects one.
void ReadJson(base::JsonReader& reader, const base::Json& json,
              std::vector<std::shared_ptr<Reward>>& value);
base::Json WriteJson(base::JsonWriter& writer, const std::shared_ptr<Reward>& value);

}  // namespace protocol
