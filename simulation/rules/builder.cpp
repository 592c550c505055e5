/*
 * Turns the settings gathered by the chained setters into a live bubble entity. The two
 * starting-place setters share one flag, so exactly one of them must be called before Build, and a
 * type must be set too; otherwise an Error is thrown. Build looks up the template, creates the
 * entity, fills in its components, joins it to the board if wanted, and only then lets the
 * callback and the type's behaviour see it.
 */
#include "simulation/rules/builder.h"

#include "base/log.h"
#include "lockstep/data/entity_template.h"
#include "simulation/behaviours/registry.h"
#include "simulation/rules/board.h"

namespace simulation {

using base::Error;
using base::ErrorKind;

BubbleBuilder& BubbleBuilder::SetStartingWorldPosition(FixedVector2 value) {
  if (hasStartingPosition)
    throw Error(ErrorKind::InvalidOperation, "Already has starting position");
  startingWorldPos = value;
  hasStartingPosition = true;
  return *this;
}

BubbleBuilder& BubbleBuilder::SetStartingBoardIndex(int value) {
  if (hasStartingPosition)
    throw Error(ErrorKind::InvalidOperation, "Already has starting position");
  startingBoardIndex = static_cast<int16_t>(value);
  hasStartingPosition = true;
  // A cell implies the board. SetAddToBoard(false) has to come after this call to have an effect,
  // as an earlier value is overwritten here.
  addToBoard = true;
  return *this;
}

BubbleBuilder& BubbleBuilder::OnAddComponents(ComponentsCallback callback) {
  if (onComponentsAddCallback)
    base::Log::Write(base::LogKind::Warning,
                     "Multiple BubbleBuilder.OnAddComponents called, should only be called once");
  onComponentsAddCallback = std::move(callback);
  return *this;
}

BubbleBuilder::CreationResult BubbleBuilder::Build(Frame& f) const {
  if (!type) throw Error(ErrorKind::InvalidOperation, "Missing BubbleType");
  if (!hasStartingPosition)
    throw Error(ErrorKind::InvalidOperation, "Doesn't have starting position");

  // Both lookups come before Create, so a type without a config or template throws while no entity
  // exists yet. A detached bubble needs its config as well, though its template is the common one.
  const BubbleConfig* config = f.GameDataCache().ConfigOf(*type);
  if (!config)
    throw Error(ErrorKind::KeyNotFound, "the catalogue has no bubble " + base::NameOf(*type));
  const auto* prototype =
      f.FindAsset(isDetached ? f.BasicGameConfig().Bubble.DetachedBubble : config->EntityPrototype);
  if (!prototype)
    throw Error(ErrorKind::KeyNotFound, "the bubble " + base::NameOf(*type) + " has no template");

  const EntityHandle entity = lockstep::Create(f, *prototype);
  Bubble& bubble = f.Get<Bubble>(entity);
  bubble.entity = entity;
  bubble.Type = *type;
  bubble.SubType = subType;
  // A bubble that isn't added to the board reaches the callback and its behaviour with -1, no
  // cell.
  bubble.BoardIndex = -1;
  bubble.Priority = f.GameDataCache().BubblePriorities[static_cast<size_t>(*type)];
  bubble.isWithoutScore = isWithoutScore;
  bubble.highlight = highlight;

  BubbleBoard& board = f.Board();
  const FixedVector2 position =
      startingWorldPos ? *startingWorldPos : board.GetWorldCoord(f, startingBoardIndex);
  if (auto* pose = f.TryGet<Pose2D>(entity)) {
    pose->Position = position;
    const SpecialBubbleConfig* special = f.GameDataCache().SpecialConfigOf(*type);
    if (special && special->CanRotate) pose->Rotation = angle;
  }
  // A zero velocity counts as not set and leaves the body as its template made it.
  if (auto* body = f.TryGet<PhysicalBody2D>(entity); body && initialVelocity != FixedVector2{})
    body->Velocity = initialVelocity;
  // Without a starting cell, the cell is looked up from the world position.
  if (addToBoard)
    board.Add(f, bubble,
              startingBoardIndex != -1 ? startingBoardIndex : board.GetIndex(f, position, true));
  if (onComponentsAddCallback) onComponentsAddCallback(f, entity);

  behaviours::BubbleBehaviorManager::Get(bubble.Type).OnCreated(f, bubble);
  if (injected) behaviours::BubbleBehaviorManager::Get(bubble.Type).OnInjected(f, bubble);
  return {entity, &bubble};
}

}  // namespace simulation
