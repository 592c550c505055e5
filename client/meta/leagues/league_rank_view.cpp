/*
 * Puts a rank into the format text and shows the displays only if there is one; rank 7 gives "Rank
 * #7" with the default format.
 */
#include "client/meta/leagues/league_rank_view.h"

#include "client/core/util/string_extensions.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(LeagueRankView)

void LeagueRankView::Set(std::optional<int> rank) {
  for (const Ref<SceneObject>& display : {rootDisplay, externalDisplay})
    if (display) display->SetActive(rank.has_value());
  rankText->SetText(StringExtensions::Format(format, rank ? std::to_string(*rank) : ""));
}

}  // namespace client
