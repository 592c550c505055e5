// The app's own sounds by name. Those of the bubbles stand in their catalogue (match/bubble_set.h).
//
// A name here is also that of the file: Boosters.Gunner.LaserLoop is sounds/Boosters/Gunner/LaserLoop.
// Of lists the files are numbered: sounds/Game/BubblesShuffled/1 and so on.
//
//   Asset<SfxData> sounds = Resources::Load<SfxData>("sounds");
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "base/fields.h"
#include "engine/data/asset.h"
#include "engine/sound/clip.h"

namespace client {

using SfxClip = engine::Asset<engine::SoundClip>;

// Loading walks the FIELDS lists, so a sound that is declared but not listed there stays null and
// is never looked for. Renaming a field moves the path it is loaded from, and the file has to move
// along.
struct SfxData {
  struct CommonDef {
    SfxClip UIClick, BoosterSelectedInMenu, OpponentFound, RewardInPopup, TrophiesFill;
    friend FIELDS(CommonDef, UIClick, BoosterSelectedInMenu, OpponentFound, RewardInPopup,
                  TrophiesFill)
  };
  struct GameDef {
    SfxClip Match, BubbleAttached, BoosterReady, BoosterFill, BoardShift, ExcessRowDetach, TurnSelf,
        TurnOpponent, TurnEnd, TurnBannerOut, LastRound, SlingPull, SlingPull2, ReticleClick,
        ReticleDrag, ScorePunch, TimeAdded;
    // May have any length, as loading goes on to the first missing number. A test wants at least 3
    // in each list.
    std::vector<SfxClip> BubblesShuffled;
    friend FIELDS(GameDef, Match, BubbleAttached, BoosterReady, BoosterFill, BoardShift,
                  ExcessRowDetach, TurnSelf, TurnOpponent, TurnEnd, TurnBannerOut, LastRound,
                  SlingPull, SlingPull2, ReticleClick, ReticleDrag, ScorePunch, TimeAdded,
                  BubblesShuffled)
  };
  struct TrophyLeagueDef {
    SfxClip TrophiesAppear, ProgressBarFill;
    friend FIELDS(TrophyLeagueDef, TrophiesAppear, ProgressBarFill)
  };
  // Shared by the three outcomes; the field that holds it makes the path differ, as in
  // sounds/GameOver/Victory/Effect and sounds/GameOver/Draw/Effect.
  struct GameOverResolutionDef {
    SfxClip Effect, Crowd;
    friend FIELDS(GameOverResolutionDef, Effect, Crowd)
  };
  struct GameOverDef {
    SfxClip DoorsClosing, BubblesDisappearing;
    GameOverResolutionDef Victory, Defeat, Draw;
    friend FIELDS(GameOverDef, DoorsClosing, BubblesDisappearing, Victory, Defeat, Draw)
  };
  // The path takes the name of the field, not of the type: PlayButton is sounds/Menu/PlayButton.
  struct MenusDef {
    SfxClip PlayButton, VSStart, VSWait, VSEnd, StarTransition;
    friend FIELDS(MenusDef, PlayButton, VSStart, VSWait, VSEnd, StarTransition)
  };
  // Even a group of one sound adds its own level: sounds/Season/SeasonEndPopUp.
  struct SeasonDef {
    SfxClip SeasonEndPopUp;
    friend FIELDS(SeasonDef, SeasonEndPopUp)
  };
  // BubbleChange is a single file here, sounds/Boosters/Gunner/BubbleChange.
  struct GunnerDef {
    SfxClip FiringAmbient, SelectionAmbient, BubbleChange, FiringStart, FiringFinish, LaserStart,
        LaserLoop, SelectionUIAppear, SelectionUIClick, SelectionConfirmed,
        SelectionConfirmedVavizMovement;
    friend FIELDS(GunnerDef, FiringAmbient, SelectionAmbient, BubbleChange, FiringStart,
                  FiringFinish, LaserStart, LaserLoop, SelectionUIAppear, SelectionUIClick,
                  SelectionConfirmed, SelectionConfirmedVavizMovement)
  };
  struct EngineerDef {
    SfxClip PowerStart;
    // A list, unlike the Gunner's sound of the same name, so the files are
    // sounds/Boosters/Engineer/BubbleChange/1 and on.
    std::vector<SfxClip> BubbleChange;
    friend FIELDS(EngineerDef, PowerStart, BubbleChange)
  };
  struct BoostersDef {
    GunnerDef Gunner;
    EngineerDef Engineer;
    friend FIELDS(BoostersDef, Gunner, Engineer)
  };

  // These names are the first level below the sounds folder. A new group needs a member here and
  // its name in the list below.
  CommonDef Common;
  GameDef Game;
  TrophyLeagueDef TrophyLeague;
  GameOverDef GameOver;
  MenusDef Menu;
  SeasonDef Season;
  BoostersDef Boosters;
  friend FIELDS(SfxData, Common, Game, TrophyLeague, GameOver, Menu, Season, Boosters)
};

// What is missing is logged, and stays silent.
std::shared_ptr<SfxData> LoadResource(base::Of<SfxData>, const std::string& path);

}  // namespace client
