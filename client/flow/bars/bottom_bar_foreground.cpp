/*
 * Passes a tab's selection on to its icon and caption, and its disabled state to two canvas
 * groups. The events are joined in OnCreated, the groups fetched in OnStarted, and Update needs
 * both groups.
 */
#include "client/flow/bars/bottom_bar_foreground.h"

#include "client/flow/bars/bottom_bar_button.h"

namespace client {

REGISTER_TYPE(BottomBarForeground)

namespace {

CanvasGroup& GroupOf(SceneObject& object) {
  CanvasGroup* group = object.Find<CanvasGroup>();
  return group ? *group : object.Add<CanvasGroup>();
}

}  // namespace

void BottomBarForeground::OnCreated() {
  Button->Selected.Add(this, &BottomBarForeground::Select);
  Button->Deselected.Add(this, &BottomBarForeground::Unselect);
}

void BottomBarForeground::OnStarted() {
  canvasGroup = GroupOf(Object());
  buttonCanvasGroup = GroupOf(Button->Object());
}

void BottomBarForeground::OnDestroyed() {
  // The tab may be gone before its foreground, and then there is nothing to leave.
  if (!Button) return;
  Button->Selected.Remove(this, &BottomBarForeground::Select);
  Button->Deselected.Remove(this, &BottomBarForeground::Unselect);
}

void BottomBarForeground::Select(bool instant) {
  ImageEffect->In(instant);
  TextTransitionable->Show(instant);
}

void BottomBarForeground::Unselect() {
  ImageEffect->Out();
  TextTransitionable->Hide();
}

void BottomBarForeground::Update() {
  // IsDisabled is a plain field that tells nobody of a change, so it is read again at each Update.
  canvasGroup->SetAlpha(IsDisabled ? 0.4f : 1);
  buttonCanvasGroup->BlocksPointer = buttonCanvasGroup->IsInteractable = !IsDisabled;
}

}  // namespace client
