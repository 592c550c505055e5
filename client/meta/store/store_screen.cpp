/*
 * Builds the store's page from the backend's offers. Enabling the page asks for them, and the
 * answer becomes sections, rows within these and entries within the rows, made from prefabs. Until
 * then the loading picture is shown; it cross-fades with the content once that is built. Entries
 * call SetBusy while they work, and disabling the page destroys them all.
 */
#include "client/meta/store/store_screen.h"

#include <algorithm>

#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "client/meta/store/store_analytics.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "client/presentation/i_screen_manager.h"
#include "engine/scene/instantiate.h"
#include "engine/tween/motions.h"
#include "engine/ui/aspect_fitter.h"
#include "engine/ui/layout.h"

namespace client {

REGISTER_TYPE(StoreSectionView)
REGISTER_TYPE(StoreRowView)
REGISTER_TYPE(StoreScreen)

void StoreScreen::showLoading() {
  // A fade still running would change the alphas that are set below.
  KillTweens(Loading);
  KillTweens(Content);
  Loading->SetAlpha(1);
  Content->SetAlpha(0);
}

void StoreScreen::OnEnabled() {
  Raycaster->SetEnabled(true);  // whatever worked at the last visit
  ++visits;
  asking.About(visits, [self = Ref(this), visit = visits](bool, Callback<> again) {
    const auto show = [self, visit](const StoreData& data) {
      // An answer may come late. The first visit has number 1, leaving makes it 2 and coming back
      // 3, so an answer for 1 is dropped instead of adding its sections to those of visit 3.
      if (self && self->visits == visit && self->Object().IsActiveInTree()) self->SetItems(data);
    };
    ServiceLocator::DynamicGameData().GetStoreOffers(show, std::move(again));
  });
}

void StoreScreen::OnDisabled() {
  // Counted on leaving too, so that an answer on its way no longer matches.
  ++visits;
  asking.Stop();
  showLoading();
  // SetItems only adds, so the old sections must be gone before the next visit.
  GenericExtensions::DestroyAllChildren(Content->Object());
}

void StoreScreen::SetItems(const StoreData& data) {
  std::vector<const StoreSection*> sections;
  for (const StoreSection& section : data.Shops) sections.push_back(&section);
  // Sorts pointers, as the data is const. Sections with the same Order keep the order they came
  // in.
  std::ranges::stable_sort(sections, {}, &StoreSection::Order);
  for (const StoreSection* section : sections) CreateSection(*section);
  FadeTo(*Loading, 0, CrossFadeDuration);
  FadeTo(*Content, 1, CrossFadeDuration);
  // The new rows change the size of the content, which the scroll position depends on, so the
  // layout is done first.
  RebuildNow(Content->Rect());
  ScrollRect->SetNormalizedPosition({0, 1});
}

void StoreScreen::CreateSection(const StoreSection& section) {
  StoreSectionView& view = Instantiate(SectionViewPrefab, &Content->Object());
  view.Title->SetText(section.Section);
  view.CountdownController->Object().SetActive(section.Timer.has_value());
  if (section.Timer) view.CountdownController->Set(*section.Timer, {});

  std::vector<const StoreItem*> items;
  for (const StoreItem& item : section.Items) items.push_back(&item);
  // Row decides first, then Order. This puts the items of a row next to each other, which the loop
  // below relies on.
  std::ranges::stable_sort(items, [](const StoreItem* a, const StoreItem* b) {
    return std::pair(a->Row, a->Order) < std::pair(b->Row, b->Order);
  });
  // Cuts the sorted list where Row changes: rows 1, 1, 2 become one row of two entries and one of
  // a single entry. Without items there are no rows.
  for (auto begin = items.begin(); begin != items.end();) {
    const auto end = std::find_if(
        begin, items.end(), [&](const StoreItem* item) { return item->Row != (*begin)->Row; });
    CreateRow({begin, end}, *view.Content);
    begin = end;
  }
}

void StoreScreen::CreateRow(const std::vector<const StoreItem*>& items, SceneObject& newParent) {
  StoreRowView& row = Instantiate(ItemRowPrefab, &newParent);
  for (const StoreItem* item : items) CreateEntry(*item, row.Object());
}

void StoreScreen::CreateEntry(const StoreItem& item, SceneObject& newParent) {
  if (item.DisplayType == StoreItemDisplayType::Deal) LogImpression("ShopScreen", item);
  const Asset<StoreItemView>* prefab = Prefabs.Find(item.DisplayType);
  // A type without a prefab costs only this entry; the rest of the row is still built.
  if (!prefab) {
    Brackwenlog::LogError("The store can't show " + item.Id + " of type " +
                          base::NameOf(item.DisplayType));
    return;
  }
  StoreItemView& view = Instantiate(*prefab, &newParent);
  // Without a positive ratio the prefab keeps its own.
  if (auto* fitter = view.Object().Find<AspectFitter>(); fitter && item.AspectRatio > 0)
    fitter->SetRatio(item.AspectRatio);
  view.Bind(item, this);
}

void StoreScreen::SetBusy(bool busy, bool modal) {
  Raycaster->SetEnabled(!busy);
  IScreenManager& screens = ServiceLocator::ScreenManagerService();
  // Doesn't look at modal: the video's entry covers the page with modal true but frees it with
  // modal false.
  if (!busy) screens.HideScreen(ScreenType::OutOfFocusCover);
  if (busy && modal) screens.ShowScreen(ScreenType::OutOfFocusCover);
}

}  // namespace client
