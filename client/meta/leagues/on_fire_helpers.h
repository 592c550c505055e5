// Small parts around the win streak.
#pragma once

#include "client/names.h"
#include "engine/scene/type.h"
#include "protocol/trophy_road.h"

namespace client {

// Goes when its animation is over.
class OnFireBannerController : public Component {
 public:
  void OnFireBannerAnimationComplete() { Object().Destroy(); }
  static void Describe(Type<OnFireBannerController>& type);

 private:
  friend FIELDS_OF(OnFireBannerController, Component)
};

// Explains the streak.
class OnFireClickListener : public Component {
 public:
  void Show();
  static void Describe(Type<OnFireClickListener>& type);

 private:
  friend FIELDS_OF(OnFireClickListener, Component)
};

// For developers: another streak, on this device alone.
class OnFireTester : public Component {
 public:
  static constexpr int64_t Length = 300000;  // of a new streak, in milliseconds

  void ResetStreak();
  void PlusWin();
  void PlusTime();
  void MinusTime();
  static void Describe(Type<OnFireTester>& type);

 private:
  template <class Change>
  static void edit(Change change);

  friend FIELDS_OF(OnFireTester, Component)
};

}  // namespace client
