// Asks "really?" before a special shot: OK and Cancel, near the place that it is aimed at.
//
//   popups.ShowTwoStepConfirmationPopup([=](bool isConfirmed) { return Fire(isConfirmed); },
//                                       position, "", TwoStepEnabledButtons::Both, type);
//
// It also goes by itself, when the turn or the match ends.
#pragma once

#include <functional>
#include <string>

#include "client/core/services/service.h"
#include "engine/math/vector.h"

namespace client {

// Which buttons can be pressed.
enum class TwoStepEnabledButtons : int32_t { None = 0, Ok = 1, Cancel = 2, Both = 3 };
constexpr bool Has(TwoStepEnabledButtons buttons, TwoStepEnabledButtons one) {
  return (static_cast<int32_t>(buttons) & static_cast<int32_t>(one)) != 0;
}

class ITwoStepConfirmationService : public IService {
 public:
  // Gets the answer. True closes the popup.
  using Callback = std::function<bool(bool isConfirmed)>;

  virtual void UpdateButtonsState(TwoStepEnabledButtons buttons) = 0;
  virtual void DismissTwoStepConfirmationPopup() = 0;
  // The position is in front of the UI camera. While a popup of the same type is up, this does
  // nothing; one of another type is replaced.
  virtual void ShowTwoStepConfirmationPopup(Callback callback, Vector3 position,
                                            std::string tipText, TwoStepEnabledButtons state,
                                            BubbleType type) = 0;
};

}  // namespace client
