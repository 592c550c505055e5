/*
 * Hands out the text settings from the resources, or the built-in defaults if there are none.
 */
#include "engine/text/text_settings.h"

#include "engine/data/resources.h"

namespace engine {

const TextSettings& TextSettings::Get() {
  static const TextSettings ordinary;
  const auto settings = Resources::Load<TextSettings>("settings/text");
  return settings ? *settings : ordinary;
}

}  // namespace engine
