/*
 * When a turn ends, swaps every alternating bubble for one of its target type and pays its score.
 * The new bubble carries the same component with both types exchanged, so the next turn's end
 * turns it back.
 */
#include "simulation/rules/alternating.h"

#include "simulation/rules/bubble_helper.h"

namespace simulation {

void AlternatingBubbleSystem::OnTurnEnded(Frame& f) {
  // The new ones come in during this pass and so are left out of it.
  f.ForEach<AlternatingBubble, Bubble>(
      [&](EntityHandle entity, AlternatingBubble& alternating, Bubble& bubble) {
        // Copied because the component belongs to the bubble that is about to be replaced.
        const AlternatingBubble alt = alternating;
        const auto* reference = f.TryGet<PlayerReference>(entity);
        const bool hasOwner = reference != nullptr;
        const PlayerHandle owner = hasOwner ? reference->ownPlayer : f.ActivePlayerRef();
        // Paid before the replacement, while the old bubble's position can still be read. Without
        // an owner the active player gets the points.
        if (alt.ScorePerAlternatedBubble >= 1)
          f.Signals().OnScore(owner, alt.ScorePerAlternatedBubble, f.Get<Pose2D>(entity).Position,
                              0, alt.SourceType, uint8_t{0}, false);
        BubbleHelper::ReplaceBubble(
            f, bubble, alt.TargetType, 0, true, true, [&](Frame& frame, EntityHandle created) {
              // A bubble that changes once gets neither owner nor component, so later turns leave
              // it alone.
              if (alt.OneShot) return;
              if (hasOwner) frame.Add(created, PlayerReference{owner});
              frame.Add(created,
                        AlternatingBubble{.SourceType = alt.TargetType,
                                          .TargetType = alt.SourceType,
                                          .ScorePerAlternatedBubble = alt.ScorePerAlternatedBubble,
                                          .OneShot = false});
            });
      });
}

}  // namespace simulation
