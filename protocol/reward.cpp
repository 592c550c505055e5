/*
 * Turns rewards into JSON and back, and copies, keys and sums them. On reading, the number in
 * "Type" picks the class that is built and filled; on writing, the same switch picks the class
 * whose fields go out. Keys decide which rewards may be added or subtracted.
 */
#include "protocol/reward.h"

#include "base/class_name.h"
#include "base/error.h"

namespace protocol {
namespace {

// Calls `take` with an object of the class that stands for this type of reward.
template <class Take>
void WithClassOf(RewardType type, Take&& take) {
  switch (type) {
    case RewardType::Trophies:
      return take(TrophiesReward());
    case RewardType::Coins:
      return take(CoinsReward());
    case RewardType::Booster:
      return take(BoosterInventoryReward());
    case RewardType::UnlockBooster:
      return take(BoosterUnlockReward());
    case RewardType::Stars:
      return take(StarsReward());
    case RewardType::UnlockModule:
      return take(UnlockModuleReward());
    case RewardType::League:
      return take(LeagueReward());
    case RewardType::UnlockGameElement:
      return take(UnlockGameElement());
    case RewardType::Title:
      return take(TitleReward());
    // Types without a class, such as Avatar, and unknown numbers get a plain Reward. A new class
    // needs its case here, or its own fields are neither read nor written.
    default:
      return take(Reward());
  }
}

// The copied base values stand beside what the class adds.
template <class T>
std::shared_ptr<T> CopyOf(const T& reward) {
  return std::make_shared<T>(reward);
}

}  // namespace

IconType IconOfBooster(BoosterKind booster) {
  // In the order of BoosterKind, not of IconType: Piercer, 2, gets Rodiv.
  static constexpr std::array icons = {
      IconType::VadozedUzerororu, IconType::VizodO,          IconType::Rodiv,   IconType::Riziv,
      IconType::Gunner,           IconType::DadorovArarezez, IconType::Engineer};
  // A negative number turns into a huge size_t, so one comparison covers both ends.
  const auto place = static_cast<size_t>(booster);
  return place < icons.size() ? icons[place] : IconType::Warning;
}

std::string Reward::keyWith(const std::string& part) const {
  // typeid sees the class of the actual object even from this base method, so an inventory and an
  // unlock reward of one booster get different keys.
  return base::ClassName(typeid(*this)) + "_" + base::NameOf(Type) + "_" + part;
}

std::string Reward::GetKey() const { return keyWith(""); }
std::string BoosterReward::GetKey() const { return keyWith(base::NameOf(BoosterType)); }
std::string UnlockModuleReward::GetKey() const { return keyWith(unlockName); }
std::string LeagueReward::GetKey() const { return keyWith(base::NameOf(LeagueId)); }
std::string UnlockGameElement::GetKey() const { return keyWith(elementName); }
std::string TitleReward::GetKey() const { return keyWith(TitleID); }

// Each class has its own override, as CopyOf takes its type from *this: an inherited Clone would
// cut off what the subclass adds.
std::shared_ptr<Reward> Reward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> TrophiesReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> CoinsReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> StarsReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> BoosterReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> UnlockModuleReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> LeagueReward::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> UnlockGameElement::Clone() const { return CopyOf(*this); }
std::shared_ptr<Reward> TitleReward::Clone() const { return CopyOf(*this); }

std::shared_ptr<Reward> BoosterInventoryReward::Clone() const {
  auto copy = CopyOf(*this);
  // Works out the icon anew from BoosterType, whatever icon was copied.
  copy->OnRead();
  return copy;
}
std::shared_ptr<Reward> BoosterUnlockReward::Clone() const {
  auto copy = CopyOf(*this);
  copy->OnRead();
  // The copy starts locked, even when this reward has the flag set.
  copy->Unlock = false;
  return copy;
}

Reward& Reward::AddAmount(const Reward& toAdd) {
  // Checked before the change, so Quantity is untouched after an Error.
  if (GetKey() != toAdd.GetKey()) throw base::Error("Cannot add rewards of different types");
  Quantity += toAdd.Quantity;
  return *this;
}

Reward& Reward::SubtractAmount(const Reward& otherReward) {
  if (GetKey() != otherReward.GetKey())
    throw base::Error("Cannot subtract rewards of different types");
  Quantity -= otherReward.Quantity;
  return *this;
}

Reward& Reward::CopyBaseValues(Reward& target) const {
  target.Type = Type;
  target.Quantity = Quantity;
  target.IconType = IconType;
  return target;
}

void ReadJson(base::JsonReader& reader, const base::Json& json, std::shared_ptr<Reward>& value) {
  value.reset();
  if (json.IsNull()) return;
  const base::Json* type = json.Find("Type");
  if (!type) throw base::Error(base::ErrorKind::KeyNotFound, "a reward needs its \"Type\"");
  RewardType read{};
  // The pointer was reset above, so a Type that can't be read leaves it empty.
  if (!reader.Read(*type, read, "Type")) return;
  WithClassOf(read, [&]<class T>(T reward) {
    auto object = std::make_shared<T>(std::move(reward));
    // Fields missing from the JSON keep what the constructor set, such as the icon of CoinsReward.
    reader.ReadFields(json, *object);
    value = std::move(object);
  });
}

void ReadJson(base::JsonReader& reader, const base::Json& json,
              std::vector<std::shared_ptr<Reward>>& value) {
  // A null leaves the list as it was, while an empty array clears it.
  if (json.IsNull()) return;
  value.clear();
  for (size_t i = 0; i < json.Items().size(); ++i) {
    std::shared_ptr<Reward> reward;
    // Dropped elements leave no gap: of [null, A], A ends up at index 0.
    if (reader.Read(json.Items()[i], reward, i) && reward) value.push_back(std::move(reward));
  }
}

base::Json WriteJson(base::JsonWriter& writer, const std::shared_ptr<Reward>& value) {
  base::Json json;
  if (!value) return json;
  WithClassOf(value->Type, [&]<class T>(T) {
    // The cast fails when Type names another class than the object's; then just the base fields
    // are written below.
    if (const T* reward = dynamic_cast<const T*>(value.get())) json = writer.WriteFields(*reward);
  });
  if (json.IsNull()) json = writer.WriteFields(*value);
  // Set as a number whatever the writer does with enumerations.
  json.Set("Type", static_cast<int32_t>(value->Type));
  return json;
}

}  // namespace protocol
