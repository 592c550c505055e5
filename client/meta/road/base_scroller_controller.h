// Fills the list of a road, whose upper end is the far one.
#pragma once

#include <memory>

#include "client/meta/road/progress_indicator.h"
#include "engine/ui/layout.h"
#include "engine/ui/recycling_list.h"

namespace client {

// Where the list is left when its data are loaded again.
enum class ScrollerFocus {
  None,
  ShowActive,     // the player's place in the middle
  RemainInPlace,  // what is seen stays, whatever comes on top
};
ENUM_NAMES(ScrollerFocus, None, ShowActive, RemainInPlace)

template <class T>
class BaseScrollerController : public Component, public IRecyclingListSource {
 public:
  virtual int ItemCount() const = 0;

  void Init(RecyclingList& list) {
    scroller = list;
    list.SetSource(this);
    indicator->Scroller = list;
    if (!isListening) list.View().Scrolled.Add(this, &BaseScrollerController::ScrollerScrolled);
    isListening = true;
  }

  void SetData(std::shared_ptr<const T> data, int newProgress, int newTargetProgress,
               ScrollerFocus scrollerFocus) {
    Container = std::move(data);
    progress = newProgress;
    targetProgress = newTargetProgress;
    const float fromBelow = scroller->Length() - scroller->ScrollPosition();
    scroller->Reload(scroller->Part());
    if (scrollerFocus == ScrollerFocus::RemainInPlace)
      scroller->SetScrollPosition(scroller->Length() - fromBelow);
    if (scrollerFocus == ScrollerFocus::ShowActive) showActive();
    RebuildNow(scroller->Content());
    indicator->UpdateIndicator();
  }

  void ScrollerScrolled(Vector2) { indicator->UpdateIndicator(); }

 protected:
  std::shared_ptr<const T> Container;
  int progress = 0;
  int targetProgress = 0;

 private:
  void showActive() {
    const int index = std::max(0, Container->GetMilestoneIndex(progress));
    const auto milestone = Container->GetMilestone(index);
    if (!milestone) return;
    scroller->JumpTo(ItemCount() - 1 - index, 0.5f - milestone->GetProgressFactor(progress), 0.5f);
  }

  Ref<ProgressIndicator> indicator;
  Ref<RecyclingList> scroller;
  bool isListening = false;

  friend FIELDS_OF(BaseScrollerController, Component, indicator)
};

}  // namespace client
