/*
 * Measures an opened page as it appears on the screen and collects a sentence for each fault.
 * CheckPage first goes through the controls, whose size and place need no picture. Then it makes
 * all labels clear, waits, and takes one picture of what lies behind them, against which
 * ContrastOf measures each text. Areas are brought to pixels by OnScreen, so that they can be
 * compared with the safe area and looked up in that picture.
 */
#include "apps/game/page_check.h"

#include <cmath>
#include <cstdio>

#include "client/core/services/service_locator.h"
#include "client/presentation/i_camera_rig.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/effects/particle_system.h"
#include "engine/text/label.h"
#include "engine/ui/canvas.h"
#include "engine/ui/canvas_group.h"
#include "engine/ui/mask.h"
#include "engine/ui/selectable.h"

namespace game {

using namespace engine;

namespace {

constexpr float LowestContrast = 4.5f;
constexpr float SmallestTarget = 144;  // units: 48 points of a phone
// Contains allows this much on each side, in whatever unit its rectangles have: pixels on the
// screen, or a label's own units.
constexpr float Tolerance = 1;

// The format must hold exactly one conversion for a floating-point number. A result longer than 79
// characters is cut off.
std::string Text(const char* format, float number) {
  char text[80];
  std::snprintf(text, sizeof text, format, static_cast<double>(number));
  return text;
}

// Leaves out the root's name: Close in Popup below the root becomes "Popup/Close". The root itself
// gives its own name.
std::string PathOf(const SceneObject& object) {
  const SceneObject* parent = object.Parent();
  return parent && parent->Parent() ? PathOf(*parent) + "/" + object.Name : object.Name;
}

// The object must be below a Canvas. Two opposite corners are projected, and the smaller
// coordinates become the origin, so a mirrored object still gets a positive size.
Rect OnScreen(const SceneObject& object, const Rect& area) {
  const Canvas& canvas = object.FindInParents<Canvas>()->Topmost();
  const Camera& camera = canvas.Space == CanvasSpace::World
                             ? *client::ServiceLocator::CameraRig().Game()
                             : *canvas.Camera();
  const Vector2 a = camera.WorldToScreen(object.ToWorld(area.Min)).XY();
  const Vector2 b = camera.WorldToScreen(object.ToWorld(area.Max())).XY();
  const Vector2 low{std::min(a.X, b.X), std::min(a.Y, b.Y)};
  return {low, {std::abs(a.X - b.X), std::abs(a.Y - b.Y)}};
}

bool Contains(const Rect& outer, const Rect& inner) {
  return inner.Min.X >= outer.Min.X - Tolerance && inner.Min.Y >= outer.Min.Y - Tolerance &&
         inner.Max().X <= outer.Max().X + Tolerance && inner.Max().Y <= outer.Max().Y + Tolerance;
}

// Relative luminance as in WCAG: the sRGB parts are made linear before they are weighted. Black
// gives 0 and white gives 1.
float Light(Color color) {
  const auto linear = [](float part) {
    return part <= 0.04045f ? part / 12.92f : std::pow((part + 0.055f) / 1.055f, 2.4f);
  };
  return 0.2126f * linear(color.R) + 0.7152f * linear(color.G) + 0.0722f * linear(color.B);
}

// Points outside are moved to the nearest edge, so a character that sticks out a little still
// reads a valid pixel. In a picture 100 wide, the point (3.7, 2.2) is pixel 2 * 100 + 3 = 203, at
// byte 812.
Color At(const Texture& picture, Vector2 point) {
  const auto x =
      static_cast<size_t>(std::clamp(point.X, 0.0f, static_cast<float>(picture.Width - 1)));
  const auto y =
      static_cast<size_t>(std::clamp(point.Y, 0.0f, static_cast<float>(picture.Height - 1)));
  const uint8_t* pixel = &picture.Pixels[(y * static_cast<size_t>(picture.Width) + x) * 4];
  const auto part = [&](int index) { return static_cast<float>(pixel[index]) / 255; };
  return {part(0), part(1), part(2), 1};
}

// What a list cuts off doesn't count.
Rect SeenPartOf(const SceneObject& object) {
  const RectMask* mask = object.FindInParents<RectMask>();
  const auto* window = mask ? dynamic_cast<const UiObject*>(&mask->Object()) : nullptr;
  return window ? OnScreen(*window, window->Rect()) : Rect{{}, Screen::Size()};
}

// Groups multiply, the object's own included: two nested ones at 0.5 leave 0.25.
float OpacityOf(const SceneObject& object) {
  float opacity = 1;
  for (const SceneObject* above = &object; above; above = above->Parent())
    if (const auto* group = above->Find<CanvasGroup>()) opacity *= group->Alpha();
  return opacity;
}

// The worst one of all characters, over what is behind each.
float ContrastOf(Label& label, const Texture& ground) {
  const float opacity = OpacityOf(label.Object());
  const Rect seen = SeenPartOf(label.Object());
  // The highest possible contrast, so a label without a single character to measure passes.
  float lowest = 21;
  for (const PlacedCharacter& character : label.Layout().Characters) {
    if (!character.IsVisible || (character.Picture && !character.Picture->IsDistances)) continue;
    const Rect area = OnScreen(label.Object(),
                               {character.Corners[0], character.Corners[2] - character.Corners[0]});
    // A character that is only partly in view is skipped as well.
    if (!Contains(seen, area)) continue;
    // Four steps give five points in each direction, 25 for a character, so an uneven ground is
    // judged at its worst point.
    constexpr int steps = 4;
    for (int x = 0; x <= steps; ++x)
      for (int y = 0; y <= steps; ++y) {
        const Vector2 place(static_cast<float>(x) / steps, static_cast<float>(y) / steps);
        const Color behind = At(ground, area.Min + area.Size * place);
        // The text counts as it is seen, mixed with its ground. White at half opacity over black
        // is a middle grey and reaches about 5.3 instead of 21.
        lowest = std::min(
            lowest, Contrast(Lerp(behind, character.Color, character.Color.A * opacity), behind));
      }
  }
  return lowest;
}

}  // namespace

float Contrast(Color a, Color b) {
  const float x = Light(a), y = Light(b);
  // The 0.05 keeps the division valid for black: white on black is 1.05 / 0.05 = 21.
  return (std::max(x, y) + 0.05f) / (std::min(x, y) + 0.05f);
}

// The page is held by reference and its labels by pointer across the waits, so both must stay
// alive until the task is done.
Task<std::vector<std::string>> CheckPage(const SceneObject& page) {
  std::vector<std::string> faults;
  const float unit = Screen::Size().X / Canvas::ReferenceWidth;
  // A tablet is at least one and a half times as wide as a phone, and fingers are as wide as before.
  const bool isTablet = Screen::Size().X / Screen::Size().Y > 0.7f;
  // 96 units on a tablet. With the tolerance, a control is reported below 95 there and below 143
  // on a phone.
  const float smallestTarget = isTablet ? SmallestTarget / 1.5f : SmallestTarget;
  const auto isMasked = [](const SceneObject& object) {
    return object.FindInParents<RectMask>() || object.FindInParents<Mask>();
  };

  for (Selectable* control : page.FindAllInChildren<Selectable>()) {
    const auto* rectangle = dynamic_cast<const UiObject*>(&control->Object());
    if (!rectangle || !control->IsRunning()) continue;
    const std::string name = PathOf(*rectangle);
    Vector2 target;
    for (const Graphic* graphic : rectangle->FindAllInChildren<Graphic>()) {
      if (!graphic->TakesPointer) continue;
      const UiObject& area = graphic->Rect();
      const Vector2 size = OnScreen(area, Inset(area.Rect(), graphic->PointerPadding)).Size / unit;
      // Width and height grow separately over all graphics that take the pointer, so a child may
      // enlarge the target of its control.
      target = {std::max(target.X, size.X), std::max(target.Y, size.Y)};
    }
    if (const float smaller = std::min(target.X, target.Y); smaller < smallestTarget - Tolerance)
      faults.push_back(name + Text(" can be touched on only %.0f units", smaller));
    const Rect place = OnScreen(*rectangle, rectangle->Rect());
    const bool isEverywhere = Contains(place, Screen::SafeArea());  // a tap anywhere will do
    // Inside a mask a control may be scrolled out of view, so its place says nothing.
    if (!isMasked(*rectangle) && !isEverywhere && !Contains(Screen::SafeArea(), place))
      faults.push_back(name + " reaches out of the safe area");
  }

  // What flies past covers a text for a moment only.
  for (ParticleSystem* flying : page.FindAllInChildren<ParticleSystem>()) flying->SetEnabled(false);
  const std::vector<Label*> labels = page.FindAllInChildren<Label>();
  std::vector<Color> tints;
  for (Label* label : labels) {
    // The tints are kept in the order of the labels; the loop after the picture gives them back by
    // the same index.
    tints.push_back(label->Tint());
    label->SetTint(Clear);
  }
  co_await EndOfFrame();
  co_await EndOfFrame();
  const Texture ground = Window::Picture();
  for (size_t i = 0; i < labels.size(); ++i) {
    Label& label = *labels[i];
    // Comes before any `continue`, so that skipped labels get their tint back, too.
    label.SetTint(tints[i]);
    if (!label.IsRunning() || label.Text().empty() || OpacityOf(label.Object()) == 0) continue;
    const std::string name = PathOf(label.Object());
    const Rect area = label.Layout().Area();
    if (!isMasked(label.Object())) {
      // Both areas are in the label's own units here, while the check of the safe area below needs
      // pixels.
      if (!Contains(label.Rect().Rect(), area))
        faults.push_back(name + " is larger than its room: " + label.Text());
      if (!Contains(Screen::SafeArea(), OnScreen(label.Object(), area)))
        faults.push_back(name + " is cut off by the screen: " + label.Text());
    }
    if (label.Outline().Width > 0) continue;  // has a ground of its own
    if (const float contrast = ContrastOf(label, ground); contrast < LowestContrast)
      faults.push_back(name + Text(" has only %.1f to 1: ", contrast) + label.Text());
  }
  co_return faults;
}

}  // namespace game
