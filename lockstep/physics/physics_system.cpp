/*
 * Carries the bodies of a frame through one tick: they are accelerated and moved within the walls,
 * obstacles in their range are gathered, touching pairs are set against those of the last tick,
 * then systems are told, and at last velocities and overlaps are put right. A Step hands the
 * circles, known pairs and contacts on by reference. Contacts point into the circles, so these
 * must be complete before the search begins. The rules may destroy entities in their calls, so
 * later phases look again before they act.
 */
#include "lockstep/physics/physics_system.h"

#include <algorithm>
#include <span>
#include <vector>

#include "lockstep/data/sim_settings.h"
#include "lockstep/physics/components.h"
#include "lockstep/physics/physics_callbacks.h"
#include "lockstep/physics/sweep.h"

namespace lockstep {
namespace {

// Two that touch go on doing so up to this distance, so that rounding doesn't part them.
constexpr FixedPoint touchingGap = FixedPoint::FromRaw(64);

// A collider as this step finds it. The pointers stay good for the whole tick, also when the rules
// destroy the entity meanwhile.
struct Circle {
  EntityHandle Entity;
  Pose2D* Pose;
  const BodyCollider2D* Collider;
  PhysicalBody2D* Body;  // null for an obstacle
  FixedVector2 From;     // before the step
  FixedVector2 To;       // where the step has put it
};

// Where a circle has been in this step. Quicker to compare than circles are.
struct Box {
  FixedVector2 Low, High;

  // Grown by touchingGap, so that two that still touch aren't sorted out before the exact test.
  static Box Around(FixedVector2 from, FixedVector2 to, FixedPoint radius) {
    radius += touchingGap;
    return {{FixedMath::Min(from.X, to.X) - radius, FixedMath::Min(from.Y, to.Y) - radius},
            {FixedMath::Max(from.X, to.X) + radius, FixedMath::Max(from.Y, to.Y) + radius}};
  }
  bool Meets(const Box& other) const {
    return Low.X <= other.High.X && other.Low.X <= High.X && Low.Y <= other.High.Y &&
           other.Low.Y <= High.Y;
  }
};
Box BoxOf(const Circle& circle) {
  return Box::Around(circle.From, circle.To, circle.Collider->Radius);
}

struct Contact {
  TouchingPair Pair;
  Circle* First;        // a body
  Circle* Second;       // null for a wall
  FixedVector2 Normal;  // from the second toward the first
  bool IsNew;
};

struct KnownPair {
  TouchingPair Pair;
  bool IsOver = true;  // until it is found again
};

struct Step {
  FrameCore& F;
  const SimSettings& Settings;
  std::span<const StaticCollider2D> Walls;
  std::vector<Circle>& Circles;    // bodies, then the obstacles that they could meet
  // FindContacts searches this by halves, so it must be in rising order of Entity.Index. It has
  // the order in which the last tick wrote its contacts, which is that of the bodies.
  std::vector<KnownPair>& Known;   // from the last step, by body
  std::vector<Contact>& Contacts;  // of this one, by body
};

// Mask 66 has bits 1 and 6 set: 66 >> 6 & 1 is 1, 66 >> 0 & 1 is 0. The & 31 keeps the shift
// within the width of the mask.
bool HasLayer(uint32_t mask, int layer) { return mask >> (layer & 31) & 1; }

// ---- integrate

void Accelerate(const Step& step, PhysicalBody2D& body) {
  const FixedPoint seconds = step.F.DeltaTime(), most = step.Settings.MaxSpeed;
  FixedVector2 velocity = body.Velocity + step.Settings.Gravity * (body.GravityScale * seconds);
  // Divides by Mass just when a force was gathered: 128 / 4 for 1/64 s adds 0.5.
  if (body.Force != FixedVector2{})
    velocity += FixedVector2{body.Force.X / body.Mass, body.Force.Y / body.Mass} * seconds;
  body.Velocity = {FixedMath::Clamp(velocity.X, -most, most),
                   FixedMath::Clamp(velocity.Y, -most, most)};
  body.Force = {};
}

// Goes as far as the walls allow, then on along them.
FixedVector2 GoWithinWalls(const Step& step, const Circle& circle, FixedVector2 way) {
  const uint32_t layers = step.Settings.LayersMetBy(circle.Collider->Layer);
  FixedVector2 from = circle.To;
  // Each hit takes one turn: up to the wall, then the rest of the way along it. In a corner two
  // walls take a turn each. After four hits what is left of the way is dropped.
  for (int turn = 0; turn < 4 && way != FixedVector2{}; ++turn) {
    const SweptCircle swept(from, way, circle.Collider->Radius);
    std::optional<WallHit> nearest;
    for (const StaticCollider2D& wall : step.Walls) {
      if (!HasLayer(layers, wall.Layer)) continue;
      const std::optional<WallHit> hit = Strike(swept, wall);
      if (hit && (!nearest || hit->Distance < nearest->Distance)) nearest = hit;
    }
    if (!nearest) return from + way;
    from = nearest->Center;
    // Of a way of 3 that strikes after 1, (3 - 1) / 3 is left. Then the part that goes into the
    // wall is taken out: (2, -1) on a floor with normal (0, 1) becomes (2, 0).
    way *= (swept.Length - nearest->Distance) / swept.Length;
    way -= nearest->Normal * FixedVector2::Dot(way, nearest->Normal);
  }
  return from;
}

void MoveTo(Circle& circle, FixedVector2 position) { circle.To = circle.Pose->Position = position; }

void Integrate(const Step& step) {
  step.F.Scan<PhysicalBody2D, Pose2D>([&](EntityHandle entity, PhysicalBody2D& body, Pose2D& pose) {
    // A force added meanwhile stays gathered until the body is active again, as Accelerate is what
    // clears it.
    if (body.IsInactive) return;
    Accelerate(step, body);
    const FixedVector2 way = body.Velocity * step.F.DeltaTime();
    const auto* collider = step.F.TryGet<BodyCollider2D>(entity);
    // Without a Circle neither walls nor others stop it, and no contact is found.
    if (!collider || collider->IsDisabled) {
      pose.Position += way;
      return;
    }
    Circle& circle = step.Circles.emplace_back(
        Circle{entity, &pose, collider, &body, pose.Position, pose.Position});
    MoveTo(circle, collider->IsTrigger ? circle.To + way : GoWithinWalls(step, circle, way));
  });
}

void AddObstacles(const Step& step) {
  const size_t bodyCount = step.Circles.size();
  if (bodyCount == 0) return;
  uint32_t layers = 0;
  Box all = BoxOf(step.Circles[0]);
  for (const Circle& body : step.Circles) {
    layers |= step.Settings.LayersMetBy(body.Collider->Layer);
    const Box box = BoxOf(body);
    all = {{FixedMath::Min(all.Low.X, box.Low.X), FixedMath::Min(all.Low.Y, box.Low.Y)},
           {FixedMath::Max(all.High.X, box.High.X), FixedMath::Max(all.High.Y, box.High.Y)}};
  }
  step.F.Scan<BodyCollider2D, Pose2D>(
      [&](EntityHandle entity, const BodyCollider2D& collider, Pose2D& pose) {
        const FixedVector2 center = pose.Position;
        if (!HasLayer(layers, collider.Layer) || collider.IsDisabled) return;
        if (!all.Meets(Box::Around(center, center, collider.Radius))) return;
        const auto* body = step.F.TryGet<PhysicalBody2D>(entity);
        // Active bodies are in the list already; a second entry would make them meet themselves.
        // An inactive one comes in with no Body, as an obstacle.
        if (!body || body->IsInactive)
          step.Circles.push_back({entity, &pose, &collider, nullptr, center, center});
      });
}

// ---- find contacts

// A contact begins when one runs into the other, and lasts as long as they touch.
void FindContacts(const Step& step, size_t body) {
  Circle& first = step.Circles[body];
  const Box box = BoxOf(first);
  const uint32_t layers = step.Settings.LayersMetBy(first.Collider->Layer);
  const std::span<KnownPair> ofFirst =
      std::ranges::equal_range(step.Known, first.Entity.Index, {},
                               [](const KnownPair& known) { return known.Pair.Entity.Index; });
  const auto add = [&](const TouchingPair& pair, Circle* second, FixedVector2 normal, bool isStruck,
                       bool isTouching) {
    // Equal pairs agree in IsTrigger, too. When a collider turns into a trigger, the pair is a new
    // one and the old one ends.
    const auto before = std::ranges::find(ofFirst, pair, &KnownPair::Pair);
    const bool isNew = before == ofFirst.end();
    if (!isStruck && (isNew || !isTouching)) return;
    if (!isNew) before->IsOver = false;
    step.Contacts.push_back({pair, &first, second, normal, isNew});
  };

  for (size_t i = 0; i < step.Walls.size(); ++i) {
    if (!HasLayer(layers, step.Walls[i].Layer)) continue;
    // Integrate has stopped the body at the wall, but its velocity is still the one it came with:
    // (12, 3) against the normal (-1, 0) gives -12, which is a strike.
    const auto [gap, normal] = GapTo(step.Walls[i], first.To, first.Collider->Radius);
    if (gap > touchingGap) continue;
    add({first.Entity, {}, static_cast<int32_t>(i), first.Collider->IsTrigger}, nullptr, normal,
        FixedVector2::Dot(first.Body->Velocity, normal) < 0, true);
  }

  // Starting behind the body finds a pair of bodies once, the earlier one first. The next tick has
  // to build the same pair to know it again.
  for (Circle& second : std::span(step.Circles).subspan(body + 1)) {
    if (!HasLayer(layers, second.Collider->Layer)) continue;
    if (!box.Meets(BoxOf(second))) continue;
    // Seen from the second, as if it stood still.
    const FixedVector2 from = first.From - second.From, to = first.To - second.To;
    const FixedPoint reach = first.Collider->Radius + second.Collider->Radius;
    // Both radii go to the moving circle, so the other is a point at the origin. From 0 to 3 past
    // one at 1.9 with reach 1: from is -1.9, to is 1.1, and it strikes after 0.9.
    const SweptCircle swept(from, to - from, reach);
    const std::optional<FixedPoint> distance = DistanceTo(swept, {}, 0);
    // The normal is taken where they struck. At the end of the step a fast one may be on the far
    // side, where it would point the wrong way.
    add({first.Entity, second.Entity, -1, first.Collider->IsTrigger || second.Collider->IsTrigger},
        &second, FixedVector2::Normalize(distance ? swept.At(*distance) : to), distance.has_value(),
        to.Magnitude() <= reach + touchingGap);
  }
}

// ---- tell the systems

// What the rules have destroyed or switched off is in no contact any more.
bool IsThere(const Step& step, const Circle& circle) {
  return step.F.TryGet<BodyCollider2D>(circle.Entity) == circle.Collider &&
         !circle.Collider->IsDisabled;
}
bool IsThere(const Step& step, const Contact& contact) {
  return IsThere(step, *contact.First) && (!contact.Second || IsThere(step, *contact.Second));
}

template <class Info>
void Tell(const Step& step, const TouchingPair& pair, EntityHandle self,
          void (PhysicsReceiver2D::*operation)(FrameCore&, const Info&), Info info) {
  const auto* collider = step.F.TryGet<BodyCollider2D>(self);
  if (!collider || !collider->HasCallbacks) return;
  info.Entity = self;
  info.Other = self == pair.Entity ? pair.Other : pair.Entity;
  info.StaticCollider = pair.StaticCollider;
  // A pair from the last tick is looked up among the walls of this one, so their places must not
  // change in between.
  if (info.IsStatic())
    info.StaticAsset = step.Walls[static_cast<size_t>(info.StaticCollider)].Asset;
  step.F.Raise(operation, info);
}

void TellExit(const Step& step, const TouchingPair& pair) {
  // Asked before each of the two calls, as the first may destroy either. One whose collider is
  // switched off still exists, so its exit is told.
  for (const EntityHandle self : {pair.Entity, pair.Other})
    if (step.F.Exists(pair.Entity) && (pair.Other.IsNone() || step.F.Exists(pair.Other)))
      Tell(step, pair, self, &PhysicsReceiver2D::RaiseCollisionExit, {});
}

void TellContact(const Step& step, const Contact& contact) {
  const TouchingPair& pair = contact.Pair;
  for (const EntityHandle self : {pair.Entity, pair.Other}) {
    if (!IsThere(step, contact)) return;
    CollisionContact2D info;
    info.Normal = self == pair.Entity ? contact.Normal : -contact.Normal;
    if (!pair.IsTrigger)
      Tell(step, pair, self,
           contact.IsNew ? &PhysicsReceiver2D::RaiseCollisionEnter
                         : &PhysicsReceiver2D::RaiseCollision,
           info);
    else if (contact.IsNew)
      Tell(step, pair, self, &PhysicsReceiver2D::RaiseTriggerEnter, {});
  }
}

// ---- respond

// None for what a contact doesn't move.
PhysicalBody2D* BodyOf(const Step& step, const Circle* circle) {
  if (!circle || !circle->Body || circle->Body->IsInactive) return nullptr;
  return step.F.TryGet<PhysicalBody2D>(circle->Entity) == circle->Body ? circle->Body : nullptr;
}

void Push(const Step& step, Circle& circle, FixedVector2 way) {
  if (circle.Pose->Position != circle.To) return;  // the rules have put it elsewhere
  // Goes by the walls again, so that a neighbour can't press it out through one.
  MoveTo(circle, GoWithinWalls(step, circle, way));
}

void Respond(const Step& step, const Contact& contact) {
  if (contact.Pair.IsTrigger || !IsThere(step, contact)) return;
  PhysicalBody2D *first = BodyOf(step, contact.First), *second = BodyOf(step, contact.Second);
  if (!first && !second) return;
  PhysicalBody2D unmoved;
  unmoved.GravityScale = 0;
  const PhysicalBody2D &a = first ? *first : unmoved, &b = second ? *second : unmoved;
  const BodyCollider2D& one = *contact.First->Collider;
  const BodyCollider2D& other = contact.Second ? *contact.Second->Collider : one;

  const FixedVector2 normal = contact.Normal, along{-normal.Y, normal.X};
  const FixedVector2 velocity = a.Velocity - b.Velocity;
  // Velocities are read now, after the calls and the contacts before this one. Whoever turned
  // round in a call gets a negative value here and is left alone.
  const FixedPoint inward = -FixedVector2::Dot(velocity, normal);
  if (inward <= 0) return;  // they part already

  // What gravity has added in this very step doesn't bounce, else nothing would ever lie still.
  const FixedPoint fall = -FixedVector2::Dot(step.Settings.Gravity, normal) * step.F.DeltaTime() *
                          (a.GravityScale - b.GravityScale);
  // Inward 5, of which gravity 1, and Restitution 0.5: back is 2, the change along the normal is
  // 7, and it leaves at 2. When inward is all gravity, back is 0.
  const FixedPoint back = FixedMath::Max(0, inward - FixedMath::Max(0, fall)) *
                          FixedMath::Max(one.Restitution, other.Restitution);
  // At most this much sideways speed is taken: 7 * 0.5 = 3.5. What glides slower stops instead of
  // turning back.
  const FixedPoint grip = (inward + back) * FixedMath::Max(one.Friction, other.Friction);
  const FixedVector2 change =
      normal * (inward + back) -
      along * FixedMath::Clamp(FixedVector2::Dot(velocity, along), -grip, grip);
  const FixedPoint share = !second  ? FixedPoint(1)
                           : !first ? FixedPoint()
                                    : b.Mass / (a.Mass + b.Mass);
  if (first) first->Velocity += change * share;
  if (second) second->Velocity -= change * (1 - share);

  // Out of each other, too, as far as the step has let them in.
  if (!contact.Second) return;
  const FixedVector2 apart = contact.First->To - contact.Second->To;
  // Measured along the normal of the strike. One that ended 1.1 past the other with reach 1 gives
  // 1 + 1.1 = 2.1, which puts it back on the side it came from.
  const FixedPoint overlap = one.Radius + other.Radius - FixedVector2::Dot(apart, normal);
  if (overlap <= 0) return;
  if (first) Push(step, *contact.First, normal * (overlap * share));
  if (second) Push(step, *contact.Second, -normal * (overlap * (1 - share)));
}

void Rest(const Step& step, PhysicalBody2D& body) {
  const FixedPoint slow = step.Settings.SleepSpeed;
  const bool isSlow =
      FixedMath::Abs(body.Velocity.X) <= slow && FixedMath::Abs(body.Velocity.Y) <= slow;
  // One fast tick starts the count afresh. It stops at SleepTicks, where the body counts as
  // asleep; Integrate moves it all the same, so gravity and the floor go on working on it.
  body.SlowTicks =
      isSlow && !body.IsInactive ? std::min(body.SlowTicks + 1, step.Settings.SleepTicks) : 0;
  body.IsAsleep = body.SlowTicks == step.Settings.SleepTicks;
}

}  // namespace

void PhysicsSystem2D::Tick(FrameCore& f) {
  const auto* before = f.TrySingleton<PhysicsContacts>();
  if (f.Count<PhysicalBody2D>() == 0 && (!before || f.ListOf(before->PairsPtr).IsEmpty())) return;
  // Kept between ticks for their memory alone: what they hold points into an earlier step, so it
  // is cleared first.
  thread_local std::vector<Circle> circles;
  thread_local std::vector<KnownPair> known;
  thread_local std::vector<Contact> contacts;
  circles.clear(), known.clear(), contacts.clear();

  // The frame holds the pairs, so a frame that is copied back brings its contacts along.
  auto& memory = f.Singleton<PhysicsContacts>().PairsPtr;
  const FrameList<TouchingPair> pairs =
      memory.IsAllocated() ? f.ListOf(memory) : f.AllocateList(memory);
  for (const TouchingPair& pair : pairs) known.push_back({.Pair = pair});
  pairs.Clear();

  static const SimSettings standard;
  const Step step{f,
                  f.Context().Settings ? *f.Context().Settings : standard,
                  f.Context().Map ? std::span(f.Context().Map->StaticColliders)
                                  : std::span<const StaticCollider2D>(),
                  circles,
                  known,
                  contacts};
  Integrate(step);
  const size_t bodyCount = circles.size();
  AddObstacles(step);
  for (size_t body = 0; body < bodyCount; ++body) FindContacts(step, body);
  // Noted before the calls. A pair whose other is switched off in one is thus known in the next
  // tick, where it gets its exit.
  for (const Contact& contact : contacts) pairs.Add(contact.Pair);

  for (const auto& [pair, isOver] : known)
    if (isOver && !pair.IsTrigger) TellExit(step, pair);
  for (const Contact& contact : contacts) TellContact(step, contact);
  // A loop of its own, so that no listener sees a velocity that the response to another contact
  // has changed. The contacts work one after the other on what those before have left.
  for (const Contact& contact : contacts) Respond(step, contact);
  f.Scan<PhysicalBody2D>([&](EntityHandle, PhysicalBody2D& body) { Rest(step, body); });
}

}  // namespace lockstep
