/*
 * Builds the timeline steps that fade, fill, reveal text and switch things on or off. A step finds
 * its object in Initialize, keeps the look it has, makes a tween in Build and writes the kept look
 * back in Reset. The callbacks given to the tweens capture what they need by value, and not the
 * builder. FadeVuzirizBuilder does none of this itself: it picks a builder for canvas groups or
 * one for sprites and forwards to it.
 */
#include "client/presentation/vuziriz/look_builders.h"

#include "base/log.h"
#include "engine/tween/motions.h"

namespace client {
namespace {

// A target authored in the properties wins over the sequence's own object.
SceneObject& TargetOf(const TargetableVuzirizProperties& properties, const Ref<SceneObject>& own) {
  return properties.Target ? *properties.Target : *own;
}

// A stretch of time without a movement in it.
Tween Wait(float seconds) {
  Sequence wait = Sequence::New();
  wait.AppendGap(seconds);
  return wait;
}

}  // namespace

// --- Fades

void FadeVuzirizBuilder::Initialize() {
  SceneObject& object = TargetOf(Definition->PropertiesAs<FadeProperties>(), Target);
  // The object found here becomes the Target of the chosen builder, so that one needn't look at
  // the authored target again.
  if (dynamic_cast<UiObject*>(&object))
    typeSpecificBuilder = std::make_shared<CanvasFadeBuilder>(object, Definition);
  else
    typeSpecificBuilder = std::make_shared<ColorFadeBuilder>(object, Definition);
  typeSpecificBuilder->Initialize();
}

void CanvasFadeBuilder::Initialize() {
  properties = &Definition->PropertiesAs<FadeProperties>();
  canvasGroup = Target->Find<CanvasGroup>();
  // Noted before one is added, since Reset either restores the alpha or removes the group
  // depending on this.
  hadCanvasGroup = canvasGroup;
  if (!hadCanvasGroup) canvasGroup = Target->Add<CanvasGroup>();
  initialAlpha = canvasGroup->Alpha();
}

// The alpha for Reset stays the one read in Initialize; it isn't read again here.
void CanvasFadeBuilder::Measure() { canvasGroup->SetAlpha(properties->From); }

Tween CanvasFadeBuilder::Build() {
  return withEvents(FadeTo(*canvasGroup, properties->To, properties->Duration)
                        .SetDelay(properties->Delay)
                        .SetEase(properties->Ease),
                    [group = canvasGroup, step = Definition] {
                      // UseFrom and From are read when the callback runs, so a change to them
                      // after Build still counts.
                      const auto& own = step->PropertiesAs<FadeProperties>();
                      if (own.UseFrom) group->SetAlpha(own.From);
                    });
}

void CanvasFadeBuilder::Reset() {
  if (!canvasGroup) return;  // another step had added it, and has taken it away
  if (hadCanvasGroup)
    canvasGroup->SetAlpha(initialAlpha);
  else
    canvasGroup->Destroy();  // who looks for a group from now on doesn't find it
}

void ColorFadeBuilder::Initialize() {
  properties = &Definition->PropertiesAs<FadeProperties>();
  targetSprite = Target->Find<SpriteRenderer>();
  // An object without a sprite of its own fades the one found in its children.
  if (!targetSprite) targetSprite = Target->FindInChildren<SpriteRenderer>();
  // A missing sprite is only logged; Measure and Reset then do nothing and Build gives an empty
  // sequence.
  if (targetSprite)
    initialColor = targetSprite->Color();
  else
    base::Log::Write(base::LogKind::Warning,
                     "FadeVuzirizBuilder.ColorFadeBuilder - No sprite found on target!");
}

void ColorFadeBuilder::Measure() {
  if (targetSprite) initialColor = targetSprite->Color();
}

Tween ColorFadeBuilder::Build() {
  if (!targetSprite) return Sequence::New();
  // Building already puts the sprite at From. A red sprite with From 0 and To 1 goes from clear
  // red to full red; only the alpha changes.
  const Color start = targetSprite->Color().WithAlpha(properties->From);
  targetSprite->SetColor(start);
  return withEvents(ColorTo(*targetSprite, start.WithAlpha(properties->To), properties->Duration)
                        .SetDelay(properties->Delay)
                        .SetEase(properties->Ease),
                    [sprite = targetSprite, start, step = Definition] {
                      if (step->PropertiesAs<FadeProperties>().UseFrom) sprite->SetColor(start);
                    });
}

void ColorFadeBuilder::Reset() {
  if (targetSprite) targetSprite->SetColor(initialColor);
}

// --- Fill and text

void ImageFillVuzirizBuilder::Initialize() {
  properties = &Definition->PropertiesAs<FadeProperties>();
  SceneObject& object = TargetOf(*properties, Target);
  image = object.Find<Image>();
  if (!image) throw base::Error("ImageFillVuzirizBuilder: " + object.Name + " has no image");
  initialFill = image->FillAmount();
}

// Only keeps the fill; the callback in Build is what puts From in, without asking for UseFrom.
void ImageFillVuzirizBuilder::Measure() { initialFill = image->FillAmount(); }

Tween ImageFillVuzirizBuilder::Build() {
  return withEvents(FillTo(*image, properties->To, properties->Duration)
                        .SetDelay(properties->Delay)
                        .SetEase(properties->Ease),
                    [picture = image, step = Definition] {
                      picture->SetFillAmount(step->PropertiesAs<FadeProperties>().From);
                    });
}

void ImageFillVuzirizBuilder::Reset() {
  if (image) image->SetFillAmount(initialFill);
}

void TextVuzirizBuilder::Initialize() {
  vuzirizProperties = &Definition->PropertiesAs<TextVuzirizProperties>();
  text = vuzirizProperties->Target;
  // The target must be authored: there is no fallback to the sequence's own object.
  if (!text) throw base::Error("TextVuzirizBuilder: Target is null");
  initialText = text->Text();
}

void TextVuzirizBuilder::Measure() {
  // Read before it is emptied, or Reset would bring back an empty text.
  initialText = text->Text();
  text->SetText("");
}

Tween TextVuzirizBuilder::Build() {
  return withEvents(RevealText(*text, vuzirizProperties->Text, vuzirizProperties->Duration)
                        .SetDelay(vuzirizProperties->Delay));
}

void TextVuzirizBuilder::Reset() {
  if (text) text->SetText(initialText);
}

// --- Switches

void ToggleComponentVuzirizBuilder::Initialize() {
  properties = &Definition->PropertiesAs<ToggleComponentVuzirizProperties>();
  targetComponent = properties->TargetComponent;
  isInitialOn = targetComponent->IsEnabled();
}

void ToggleComponentVuzirizBuilder::Measure() { isInitialOn = targetComponent->IsEnabled(); }

Tween ToggleComponentVuzirizBuilder::Build() {
  // The wait is as long as the delay, and IsOn is taken at Build. The component may be gone when
  // the callback runs, hence the test.
  return withEvents(Wait(properties->Delay), [component = targetComponent, on = properties->IsOn] {
    if (component) component->SetEnabled(on);
  });
}

void ToggleComponentVuzirizBuilder::Reset() {
  if (targetComponent) targetComponent->SetEnabled(isInitialOn);
}

void ToggleGameObjectVuzirizBuilder::Initialize() {
  properties = &Definition->PropertiesAs<ToggleGameObjectVuzirizProperties>();
  target = properties->Target ? properties->Target : Target;
  isInitialOn = target->IsActive();
}

void ToggleGameObjectVuzirizBuilder::Measure() { isInitialOn = target->IsActive(); }

Tween ToggleGameObjectVuzirizBuilder::Build() {
  return withEnd(withStart(Wait(properties->Delay)), [object = target, on = properties->IsOn] {
    if (object) object->SetActive(on);
  });
}

void ToggleGameObjectVuzirizBuilder::Reset() {
  if (target) target->SetActive(isInitialOn);
}

}  // namespace client
