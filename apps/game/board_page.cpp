/*
 * Turns rows of text into a still board, one bubble for each character but a space, and raises the
 * ready event a frame later.
 */
#include "apps/game/board_page.h"

#include "client/core/events/event_bus.h"
#include "client/core/util/generic_extensions.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(BoardPage)

void BoardPage::OnStarted() {
  board->SetWorldPosition({});  // where a match has it
  // Odd rows shift by 0.5 and rows lie 0.866 apart, so slanting neighbours are about 1 apart, like
  // those side by side.
  const float top = 4.75f, pitch = 0.866f;
  for (size_t y = 0; y < rows.size(); ++y)
    for (size_t x = 0; x < rows[y].size(); ++x) {
      if (rows[y][x] == ' ') continue;
      MeshRenderer& one = Instantiate(bubble, board);
      one.Object().SetPosition(
          {static_cast<float>(x) - 5 + (y % 2 ? 0.5f : 0), top - static_cast<float>(y) * pitch});
      // '2' takes colors[2]; a character without a colour makes at() throw.
      one.OwnMaterial().SetColor(colors.at(static_cast<size_t>(rows[y][x] - '0')));
    }
  client::GenericExtensions::NextFrame(*this, [] { client::EventBus::OnGameSceneReady.Raise(); });
}

}  // namespace game
