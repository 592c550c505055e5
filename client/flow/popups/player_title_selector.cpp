/*
 * Steps in a ring through a list of titles in which entry 0 stands for wearing none. Init takes
 * the list, finds the title that is worn and shows it; both clicks then go through SetTitleIndex,
 * which wraps the index and redraws the text. The owner reads the choice with SelectedId.
 */
#include "client/flow/popups/player_title_selector.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

REGISTER_TYPE(PlayerTitleSelector)

void PlayerTitleSelector::Describe(Type<PlayerTitleSelector>& type) {
  type.Operation("ClickNext", &PlayerTitleSelector::ClickNext);
  type.Operation("ClickPrevious", &PlayerTitleSelector::ClickPrevious);
}

void PlayerTitleSelector::Init(std::vector<TitleId> selectableTitles) {
  titles = std::move(selectableTitles);
  rootView->SetActive(IsShown());
  if (!IsShown()) return;
  const UserTitle* current = ServiceLocator::DynamicGameData().GetCurrentTitle();
  const TitleId id = current ? TitleId(current->Id) : std::nullopt;
  // A player without a title has an empty id, which equals the empty entry, so that entry is found
  // like any other.
  const auto found = std::find(titles.begin(), titles.end(), id);
  if (found == titles.end())
    Brackwenlog::LogError("Current Title " + *id + " is not in User's Inventory");
  SetTitleIndex(found == titles.end() ? 0 : static_cast<int>(found - titles.begin()));
}

void PlayerTitleSelector::SetTitleIndex(int newIndex) {
  if (!IsShown()) return;
  const int count = static_cast<int>(titles.size());
  // The remainder of a negative number is negative in C++, hence the added count. With 3 entries,
  // -1 gives -1, then 2, then 2; and 3 gives 0.
  index = (newIndex % count + count) % count;

  const TitleViewData& look = index == 0 ? noTitleViewData : baseTitleViewData;
  std::string text = noTitleText;
  if (index != 0) {
    // Entries after the first must hold an id, since it is read here without a check.
    const UserTitle* title = ServiceLocator::DynamicGameData().GetTitleByID(*SelectedId());
    text = title ? title->Text : "";
  }
  if (!look.FontStyle.empty()) text = "<style=" + look.FontStyle + ">" + text + "</style>";
  titleText->SetColor(look.Color);
  titleText->SetText(text);
}

PlayerTitleSelector::TitleId PlayerTitleSelector::SelectedId() const {
  // None can mean that "no title" is chosen or that there is nothing to choose; IsShown tells them
  // apart.
  return IsShown() ? titles[static_cast<size_t>(index)] : std::nullopt;
}

}  // namespace client
