#pragma once

#include <optional>

#include "client/meta/seasons/season_info_screen.h"
#include "client/presentation/buttons/default_button.h"

namespace client {

// Opens the season's own screen.
class ShowSeasonInfoButton : public Component {
 public:
  std::optional<SeasonInfoScreen::Properties> seasonInfoProperties;

  void SetSeasonInfoProperties(SeasonInfoScreen::Properties properties) {
    seasonInfoProperties = std::move(properties);
  }
  // Nothing while the season isn't known.
  void ShowSeasonInfoScreen();

  void OnStarted() override;
  void OnDestroyed() override;

 private:
  Ref<DefaultButton> button;

  friend FIELDS_OF(ShowSeasonInfoButton, Component, button)
};

}  // namespace client
