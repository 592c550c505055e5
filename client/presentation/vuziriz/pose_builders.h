// The steps that move, turn or size an object.
#pragma once

#include "client/presentation/vuziriz/vuziriz_builder.h"
#include "engine/tween/motions.h"

namespace client {

// What a step gives back of its object's pose when it is reset.
struct PoseParts {
  // Bits to be combined: Place | Size is 1 | 4 = 5, which gives back position and scale but leaves
  // the rotation.
  static constexpr int Place = 1, Turn = 2, Size = 4;
};

// Finds the target, keeps its pose and gives it back, so that a simple step needs just a Build.
// All three parts of the pose are kept whatever Parts says; Parts only chooses what Reset writes.
template <class P, int Parts = PoseParts::Place>
class PoseVuzirizBuilder : public VuzirizBuilder {
 public:
  using Properties = P;
  using VuzirizBuilder::VuzirizBuilder;

  // Keeps the pose already: a reset may come before anything was measured.
  void Initialize() override {
    properties = &Definition->PropertiesAs<P>();
    target = properties->Target ? properties->Target : Target;
    // Named with its class so that an override isn't called: the one of
    // MoveToObjectByNameVuzirizBuilder would use a moveTarget that isn't found yet.
    PoseVuzirizBuilder::Measure();
  }
  void Measure() override {
    initialPosition = target->Position();
    initialRotation = target->Rotation();
    initialScale = target->Scale();
  }
  void Reset() override {
    if (!target) return;
    if (Parts & PoseParts::Place) target->SetPosition(initialPosition);
    if (Parts & PoseParts::Turn) target->SetRotation(initialRotation);
    if (Parts & PoseParts::Size) target->SetScale(initialScale);
  }

 protected:
  Tween step(Tween tween) const {
    return withEvents(tween.SetDelay(properties->Delay).SetEase(properties->Ease));
  }
  Tween stepWithOvershoot(Tween tween) const {
    return step(std::move(tween)).SetEase(properties->Ease, properties->Overshoot);
  }

  P* properties = nullptr;  // of the definition
  Ref<SceneObject> target;
  Vector3 initialPosition;
  Quaternion initialRotation;
  Vector3 initialScale;
};

// --- Moves

class MoveFromToVuzirizBuilder : public PoseVuzirizBuilder<MoveFromToProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  void Measure() override {
    // Keeps the pose before the jump to From; in the other order Reset would go back to From
    // instead.
    PoseVuzirizBuilder::Measure();
    target->SetPosition(properties->From);
  }
  Tween Build() override { return step(MoveTo(*target, properties->To, properties->Duration)); }
};

class MoveToVuzirizBuilder : public PoseVuzirizBuilder<MoveToProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  Tween Build() override { return step(MoveTo(*target, properties->To, properties->Duration)); }
};

class MoveToObjectVuzirizBuilder : public PoseVuzirizBuilder<MoveToObjectProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  Tween Build() override {
    // The other object's place is read at Build; if that one moves later, the end stays where it
    // was.
    return step(MoveToWorld(*target, properties->To->WorldPosition(), properties->Duration));
  }
};

// Always moves the sequence's own object, to where the other one is when it is measured.
class MoveToObjectByNameVuzirizBuilder : public PoseVuzirizBuilder<MoveToObjectByNameProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  void Initialize() override {
    PoseVuzirizBuilder::Initialize();
    // The base may have chosen an authored target. It is replaced, and measured again so that
    // Reset has the pose of the right object.
    target = Target;
    PoseVuzirizBuilder::Measure();
    moveTarget = FindObject(properties->MoveToName);
    if (!moveTarget)
      throw base::Error("Tried to move to object " + properties->MoveToName +
                        ", but it was not found");
  }
  void Measure() override {
    PoseVuzirizBuilder::Measure();
    targetPosition = moveTarget->WorldPosition();
  }
  Tween Build() override {
    return step(MoveToWorld(*target, targetPosition, properties->Duration));
  }

 private:
  Ref<SceneObject> moveTarget;
  Vector3 targetPosition;
};

class ReturnToPositionVuzirizBuilder : public PoseVuzirizBuilder<ReturnToPositionProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  Tween Build() override {
    // The end is the place kept by the last measure, so this undoes what other steps have moved
    // since then.
    return stepWithOvershoot(MoveTo(*target, initialPosition, properties->Duration));
  }
};

class MoveToOffsetVuzirizBuilder : public PoseVuzirizBuilder<OffsetProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  Tween Build() override {
    // Counted from where the object stands at Build: at x 10 with an offset of 5 it ends at 15,
    // and a build made there ends at 20.
    const Vector3 end = target->Position() + properties->Offset;
    Sequence whole = Sequence::New();
    whole.Append(withStart(MoveTo(*target, end, properties->Duration)
                               .SetDelay(properties->Delay)
                               .SetEase(properties->Ease, properties->Overshoot)));
    return withEnd(whole);
  }
};

// Puts the object beside its place, and has it come back.
class ReturnFromOffsetVuzirizBuilder : public PoseVuzirizBuilder<OffsetProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  Tween Build() override;

 private:
  // Puts the object at its place plus the offset, keeping that place first unless isAway says it
  // is already known.
  void leave();
  // It stands somewhere on its way: the run was cut short or taken back. Its place is the one that
  // was kept, not this one.
  bool isAway = false;
};

// --- Sizes and turns

class ScaleVuzirizBuilder : public PoseVuzirizBuilder<ScaleProperties, PoseParts::Size> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  // Reset gives back the scale alone, so it doesn't undo a move or a turn that another step made.
  Tween Build() override {
    return stepWithOvershoot(ScaleTo(*target, properties->To, properties->Duration));
  }
};

// To angles in the world, whatever its parents do.
class RotationVuzirizBuilder : public PoseVuzirizBuilder<RotateProperties> {
 public:
  using PoseVuzirizBuilder::PoseVuzirizBuilder;
  // Replaces the base's Measure without calling it: only the world rotation is kept anew.
  void Measure() override { initialWorldRotation = target->WorldRotation(); }
  void Initialize() override {
    PoseVuzirizBuilder::Initialize();
    // The base's Initialize runs its own Measure, not this one, and a reset may come before the
    // next measure.
    Measure();
  }
  Tween Build() override {
    // Rotations counts full turns: 0.25 about an axis becomes an angle of 90.
    return step(TurnToWorld(*target, properties->Rotations * 360, properties->Duration));
  }
  void Reset() override {
    // Doesn't look at Parts, whose default here would give back the position.
    if (target) target->SetWorldRotation(initialWorldRotation);
  }

 private:
  Quaternion initialWorldRotation;
};

// --- Shakes and punches

template <auto Motion, int Parts>
class ShakeBuilder : public PoseVuzirizBuilder<ShakeVuzirizProperties, Parts> {
 public:
  using PoseVuzirizBuilder<ShakeVuzirizProperties, Parts>::PoseVuzirizBuilder;
  Tween Build() override {
    // The base depends on the template's arguments, so its members need this-> to be found.
    const ShakeVuzirizProperties& own = *this->properties;
    // One number shakes all axes alike: a strength of 0.5 becomes (0.5, 0.5, 0.5).
    return this->step(Motion(*this->target, One * own.Strength, own.Duration,
                             {own.Vibrato, own.Randomness, own.FadeOut}));
  }
};
using ShakeScaleVuzirizBuilder = ShakeBuilder<ShakeScale, PoseParts::Place | PoseParts::Size>;
using ShakeRotationVuzirizBuilder = ShakeBuilder<ShakeAngles, PoseParts::Place | PoseParts::Turn>;
using ShakePositionVuzirizBuilder = ShakeBuilder<ShakePosition, PoseParts::Place>;

// The authored Punch is passed on as it is, where a shake makes its vector from a single strength.
template <auto Motion, int Parts>
class PunchBuilder : public PoseVuzirizBuilder<PunchVuzirizProperties, Parts> {
 public:
  using PoseVuzirizBuilder<PunchVuzirizProperties, Parts>::PoseVuzirizBuilder;
  Tween Build() override {
    const PunchVuzirizProperties& own = *this->properties;
    return this->step(
        Motion(*this->target, own.Punch, own.Duration, {own.Vibrato, own.Elasticity}));
  }
};
using PunchScaleVuzirizBuilder = PunchBuilder<PunchScale, PoseParts::Size>;
using PunchRotationVuzirizBuilder = PunchBuilder<PunchAngles, PoseParts::Place | PoseParts::Turn>;
using PunchPositionVuzirizBuilder = PunchBuilder<PunchPosition, PoseParts::Place>;

}  // namespace client
