/*
 * Brings the league's bar, badges, trophy count and season texts together. InitializeByTrophies
 * must come first: it fills the track, whose range every later fill level is measured against, and
 * sets the count that AnimateProgress starts from. AnimateProgress then plays the effect, moves
 * bar and count together and at last marks the milestones reached on the way, which stay so until
 * HandleRewardsClaimed.
 */
#include "client/meta/trophy_road/league_progress_view.h"

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/string_extensions.h"
#include "client/presentation/transitions/scene_screen_transition.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeagueProgressView)

namespace {

LeagueID LeagueOf(const MilestoneModel& milestone) {
  // None stands for a milestone without a league reward.
  const auto reward = milestone.GetFirstRewardOfType<LeagueReward>(RewardType::League);
  return reward ? reward->LeagueId : LeagueID::None;
}

}  // namespace

void LeagueProgressView::InitializeByTrophies(std::vector<MilestoneModel> milestones,
                                              int currentTrophies) {
  trackMilestones = std::move(milestones);
  totalTrophies->Init(currentTrophies);

  // Both refer into trackMilestones, which therefore must not be empty.
  const MilestoneModel &first = trackMilestones.front(), &last = trackMilestones.back();
  // Beginner colours the bar if the first milestone brings no league or is still locked; the
  // current badge is then left as it was.
  LeagueID league = LeagueID::Beginner;
  if (first.HasLeagueReward() && !first.IsLocked()) {
    league = LeagueOf(first);
    currentLeagueView->Set(league, true);
  }
  // A last milestone that is already collected, or brings no league, shows SuperStar as the next
  // badge.
  const bool isNextKnown = last.HasLeagueReward() && (last.IsCollectable() || last.IsLocked());
  nextLeagueView->Set(isNextKnown ? LeagueOf(last) : LeagueID::SuperStar, false);

  // Must run before CalculateProgressPercent, which reads the range that the track sets here.
  leagueProgressTrack->SetTrackItems(trackMilestones, currentTrophies, evenDistribution,
                                     distributionCurve);
  progressBar->SetFillSprite(leagueViewDataMap->GetLeagueViewData(league).ProgressBar);
  progressBar->SetProgressAmount(CalculateProgressPercent(currentTrophies));
}

void LeagueProgressView::SetSeason(const SeasonState& activeSeason) {
  if (seasonText) seasonText->SetText(activeSeason.Name);
  // Without a league only the name changes; timer and rank keep what they showed.
  if (!activeSeason.League) return;
  if (seasonTimerView) seasonTimerView->Set(activeSeason.EndDate, *activeSeason.League);
  const auto rank = activeSeason.GetRank();  // the last season's mustn't stay
  if (rankText)
    rankText->SetText(rank ? StringExtensions::Format("{0}{1}", rankTextPrefix, *rank) : "");
}

float LeagueProgressView::CalculateProgressPercent(int currentTrophies) const {
  if (evenDistribution) return CalculateProgressPercentageForEvenDistribution(currentTrophies);
  const int total = leagueProgressTrack->TotalTrophiesInRange();
  const int reached = currentTrophies - leagueProgressTrack->FirstMilestoneInRangeTrophies();
  // With a range of 20 to 60, 35 trophies give 15/40 = 0.375. The result can lie outside 0 to 1,
  // and the bar cuts it off. A range without width counts as full.
  return total > 0 ? static_cast<float>(reached) / static_cast<float>(total) : 1;
}

float LeagueProgressView::CalculateProgressPercentageForEvenDistribution(int currentPoints) const {
  const std::vector<MilestoneModel>& range = leagueProgressTrack->MilestonesInRange;
  for (size_t i = 0; i + 1 < range.size(); ++i) {
    const int from = range[i].Threshold, to = range[i + 1].Threshold;
    // Skipping equal neighbours also avoids a division by zero below.
    if (currentPoints < from || currentPoints > to || from == to) continue;
    const float part = static_cast<float>(currentPoints - from) / static_cast<float>(to - from);
    // Each gap gets an equal share of the bar. In 20, 30, 40, 50, 60, 35 points lie halfway
    // through gap 1: (1 + 0.5) / 4 = 0.375, then the curve. The track places its items by the same
    // shares and curve, so the fill meets a marker just when its threshold is reached.
    return distributionCurve.At((static_cast<float>(i) + part) /
                                static_cast<float>(range.size() - 1));
  }
  // Reached by points outside the range: empty below it, full above it.
  return range.empty() || currentPoints < range.back().Threshold ? 0 : 1;
}

Task<> LeagueProgressView::AnimateProgress(int currentTrophies) {
  if (trackMilestones.empty()) {
    Brackwenlog::LogError("LeagueProgressView:AnimateProgress() - Track milestones are not set");
    co_return;
  }
  // After a match the way into the menu still covers the screen.
  const Ref<SceneScreenTransition> cover = FindInScenes<SceneScreenTransition>();
  if (cover) {
    const Task<> isUncovered = WaitUntil([cover] { return !cover; });
    co_await isUncovered;
  }
  trophyRewardVfx->PlayEffect();
  co_await trophyRewardVfx->WaitForFirstAnimationToComplete();
  // Read before the counting, which ends by overwriting it with the new number.
  const int previous = totalTrophies->LastSeenTrophies;
  const auto filling =
      progressBar->AnimateProgressAmount(CalculateProgressPercent(currentTrophies));
  const auto counting = totalTrophies->AnimateTotalPoints(currentTrophies);
  co_await All(filling, counting);
  // Only milestones passed in this step are marked, and only once the bar has arrived.
  leagueProgressTrack->StartAnticipationAnimationInRange(previous, currentTrophies);
}

}  // namespace client
