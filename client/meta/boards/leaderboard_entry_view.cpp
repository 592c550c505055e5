/*
 * Fills one row of a board from its entry and fades it in. OnCreated has left the row at alpha 0,
 * and Bind starts the fade after a delay that grows with the row's index.
 */
#include "client/meta/boards/leaderboard_entry_view.h"

#include "client/match/bubble_set.h"
#include "engine/scene/type.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(LeaderboardEntryView)

Asset<Sprite> LeaderboardEntryView::GetRankImage(const LeaderboardEntry& entry) const {
  // Comes before the medals: the player in first place gets the Player icon, not Gold.
  if (entry.IsMe) return rankIcons.At(RankIcon::Player);
  switch (entry.Rank) {
    case 1:
      return rankIcons.At(RankIcon::Gold);
    case 2:
      return rankIcons.At(RankIcon::Silver);
    case 3:
      return rankIcons.At(RankIcon::Bronze);
    default:
      return rankIcons.At(RankIcon::Default);
  }
}

void LeaderboardEntryView::Bind(const LeaderboardEntry& entry, int index) {
  rankImage->SetSprite(GetRankImage(entry));
  rankLabel->SetText(std::to_string(entry.Rank));
  name->SetText(entry.DisplayName);
  trophies->SetText(std::to_string(entry.Score));
  // With the defaults, index 0 starts at once, while index 2 waits 1 s and is fully there after
  // 1.5 s.
  FadeTo(*canvasGroup, 1, fadeDuration)
      .SetDelay(fadeDelay * static_cast<float>(index))
      .SetEase(Ease::Linear);
  container->SetActive(true);
  backgroundImage->SetSprite(entry.IsMe ? playerBackgroundImage : defaultBackgroundImage);
  profileImage->SetSprite(BubbleSet::ProfilePictureWithFallback(entry.ProfileImage));
}

}  // namespace client
