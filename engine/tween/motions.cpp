/*
 * Builds tweens that move, turn, scale or resize a scene object, and works out the text that
 * stands part of the way between two others. Movements to a given end hand a getter, a setter and
 * that end to Animate or Change. Movements by an amount, punches and shakes go through Offset
 * instead, with a function from the way to an offset; for punches and shakes Through makes it from
 * a list of swings. PartlyRevealed cuts both of its texts into parts by the same rules, so that
 * tags stay whole.
 */
#include "engine/tween/motions.h"

#include <algorithm>
#include <string_view>

#include "engine/math/random.h"

namespace engine {
namespace {

template <class Value>
Tween Offset(SceneObject& object, Value (SceneObject::*get)() const,
             void (SceneObject::*set)(Value), std::function<Vector3(float way)> offset,
             float seconds) {
  auto tween = std::make_shared<OffsetTween<Value>>();
  // The offset is a Vector3 whatever Value is, so a rotation can be offset by angles.
  tween->OffsetAt = std::move(offset);
  return Launch<Value>(
      std::move(tween), &object, [&object, get] { return (object.*get)(); },
      [&object, set](Value value) { (object.*set)(value); }, seconds);
}

// Through offsets that lie evenly in time, smoothly from each to the next. It begins and ends at
// none.
std::function<Vector3(float)> Through(std::vector<Vector3> offsets) {
  // With none put at both ends, two offsets a and b become four points with three stretches: none
  // to a, a to b, b to none.
  offsets.insert(offsets.begin(), Vector3());
  offsets.push_back({});
  return [offsets = std::move(offsets)](float way) -> Vector3 {
    // The way 1 must not get further: its index would be the last point, and index + 1 would lie
    // outside the list.
    if (way <= 0 || way >= 1) return {};
    // With four points and a way of 0.5 the place is 1.5: index 1, and half of the stretch from
    // the second point to the third.
    const float place = way * static_cast<float>(offsets.size() - 1);
    const auto index = static_cast<size_t>(place);
    return Lerp(offsets[index], offsets[index + 1],
                Eased(Ease::InOutSine, place - static_cast<float>(index)));
  };
}

int Count(int vibrato, float seconds) {
  // At least two, however short the time: 10 a second for 0.5 seconds is 5, but for 0.05 seconds
  // it would be none.
  return std::max(2, static_cast<int>(static_cast<float>(vibrato) * seconds));
}

std::function<Vector3(float)> Shake(Vector3 strength, float seconds, const ShakeOptions& options) {
  // Chance is drawn here, once. The function that comes out holds only the finished jumps, so the
  // same way gives the same offset again.
  std::vector<Vector3> jumps;
  const int count = Count(options.Vibrato, seconds);
  float angle = Random::Range(0, 360);
  for (int i = 0; i < count; ++i) {
    // With five jumps that fade, 1, 0.8, 0.6, 0.4 and 0.2 of the strength are left.
    const float left = options.FadesOut ? 1 - static_cast<float>(i) / static_cast<float>(count) : 1;
    const Vector3 direction(std::cos(angle * ToRadians), std::sin(angle * ToRadians),
                            Random::Range(-1, 1));
    jumps.push_back(direction * strength * left);
    // Half a turn and a stray: with a Randomness of 0 the jumps go to and fro on one line in X and
    // Y.
    angle += 180 + Random::Range(-options.Randomness, options.Randomness);
  }
  return Through(std::move(jumps));
}

}  // namespace

std::function<Vector3(float)> PunchWay(Vector3 blow, float seconds, const PunchOptions& options) {
  std::vector<Vector3> swings;
  const int count = Count(options.Vibrato, seconds);
  for (int i = 0; i < count; ++i) {
    const float left = 1 - static_cast<float>(i) / static_cast<float>(count);
    // Four swings with an Elasticity of 0.5 are 1, -0.375, 0.5 and -0.125 of the blow. With 0 it
    // only comes back to its place and never swings to the other side.
    swings.push_back(blow * (i % 2 == 0 ? left : -left * options.Elasticity));
  }
  return Through(std::move(swings));
}

Tween MoveTo(SceneObject& object, Vector3 position, float seconds) {
  return Animate(object, &SceneObject::Position, &SceneObject::SetPosition, position, seconds);
}
Tween MoveToWorld(SceneObject& object, Vector3 position, float seconds) {
  return Animate(object, &SceneObject::WorldPosition, &SceneObject::SetWorldPosition, position,
                 seconds);
}
Tween MoveAnchoredTo(UiObject& object, Vector2 position, float seconds) {
  return Animate(object, &UiObject::AnchoredPosition, &UiObject::SetAnchoredPosition, position,
                 seconds);
}
Tween SizeTo(UiObject& object, Vector2 sizeDelta, float seconds) {
  return Animate(object, &UiObject::SizeDelta, &UiObject::SetSizeDelta, sizeDelta, seconds);
}
Tween ScaleTo(SceneObject& object, Vector3 scale, float seconds) {
  return Animate(object, &SceneObject::Scale, &SceneObject::SetScale, scale, seconds);
}
Tween TurnTo(SceneObject& object, Vector3 angles, float seconds) {
  return Animate(object, &SceneObject::Angles, &SceneObject::SetAngles, angles, seconds);
}
Tween TurnToWorld(SceneObject& object, Vector3 angles, float seconds) {
  return Change<Vector3>(
      &object, [&object] { return object.WorldRotation().Angles(); },
      [&object](Vector3 value) { object.SetWorldRotation(Quaternion::FromAngles(value)); }, angles,
      seconds);
}

Tween MoveBy(SceneObject& object, Vector3 way, float seconds) {
  return Offset(
      object, &SceneObject::Position, &SceneObject::SetPosition,
      [way](float part) { return way * part; }, seconds);
}
Tween TurnBy(SceneObject& object, Vector3 angles, float seconds) {
  return Offset(
      object, &SceneObject::Rotation, &SceneObject::SetRotation,
      [angles](float part) { return angles * part; }, seconds);
}

Tween PunchPosition(SceneObject& object, Vector3 blow, float seconds, PunchOptions options) {
  return Offset(object, &SceneObject::Position, &SceneObject::SetPosition,
                PunchWay(blow, seconds, options), seconds);
}
Tween PunchAngles(SceneObject& object, Vector3 blow, float seconds, PunchOptions options) {
  return Offset(object, &SceneObject::Rotation, &SceneObject::SetRotation,
                PunchWay(blow, seconds, options), seconds);
}
Tween PunchScale(SceneObject& object, Vector3 blow, float seconds, PunchOptions options) {
  return Offset(object, &SceneObject::Scale, &SceneObject::SetScale,
                PunchWay(blow, seconds, options), seconds);
}
Tween ShakePosition(SceneObject& object, Vector3 strength, float seconds, ShakeOptions options) {
  return Offset(object, &SceneObject::Position, &SceneObject::SetPosition,
                Shake(strength, seconds, options), seconds);
}
Tween ShakeAngles(SceneObject& object, Vector3 strength, float seconds, ShakeOptions options) {
  return Offset(object, &SceneObject::Rotation, &SceneObject::SetRotation,
                Shake(strength, seconds, options), seconds);
}
Tween ShakeScale(SceneObject& object, Vector3 strength, float seconds, ShakeOptions options) {
  return Offset(object, &SceneObject::Scale, &SceneObject::SetScale,
                Shake(strength, seconds, options), seconds);
}

Tween TimeScaleTo(float scale, float seconds) {
  // On the scaled clock it would change its own speed, and from a scale of 0 it would never get
  // going.
  return Animate<float>(Time::Scale, Time::SetScale, scale, seconds).SetClock(Clock::Real);
}

Tween CallAfter(float seconds, std::function<void()> call, Clock clock) {
  Sequence sequence = Sequence::New();
  // The gap is all there is in the sequence, so its end is the moment of the call. Even with 0
  // seconds the call waits for the next step, and killing the tween before then cancels it.
  sequence.AppendGap(seconds);
  return sequence.SetClock(clock).OnComplete(std::move(call));
}

// --- Texts

namespace {

// A character of UTF-8, or a whole tag.
std::string_view NextPart(std::string_view text) {
  // The text must not be empty. A '<' begins a tag only if '>' comes before another '<' and
  // something is between them; otherwise it is a character like others, as the first one in
  // "<b<i>".
  if (text[0] == '<') {
    const size_t end = text.find_first_of("<>", 1);
    if (end != text.npos && text[end] == '>' && end > 1) return text.substr(0, end + 1);
  }
  size_t length = 1;
  while (length < text.size() && (text[length] & 0xC0) == 0x80) ++length;
  return text.substr(0, length);
}

// Sprites take the place of a character, all other tags that of none.
bool IsSeen(std::string_view part) {
  // A single byte is a character even if it is '<', since a tag has at least three.
  return part.size() == 1 || part[0] != '<' || part.starts_with("<sprite");
}

template <class Take>
void EachPart(std::string_view text, const Take& take) {
  // A part is at least one byte long, so this comes to an end.
  for (; !text.empty(); text.remove_prefix(NextPart(text).size())) take(NextPart(text));
}

}  // namespace

std::string PartlyRevealed(const std::string& from, const std::string& to, float part) {
  if (part >= 1) return to;
  size_t length = 0;
  EachPart(to, [&](std::string_view one) { length += IsSeen(one); });
  // Rounded down: half of three characters is one. From "abcd" to "xyz" that gives "xbcd".
  const auto shown = static_cast<size_t>(static_cast<float>(length) * std::max(0.0f, part));
  std::string text;
  size_t index = 0;
  // The index counts only what is seen, as the test before it lets tags through first. So all tags
  // of both texts are there on the way, whatever is shown between them.
  EachPart(to, [&](std::string_view one) {
    if (!IsSeen(one) || index++ < shown) text += one;
  });
  index = 0;
  EachPart(from, [&](std::string_view one) {
    if (!IsSeen(one) || index++ >= shown) text += one;
  });
  return text;
}

}  // namespace engine
