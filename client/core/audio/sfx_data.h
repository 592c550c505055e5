// The app's own sounds by name. Those of the bubbles stand in their catalogue (match/bubble_set.h).
#pragma once

#include <vector>

#include "engine/data/asset.h"
#include "engine/sound/clip.h"

namespace client {

using SfxClip = engine::Asset<engine::SoundClip>;

struct SfxData {
  struct CommonDef {
    SfxClip UIClick, BoosterSelectedInMenu, OpponentFound, RewardInPopup, TrophiesFill;
  };
  struct GameDef {
    SfxClip Match, BubbleAttached, BoosterReady, BoosterFill, BoardShift, ExcessRowDetach, TurnSelf,
        TurnOpponent, TurnEnd, TurnBannerOut, LastRound, SlingPull, SlingPull2, ReticleClick,
        ReticleDrag, ScorePunch, TimeAdded;
    std::vector<SfxClip> BubblesShuffled;
  };
  struct TrophyLeagueDef {
    SfxClip TrophiesAppear, ProgressBarFill;
  };
  struct GameOverResolutionDef {
    SfxClip Effect, Crowd;
  };
  struct GameOverDef {
    SfxClip DoorsClosing, BubblesDisappearing;
    GameOverResolutionDef Victory, Defeat, Draw;
  };
  struct MenusDef {
    SfxClip PlayButton, VSStart, VSWait, VSEnd, StarTransition;
  };
  struct SeasonDef {
    SfxClip SeasonEndPopUp;
  };
  struct GunnerDef {
    SfxClip FiringAmbient, SelectionAmbient, BubbleChange, FiringStart, FiringFinish, LaserStart,
        LaserLoop, SelectionUIAppear, SelectionUIClick, SelectionConfirmed,
        SelectionConfirmedVavizMovement;
  };
  struct EngineerDef {
    SfxClip PowerStart;
    std::vector<SfxClip> BubbleChange;
  };
  struct BoostersDef {
    GunnerDef Gunner;
    EngineerDef Engineer;
  };

  CommonDef Common;
  GameDef Game;
  TrophyLeagueDef TrophyLeague;
  GameOverDef GameOver;
  MenusDef Menu;
  SeasonDef Season;
  BoostersDef Boosters;
};

}  // namespace client
