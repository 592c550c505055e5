// The button of all screens. A tap that it accepts makes it bounce and click, and raises its event.
//
//   {"class": "DefaultButton", "Label": "Text", "DebounceDelay": "@debounce",
//    "ClickAction": [{"object": "..", "call": "OnClick"}]}
//
//   playButton->ClickAction.Add(this, &MainMenuView::OnPlay);
//
// - It takes no tap while it can't be used, is locked, or another finger is on the screen, and none
//   within its delay after the last one. A button that opens something has a delay, else a double
//   tap opens two.
// - The second half of a double tap means the button that was there, not one that has just taken its
//   place: it does nothing.
// - A tap sets its object's scale to 1: size a button through its parent.
// - A listener may end the button.
#pragma once

#include <limits>

#include "client/names.h"
#include "engine/sound/source.h"
#include "engine/text/label.h"
#include "engine/ui/selectable.h"

namespace client {

using TriggerEvent = Event<>;

class DefaultButton : public Selectable, public IPointerClickHandler {
 public:
  bool AnimateClick = true;
  bool PlaySfx = true;
  bool DebounceClicks = true;
  bool OneShot = false;  // locks itself with the first tap
  float Scale = 0.1f;    // how far it bounces
  float ScaleDuration = 0.3f;
  TriggerEvent ClickAction;
  TriggerEvent ClickAnimationCompleteAction;  // a moment later, if it is still there
  float DebounceDelay = 0;
  Ref<engine::Label> Label;
  Ref<SoundSource> ManualClickSfx;  // on its own object; plays in place of the shared click

  void SetText(std::string text) { Label->SetText(std::move(text)); }
  void SetTextColor(Color color) { Label->SetColor(color); }
  void SetLocked(bool newLocked) { locked = looksLocked = newLocked; }

  void OnCreated() override;
  void OnDestroyed() override;
  void OnPointerClick(const PointerEvent& event) override;

  static void Describe(Type<DefaultButton>& type);

 protected:
  bool looksUsable() const override { return Selectable::looksUsable() && !looksLocked; }

 private:
  bool accepts(Vector2 place) const;

  double lastDebounce = std::numeric_limits<double>::lowest();  // when it took the last tap
  bool locked = false;
  bool looksLocked = false;  // one that locked itself still looks as it did when it was tapped

  friend FIELDS_OF(DefaultButton, Selectable, AnimateClick, PlaySfx, DebounceClicks, OneShot, Scale,
                   ScaleDuration, ClickAction, ClickAnimationCompleteAction, DebounceDelay, Label)
};

}  // namespace client
