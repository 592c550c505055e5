/*
 * Declares the row that a board makes for each entry of its lists, with the pictures it chooses
 * from by rank and by whether the entry is the player's own.
 */
#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/ui/canvas_group.h"
#include "protocol/leaderboard.h"

namespace client {

enum class RankIcon { Gold, Silver, Bronze, Default, Player };
ENUM_NAMES(RankIcon, Gold, Silver, Bronze, Default, Player)

using RankIconsDictionary = SerializableDictionary<RankIcon, Asset<Sprite>>;

// A player's row on a board.
class LeaderboardEntryView : public Component {
 public:
  // Rows fade in one after the other, by their index.
  void Bind(const LeaderboardEntry& entry, int index);
  Asset<Sprite> GetRankImage(const LeaderboardEntry& entry) const;

  // Keeps the template's own texts and pictures out of sight until Bind has filled the row.
  void OnCreated() override { canvasGroup->SetAlpha(0); }

 private:
  Ref<Label> rankLabel, name, trophies;
  Ref<CanvasGroup> canvasGroup;
  float fadeDuration = 0.5f;
  // Seconds between the starts of two neighbouring rows, as it is multiplied by the index.
  float fadeDelay = 0.5f;
  Ref<Image> profileImage, backgroundImage;
  Asset<Sprite> defaultBackgroundImage, playerBackgroundImage;
  Ref<Image> rankImage;
  // GetRankImage may ask for each of the five icons, so each needs its picture here.
  RankIconsDictionary rankIcons;
  Ref<SceneObject> container;

  friend FIELDS_OF(LeaderboardEntryView, Component, rankLabel, name, trophies, canvasGroup,
                   fadeDuration, fadeDelay, profileImage, backgroundImage, defaultBackgroundImage,
                   playerBackgroundImage, rankImage, rankIcons, container)
};

}  // namespace client
