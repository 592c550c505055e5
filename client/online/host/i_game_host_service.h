// Starts matches, reports them and ends them.
#pragma once

#include <memory>
#include <string>

#include "client/core/services/service.h"
#include "engine/scene/event.h"

namespace client {

struct GameStartData;

class IGameHostService : public IService {
 public:
  // Of the current match, or the last one.
  virtual std::shared_ptr<client::GameStartData> GameStartData() const = 0;
  // Raised once when a match ends, with the text of an error or an empty one.
  virtual engine::Event<std::string>& GameEnded() = 0;

  // While the scene of the match is still under way. Completes the record.
  virtual void PrepareToInitializeGame(std::shared_ptr<client::GameStartData> data) = 0;
  // Ends the match.
  virtual void QuitToMenu(std::string withError = "") = 0;
  // Once the scene is there: the match begins.
  virtual void InitializeGame() = 0;
  // InitializeGame has been called, and GameEnded not been raised since.
  virtual bool IsPlaying() const { return false; }

  virtual std::shared_ptr<client::GameStartData> GetTutorialGameStartData() = 0;
  // The match that developers chose in the settings.
  virtual std::shared_ptr<client::GameStartData> GetLocalDevGameStartData() = 0;
};

}  // namespace client
