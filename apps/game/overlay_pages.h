// Pages of the gallery for what the app lays over its screens: highlights and badges.
#pragma once

#include "client/presentation/i_highlight_service.h"
#include "client/presentation/indicators/base_indicator.h"
#include "engine/data/values.h"
#include "engine/text/label.h"

namespace game {

// A little board before the game's camera, under a display.
class HighlightPage : public engine::Component {
 public:
  void Highlight(client::HighlightType parts);
  void Darken();
  void Clear();
  static void Describe(engine::Type<HighlightPage>& type);

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  engine::Ref<engine::SceneObject> board;
  engine::Ref<engine::SceneObject> chain;  // what is lifted of the board
  engine::Ref<engine::SceneObject> score;  // and of the display
  engine::Asset<engine::Sprite> areaShape;

  friend FIELDS_OF(HighlightPage, Component, board, chain, score, areaShape)
};

// Tells where it is.
class PageBadge : public client::BaseIndicator {
 public:
  void OnShow() override { caption->SetText("The badge stands at its marker"); }
  void OnHide() override { caption->SetText("The badge waits for a menu"); }

 private:
  engine::Ref<engine::Label> caption;

  friend FIELDS_OF(PageBadge, BaseIndicator, caption)
};

// A menu that opens and closes, and a badge that outlives it.
class IndicatorsPage : public engine::Component {
 public:
  void OpenOrClose();
  static void Describe(engine::Type<IndicatorsPage>& type);

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  engine::Asset<engine::SceneObject> menu;
  engine::Ref<engine::SceneObject> opened;
  engine::Ref<engine::SceneObject> place;  // of the menu
  engine::Ref<client::BaseIndicator> badge;

  friend FIELDS_OF(IndicatorsPage, Component, menu, place, badge)
};

}  // namespace game
