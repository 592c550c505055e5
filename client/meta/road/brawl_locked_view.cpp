/*
 * Puts the game config's locked text into the label, through the view's own format, once when the
 * view starts.
 */
#include "client/meta/road/brawl_locked_view.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/string_extensions.h"
#include "client/online/game_data/i_dynamic_game_data.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(BrawlLockedView)

void BrawlLockedView::OnStarted() {
  const auto config = ServiceLocator::DynamicGameData().GameConfig();
  // Without a config the format gets an empty string.
  lockedText->SetText(StringExtensions::Format(textFormat, config ? config->BrawlLockedText : ""));
}

}  // namespace client
