/*
 * Two separate components that both wait for the players to be ready. The scoreboard gives the
 * local human's seat to the progress display, and the other one fills in a name and a picture.
 */
#include "client/hud/turns/solo_score_scoreboard.h"

#include "client/match/bubble_set.h"
#include "client/match/match_frames.h"
#include "client/match/player_utils.h"
#include "client/match/subscribe_to_match.h"
#include "engine/scene/type.h"

namespace client {

using simulation::Frame;

REGISTER_TYPE(SoloScoreScoreboard)
REGISTER_TYPE(SoloPlayerDisplay)

void SoloScoreScoreboard::OnCreated() {
  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    // The progress display needs its seat to pick its entry among the match's scores.
    LocalPlayerUI->Init(PlayerUtils::GetLocalHumanPlayerRef(PredictedFrame(*e.Game)).Seat());
    OnInitialized();
  });
}

void SoloPlayerDisplay::OnCreated() {
  SubscribeToMatch<simulation::EventPlayersReady>(*this, [this](const auto& e) {
    const Frame& frame = PredictedFrame(*e.Game);
    // Takes the active player, not the local one. With no active player or no record, name and
    // picture stay as they were.
    const simulation::RuntimePlayer* player =
        frame.HasActivePlayer() ? frame.GetPlayerData(frame.ActivePlayerRef()) : nullptr;
    if (!player) return;
    nameText->SetText(PlayerUtils::NameOf(frame.ActivePlayerRef(), *player));
    // Here the avatar's id is that of its picture.
    profilePicture->SetSprite(
        BubbleSet::ProfilePictureWithFallback(player->PlayerAvatarId.value_or("")));
  });
}

}  // namespace client
