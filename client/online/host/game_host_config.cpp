/*
 * Looks up the developers' matches in the settings: the path of the selected one, and the names of
 * them all.
 */
#include "client/online/host/game_host_config.h"

#include "base/error.h"

namespace client {

const std::string& GameHostConfig::DevModeGameStartDataHolderPath() const {
  // A negative index becomes a huge size_t, so one comparison turns away both -1 and a number past
  // the end.
  const auto index = static_cast<size_t>(SelectedOptionIndex);
  if (index < DevGameStartDataOptions.size()) return DevGameStartDataOptions[index].GameStartData;
  throw base::Error::OutOfRange(
      "SelectedOptionIndex", std::to_string(SelectedOptionIndex),
      "The game host's settings have no developers' match " + std::to_string(SelectedOptionIndex));
}

std::vector<std::string> GameHostConfig::GetDevGameStartDataOptionNames() const {
  std::vector<std::string> names;
  for (const DevGameStartDataOption& option : DevGameStartDataOptions) names.push_back(option.Name);
  return names;
}

}  // namespace client
