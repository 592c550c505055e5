#pragma once

#include "protocol/game_over.h"
#include "simulation/schema/events.h"
#include "simulation/schema/globals.h"

namespace client {

// How a match ended for the player in that seat, as the backend is told. A match in which nobody has
// won and nobody lost was a draw, and `resolution` says so from then on.
protocol::GameOverReportData MakeGameOverReport(const simulation::EventGameOver& e,
                                                simulation::GameResolutionState& resolution,
                                                int localSeat);

}  // namespace client
