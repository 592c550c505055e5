/*
 * Shows a long list with few cells. Reload asks the source for every height and stores where each
 * cell starts and ends; after that, each movement or change of size runs refresh, which searches
 * those places for the rows within the window. Cells that left it become free, and the source
 * fills them anew for the rows that came in. Heights are read in Reload alone, so changed data
 * needs another one.
 */
#include "engine/ui/recycling_list.h"

#include <algorithm>

#include "base/error.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace engine {

REGISTER_TYPE(ListCell)
REGISTER_TYPE(RecyclingList)

void RecyclingList::OnCreated() {
  View().Scrolled.Add(this, [this](Vector2) { refresh(); });
  // The parent is inactive, so cells put under it vanish without being switched off themselves.
  rest = &UiObject::New("Free cells", &Object());
  rest->SetActive(false);
}

ScrollView& RecyclingList::View() const {
  if (auto* view = Object().Find<ScrollView>(); view && view->Content) return *view;
  throw base::Error(base::ErrorKind::InvalidOperation,
                    Object().Name + " needs a ScrollView with a content beside its RecyclingList");
}

// --- Places

float RecyclingList::ScrollPosition() const { return Content().AnchoredPosition().Y; }

// Content shorter than the window gives a negative upper limit: with 300 in a window of 500 it is
// -200, and the outer max makes it 0.
float RecyclingList::clamped(float position) const {
  return std::max(0.0f, std::min(position, length - View().WindowRect().Size().Y));
}

// Leaves the tween alone, since ScrollTo moves the list through this very method.
void RecyclingList::SetScrollPosition(float position) {
  View().Stop();
  Content().SetAnchoredPosition({Content().AnchoredPosition().X, clamped(position)});
  refresh();
}

float RecyclingList::Part() const {
  const float hidden = length - View().WindowRect().Size().Y;
  return hidden > 0 ? Clamp01(ScrollPosition() / hidden) : 0;
}

// For a cell from 1000 to 1120 and a window of 500, middle to middle gives 1060 - 250 = 810. An
// index out of range means the nearest cell.
float RecyclingList::positionFor(int dataIndex, float cellPoint, float windowPoint) const {
  const int last = static_cast<int>(starts.size()) - 1;
  if (last < 0) return 0;
  const auto cell = static_cast<size_t>(std::clamp(dataIndex, 0, last));
  return clamped(Lerp(starts[cell], ends[cell], cellPoint) -
                 windowPoint * View().WindowRect().Size().Y);
}

void RecyclingList::JumpTo(int dataIndex, float cellPoint, float windowPoint) {
  scrolling.Kill();
  SetScrollPosition(positionFor(dataIndex, cellPoint, windowPoint));
}

Tween RecyclingList::ScrollTo(int dataIndex, float cellPoint, float windowPoint, float seconds) {
  scrolling.Kill();
  scrolling = Animate(*this, &RecyclingList::ScrollPosition, &RecyclingList::SetScrollPosition,
                      positionFor(dataIndex, cellPoint, windowPoint), seconds);
  return scrolling;
}

// --- Cells

void RecyclingList::Reload(float part) {
  scrolling.Kill();
  starts.clear();
  ends.clear();
  const int count = source ? source->GetNumberOfCells(*this) : 0;
  // One spacing too little, so the first cell starts exactly at PaddingTop.
  float end = PaddingTop - Spacing;
  for (int i = 0; i < count; ++i) {
    starts.push_back(end + Spacing);
    end = starts.back() + source->GetCellViewSize(*this, i);
    ends.push_back(end);
  }
  length = (count > 0 ? end : PaddingTop) + PaddingBottom;

  UiObject& content = Content();
  content.SetPivot({0.5f, 1});
  content.SetAnchors({0, 1}, {1, 1});
  content.SetSizeDelta({content.SizeDelta().X, length});
  // All cells count as free, so the source has to fill them again; they stay under the content
  // until showOnly knows which are left over.
  free.insert(free.end(), live.begin(), live.end());
  live.clear();
  SetScrollPosition(part * (length - View().WindowRect().Size().Y));
}

ListCell* RecyclingList::takeFree(const void* original) {
  std::erase_if(free, [](const Ref<ListCell>& cell) { return !cell; });
  const auto found = std::find_if(free.begin(), free.end(), [original](const Ref<ListCell>& cell) {
    return cell->original == original;
  });
  if (found == free.end()) return nullptr;
  ListCell* cell = *found;
  free.erase(found);
  if (cell->Object().Parent() == rest) cell->Object().SetParent(&Content());
  return cell;
}

void RecyclingList::refresh() {
  // Placing cells may lead back here, which would change the live list in the middle of a loop.
  if (isRefreshing || (starts.empty() && live.empty() && free.empty())) return;
  struct Guard {
    bool& Flag;
    ~Guard() { Flag = false; }
  } guard{isRefreshing = true};

  // Those that end below the window's upper edge and begin above its lower one.
  const float top = ScrollPosition();
  const float bottom = top + View().WindowRect().Size().Y;
  // With cells at 20-140, 150-270 and 280-400 and a window from 140 to 280, only the middle one is
  // seen: touching an edge is not enough.
  const auto first = std::upper_bound(ends.begin(), ends.end(), top) - ends.begin();
  const auto beyond = std::lower_bound(starts.begin(), starts.end(), bottom) - starts.begin();
  showOnly(static_cast<int>(first), static_cast<int>(source ? beyond : first));
}

void RecyclingList::showOnly(int first, int beyond) {
  std::erase_if(live, [&](const Ref<ListCell>& cell) {
    const bool stays = cell && cell->dataIndex >= first && cell->dataIndex < beyond;
    if (!stays && cell) free.push_back(cell);
    return !stays;
  });
  for (int index = first; index < beyond; ++index) {
    const auto place = static_cast<size_t>(index - first);
    // Kept cells are in order, so a mismatch means this row is missing here.
    if (place < live.size() && live[place]->dataIndex == index) continue;
    ListCell& cell = source->GetCellView(*this, index, index - first);
    cell.dataIndex = index;
    live.insert(live.begin() + static_cast<std::ptrdiff_t>(place), cell);
    putInPlace(cell, place);
  }
  for (const Ref<ListCell>& cell : free) {
    if (!cell || cell->Object().Parent() == rest) continue;
    cell->dataIndex = -1;
    cell->Object().SetParent(rest);
  }
}

void RecyclingList::putInPlace(ListCell& cell, size_t place) {
  UiObject& rect = cell.Rect();
  // The children are in order of the data.
  const int now = rect.Index();
  int wanted = now;
  if (place > 0) {
    const int before = live[place - 1]->Object().Index();
    // Taking the cell out moves later siblings up by one: from 2 to behind 5 the index is 5, from
    // 7 it is 6.
    wanted = now < before ? before : before + 1;
  } else if (live.size() > 1) {
    const int after = live[1]->Object().Index();
    wanted = now < after ? after - 1 : after;
  }
  if (wanted != now) rect.SetIndex(wanted);
  const auto index = static_cast<size_t>(cell.dataIndex);
  const float height = ends[index] - starts[index];
  rect.SetAnchors({0, 1}, {1, 1});
  rect.SetSizeDelta({0, height});
  // Y points upwards. Start 150, height 120 and a pivot in the middle give -210.
  rect.SetAnchoredPosition({0, -starts[index] - height * (1 - rect.Pivot().Y)});
}

}  // namespace engine
