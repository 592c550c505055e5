// What a flying score does: it grows, drifts, flies to where scores meet, and ends. A score's
// template has several of these; they are told what happens in their order.
//
// Those whose Init puts the score in its place come before those that move it.
#pragma once

#include <functional>

#include "client/names.h"
#include "engine/math/vector.h"
#include "engine/scene/scene_object.h"
#include "lockstep/frame/handles.h"

namespace client {

class FlyingScoreBehaviour : public Component {
 public:
  Ref<SceneObject> Pivot;  // what is scaled
  int Score = 0;
  lockstep::PlayerHandle ScoreOwner;

  // More points of the same source.
  virtual void UpdateScoreBehaviour(int score, Vector3 position);
  virtual void Init(lockstep::PlayerHandle scoreOwner, int score, float scale, Vector3 position);
  // The merged score's last way.
  virtual void PlayPostMergeBehaviour() {}
  // To where all scores of a move meet. The one that flies there calls `completion` at its end.
  virtual void Merge(float duration, Vector3 target, std::function<void()> completion);

  void OnDestroyed() override;

 protected:
  // That place, as far from the camera as the score stands.
  Vector3 OnOwnPlane(Vector3 position) const;

 private:
  friend FIELDS_OF(FlyingScoreBehaviour, Component, Pivot)
};

}  // namespace client
