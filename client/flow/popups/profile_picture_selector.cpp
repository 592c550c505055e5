/*
 * Steps in a ring through the player's avatars that have a picture in the bubble set. OnStarted
 * collects their ids and picks the current one; a click moves the index, swaps the sprite and
 * plays the animation. SelectedId reads the same index, so it names the avatar last stepped to.
 */
#include "client/flow/popups/profile_picture_selector.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/match/bubble_set.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/online/host/i_bubble_set_service.h"
#include "engine/math/random.h"

namespace client {

REGISTER_TYPE(ProfilePictureSelector)

void ProfilePictureSelector::Describe(Type<ProfilePictureSelector>& type) {
  type.Operation("ClickNext", &ProfilePictureSelector::ClickNext);
  type.Operation("ClickPrevious", &ProfilePictureSelector::ClickPrevious);
}

void ProfilePictureSelector::OnStarted() {
  const IDynamicGameData& data = ServiceLocator::DynamicGameData();
  const auto& pictures = ServiceLocator::BubbleSetService().BubbleSet().ProfilePictures;
  if (const auto user = data.UserData())
    for (const std::string& id : user->inventory.avatars) {
      const UserAvatar* avatar = data.GetAvatarByID(id);
      // An id is kept only if both its avatar and that avatar's picture are known, so a step
      // doesn't land on an entry with nothing to draw.
      if (avatar && pictures.Contains(avatar->Asset)) keys.push_back(id);
    }
  // With no keys the image stays as the scene has it, and clicks do nothing.
  if (keys.empty()) return;

  const UserAvatar* current = data.GetCurrentAvatar();
  const std::string id = current ? current->Id : "";
  const auto found = std::find(keys.begin(), keys.end(), id);
  if (found != keys.end()) {
    index = static_cast<int>(found - keys.begin());
  } else {
    Brackwenlog::LogError("Current Avatar " + id + " is not in User's Inventory, randomizing");
    // From here on SelectedId differs from the current avatar, though the player has clicked
    // nothing.
    index = Random::Int(0, static_cast<int>(keys.size()) - 1);
  }
  show();
}

void ProfilePictureSelector::step(int by) {
  if (keys.empty()) return;
  const int count = static_cast<int>(keys.size());
  // Adding count keeps a step back from going below zero: with 4 keys, index 0 and by -1 give 3.
  index = (index + by + count) % count;
  show();
  ProfilePicture->SetColor(White);
  PictureChangeAnimation->Play();
}

// Needs at least one key, which both callers check. If a lookup fails, the former sprite stays.
void ProfilePictureSelector::show() {
  const UserAvatar* avatar = ServiceLocator::DynamicGameData().GetAvatarByID(SelectedId());
  const auto& pictures = ServiceLocator::BubbleSetService().BubbleSet().ProfilePictures;
  if (const auto* picture = avatar ? pictures.Find(avatar->Asset) : nullptr)
    ProfilePicture->SetSprite(picture->Sprite);
}

std::string ProfilePictureSelector::SelectedId() const {
  return keys.empty() ? "" : keys[static_cast<size_t>(index)];
}

}  // namespace client
