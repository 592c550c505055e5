/*
 * Listens for user data from its activation on. The first update that finds the game's settings
 * and the user's data there, and recording enabled, starts the recorder and ends the listening.
 */
#include "client/startup/app_startup_service.h"

#include "client/core/events/event_bus.h"
#include "client/core/outside/session_recorder.h"
#include "client/core/services/service_locator.h"
#include "client/online/game_data/i_dynamic_game_data.h"

namespace client {

void AppStartupService::Activate() {
  EventBus::UserDataUpdated.Add(this, &AppStartupService::initializeSessionRecording);
}

void AppStartupService::Deactivate() {
  EventBus::UserDataUpdated.Remove(this, &AppStartupService::initializeSessionRecording);
}

// Tries again at each update, until the backend has said yes; then never again.
void AppStartupService::initializeSessionRecording(std::shared_ptr<UserData>) {
  const IDynamicGameData& gameData = ServiceLocator::DynamicGameData();
  const auto gameConfig = gameData.GameConfig();
  const auto userData = gameData.UserData();
  // Either may still be null at an update. Returning keeps the handler in place for the next one.
  if (!gameConfig || !userData || !gameConfig->User.EnableSmartlook) return;
  SessionRecorder::SetupAndStartRecording(config.SessionRecordingKey);
  SessionRecorder::SetUserIdentifier(userData->user_id);
  // Takes the handler off the event, so later updates can't start a second recording.
  Deactivate();
}

}  // namespace client
