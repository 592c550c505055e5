// Stands for the screens of a support desk, where players ask for help. Nobody answers yet, so it
// never becomes initialised; tests answer in its place.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "client/names.h"
#include "engine/scene/component.h"
#include "engine/scene/event.h"

namespace client {

class SupportDeskClient : public Component {
 public:
  enum class InitStatus { None = 0, Initialized = 2 };
  InitStatus Status = InitStatus::None;
  Event<> Initialized;

  // Whether there are answers that the player hasn't seen; nothing when nobody knows.
  void RequestUpdates(const std::function<void(std::optional<bool>)>& answer) { answer(Updates); }
  void ResumeApplication() {}

  std::optional<bool> Updates;

 private:
  friend FIELDS_OF(SupportDeskClient, Component)
};

class SupportDeskUi : public Component {
 public:
  // Texts that go along with a ticket, by the number of its field.
  void SetInvisibleFields(std::map<int64_t, std::string> newFields) {
    Fields = std::move(newFields);
  }
  void HideCanvas() { IsOpen = false; }
  void OpenSupport(const std::string& /*article*/) { IsOpen = true; }
  Event<> Closed;

  std::map<int64_t, std::string> Fields;
  bool IsOpen = false;

 private:
  friend FIELDS_OF(SupportDeskUi, Component)
};

}  // namespace client
