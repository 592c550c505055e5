/*
 * Finds what a moving circle strikes among a frame's walls and entities. A cast builds one
 * SweptCircle, tries it on the walls with Strike, then lets FindCandidates sift the entities by a
 * cheap look before DistanceTo does the exact sum. ShapeCast lists the hits, while FirstHit keeps
 * the nearest and settles equal distances as HitList2D::Sort does. Candidates and hit lists reuse
 * memory held per thread, so a span of candidates must be used up before the next cast on that
 * thread.
 */
#include "lockstep/physics/queries.h"

#include <algorithm>
#include <bit>
#include <span>
#include <tuple>
#include <utility>

#include "lockstep/frame/frame_core.h"
#include "lockstep/physics/components.h"
#include "lockstep/physics/sweep.h"

namespace lockstep {
namespace {

thread_local std::vector<ShapeHit2D> spareHits;

// The layer wraps at 32, so that the shift stays within the mask: layer 35 asks for bit 3.
bool HasLayer(int mask, int layer) { return mask >> (layer & 31) & 1; }

// Calls onHit(index, hit) for every wall that is struck.
template <class OnHit>
void CastOnWalls(const FrameCore& f, const SweptCircle& circle, int layerMask, int options,
                 OnHit onHit) {
  if (!f.Context().Map || !(options & QueryOptions::HitStatics)) return;
  const std::vector<StaticCollider2D>& walls = f.Context().Map->StaticColliders;
  for (size_t i = 0; i < walls.size(); ++i)
    if (HasLayer(layerMask, walls[i].Layer))
      if (const std::optional<WallHit> hit = Strike(circle, walls[i]))
        onHit(static_cast<int>(i), *hit);
}

// An entity that may be struck.
struct Candidate {
  const Pose2D* Pose;
  const BodyCollider2D* Collider;
  EntityHandle Entity;
};

// In the entities' order; good until the next call.
std::span<const Candidate> FindCandidates(const FrameCore& f, const SweptCircle& circle,
                                          int layerMask, int options) {
  thread_local std::vector<Candidate> candidates;
  const bool dynamics = options & QueryOptions::HitDynamics;
  const bool kinematics = options & QueryOptions::HitKinematics;
  const bool triggers = options & QueryOptions::HitTriggers;
  // Triggers only widen the other two kinds: HitTriggers by itself finds no entity.
  if (!dynamics && !kinematics) return {};

  // Each one is written down, and the next goes over it unless the circle may strike it: no
  // processor could guess that branch.
  candidates.resize(static_cast<size_t>(f.Count<BodyCollider2D>()) + 1);
  Candidate* end = candidates.data();
  f.Scan<BodyCollider2D, Pose2D>(
      [&, circle](EntityHandle entity, const BodyCollider2D& collider, const Pose2D& pose) {
        end->Pose = &pose;
        end->Collider = &collider;
        end->Entity = entity;
        // Goes on by 1 when the circle may strike and by 0 when not. After yes, no, yes, the third
        // entry has replaced the second and two remain.
        end += circle.MayStrike(pose.Position, collider.Radius);
      });

  const auto isLeftOut = [&](const Candidate& candidate) {
    const BodyCollider2D& collider = *candidate.Collider;
    if (collider.IsDisabled || !HasLayer(layerMask, collider.Layer)) return true;
    if (collider.IsTrigger && !triggers) return true;
    // One of them is set, or the function had returned above. So equal means both, and the body
    // needn't be looked up.
    if (dynamics == kinematics) return false;
    const auto* body = f.TryGet<PhysicalBody2D>(candidate.Entity);
    // Without a body, or with an inactive one, an entity counts as kinematic. When only dynamics
    // are wanted an active body stays; when only kinematics are, it goes.
    return (body && !body->IsInactive) != dynamics;
  };
  // The rest keep their order, and FirstHit relies on that for equal distances.
  return {candidates.data(), std::remove_if(candidates.data(), end, isLeftOut)};
}

ShapeHit2D HitOnWall(const FrameCore& f, const SweptCircle& circle, int index, const WallHit& hit) {
  return {.Entity = {},
          .StaticCollider = index,
          .StaticAsset = f.Context().Map->StaticColliders[static_cast<size_t>(index)].Asset,
          .Point = hit.Center - hit.Normal * circle.Radius,
          .Normal = hit.Normal,
          .Distance = hit.Distance};
}

ShapeHit2D HitOnEntity(const SweptCircle& circle, const Candidate& struck, FixedPoint distance) {
  const FixedVector2 center = struck.Pose->Position;
  // From the struck center to the moving one, so the point below lies on the struck surface even
  // if the circles overlap at distance 0.
  const FixedVector2 normal = FixedVector2::Normalize(circle.At(distance) - center);
  return {.Entity = struck.Entity,
          .StaticCollider = -1,
          .StaticAsset = {},
          .Point = center + normal * struck.Collider->Radius,
          .Normal = normal,
          .Distance = distance};
}

}  // namespace

// Leaves an empty vector behind, so a second list that lives at the same time gets memory of its
// own. The spare one may still hold old hits, hence the clear.
HitList2D::HitList2D() : hits(std::exchange(spareHits, {})) { hits.clear(); }

HitList2D::~HitList2D() {
  // The larger buffer stays with the thread; the smaller is freed with this list.
  if (hits.capacity() > spareHits.capacity()) spareHits.swap(hits);
}

void HitList2D::Sort() {
  // By distance, then in the order of the list. A stable sort would ask the heap for memory.
  std::ranges::sort(hits, {}, [](const ShapeHit2D& hit) {
    // False sorts before true, so a wall precedes an entity at the same distance. Entities share
    // -1 as StaticCollider, which leaves the decision to their index.
    return std::tuple(hit.Distance, !hit.IsStatic(), hit.StaticCollider, hit.Entity.Index);
  });
}

HitList2D PhysicsQueries2D::ShapeCast(const FrameCore& f, FixedVector2 origin, FixedPoint,
                                      CollisionShape2D shape, FixedVector2 translation,
                                      int layerMask, int options) {
  const SweptCircle circle(origin, translation, shape.Radius);
  HitList2D hits;
  CastOnWalls(f, circle, layerMask, options,
              [&](int index, const WallHit& hit) { hits.Add(HitOnWall(f, circle, index, hit)); });
  for (const Candidate& candidate : FindCandidates(f, circle, layerMask, options))
    if (const auto distance =
            DistanceTo(circle, candidate.Pose->Position, candidate.Collider->Radius))
      hits.Add(HitOnEntity(circle, candidate, *distance));
  return hits;
}

std::optional<ShapeHit2D> PhysicsQueries2D::FirstHit(const FrameCore& f, FixedVector2 origin,
                                                     CollisionShape2D shape,
                                                     FixedVector2 translation, int layerMask,
                                                     int options) {
  const SweptCircle circle(origin, translation, shape.Radius);
  // One raw step past the end, so that the strict comparisons below still accept a hit at exactly
  // Length.
  FixedPoint nearest = circle.Length + FixedPoint::FromRaw(1);
  int wall = -1;
  WallHit wallHit;
  CastOnWalls(f, circle, layerMask, options, [&](int index, const WallHit& hit) {
    if (hit.Distance < nearest) nearest = hit.Distance, wall = index, wallHit = hit;
  });

  // A circle is struck before its center is level with the moving one. So whoever's near side lies
  // behind another's center needs no closer look.
  const std::span<const Candidate> candidates = FindCandidates(f, circle, layerMask, options);
  // Kept apart from nearest: a center's place only bounds where a hit must come, and is not itself
  // the distance of one.
  FixedPoint enough = nearest;
  for (const Candidate& candidate : candidates) {
    const FixedPoint along = circle.Along(candidate.Pose->Position);
    if (along > 0 && along < enough) enough = along;
  }
  const Candidate* struck = nullptr;
  for (const Candidate& candidate : candidates) {
    const FixedPoint radius = candidate.Collider->Radius;
    // With centers 3 and 9 along the way and all radii 0.5, enough is 3. The second can't be
    // struck before 9 - 0.5 - 0.5 = 8, so its square root is spared.
    if (circle.Along(candidate.Pose->Position) - circle.Radius - radius > enough) continue;
    const auto distance = DistanceTo(circle, candidate.Pose->Position, radius);
    if (distance && *distance < nearest) nearest = *distance, struck = &candidate;
  }
  // Set only by a hit strictly nearer than the best wall, so the wall wins a tie, as it does in
  // Sort.
  if (struck) return HitOnEntity(circle, *struck, nearest);
  if (wall >= 0) return HitOnWall(f, circle, wall, wallHit);
  return std::nullopt;
}

}  // namespace lockstep
