// The screens that the screen manager knows. Templates store the numbers.
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

// The numbers are written out and have gaps, at 2, 10, 14, 19, 26 and 28, so a place in the list
// says nothing about the value. Renumbering would make stored values mean another screen.
enum class ScreenType : int32_t {
  // Stands for no screen: CurrentScreen returns it when none is there, and ShowScreen throws on
  // it.
  None = 0,
  Buttons = 1,
  Store = 3,
  Collection = 4,
  Leaderboard = 5,
  Settings = 6,
  ArenaSelection = 7,
  Dialog = 8,
  OutOfFocusCover = 9,
  StateError = 11,
  PlayerProfile = 12,
  Unlock = 13,
  BubbleInfoPopup = 15,
  TreasureScreen = 16,
  ForcedConfirmation = 17,
  Error = 18,
  TrophyRoad = 20,
  Rewards = 21,
  InboxPopup = 22,
  GameOver = 23,
  TrophyRoadMain = 24,
  Spinner = 25,
  OnFireInfoPopup = 27,
  DevMenu = 29,
  WhatsNew = 30,
  ReviewRequest = 31,
  SingleItemStorePopup = 32,
  GameOverSoloScore = 33,
  SeasonStart = 34,
  SeasonEnd = 35,
  SeasonInfo = 36,
  LeaguePromotion = 37,
  DeleteAccountDialog = 38,
  ShareInviteLinkPopup = 39,
  ClaimInviteRewardPopup = 40,
  UpgradePopUp = 41,
  Infographic = 42,
};
// A new screen has to be entered here as well as above, under the same name.
ENUM_NAMES(ScreenType, None, Buttons, Store, Collection, Leaderboard, Settings, ArenaSelection,
           Dialog, OutOfFocusCover, StateError, PlayerProfile, Unlock, BubbleInfoPopup,
           TreasureScreen, ForcedConfirmation, Error, TrophyRoad, Rewards, InboxPopup, GameOver,
           TrophyRoadMain, Spinner, OnFireInfoPopup, DevMenu, WhatsNew, ReviewRequest,
           SingleItemStorePopup, GameOverSoloScore, SeasonStart, SeasonEnd, SeasonInfo,
           LeaguePromotion, DeleteAccountDialog, ShareInviteLinkPopup, ClaimInviteRewardPopup,
           UpgradePopUp, Infographic)

}  // namespace client
