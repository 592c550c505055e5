#pragma once

#include <optional>
#include <string>
#include <vector>

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

// Goes through the titles that the player owns, and "No Title".
class PlayerTitleSelector : public Component {
 public:
  using TitleId = std::optional<std::string>;  // none: no title

  struct TitleViewData {
    std::string FontStyle;  // of the text settings; empty: plain
    engine::Color Color;

    friend FIELDS(TitleViewData, FontStyle, Color)
  };

  // Without any to choose from it hides, and the title stays what it is.
  void Init(std::vector<TitleId> selectableTitles);
  bool IsShown() const { return !titles.empty(); }
  void SetTitleIndex(int newIndex);
  void ClickNext() { SetTitleIndex(index + 1); }
  void ClickPrevious() { SetTitleIndex(index - 1); }
  TitleId SelectedId() const;
  static void Describe(Type<PlayerTitleSelector>& type);

 private:
  Ref<SceneObject> rootView;
  Ref<Label> titleText;
  std::string noTitleText = "No Title";
  TitleViewData noTitleViewData, baseTitleViewData;
  std::vector<TitleId> titles;
  int index = 0;

  friend FIELDS_OF(PlayerTitleSelector, Component, rootView, titleText, noTitleText,
                   noTitleViewData, baseTitleViewData)
};

}  // namespace client
