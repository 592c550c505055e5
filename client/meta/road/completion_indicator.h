#pragma once

#include <string>

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"

namespace client {

// A number with a check mark, once it is done.
class CompletionIndicator : public Component {
 public:
  void SetData(bool isCompleted, const std::string& value) {
    completionCheckmark->Object().SetActive(isCompleted);
    currencyQuantity->SetText(value);
  }

 private:
  Ref<Image> completionCheckmark;
  Ref<Label> currencyQuantity;

  friend FIELDS_OF(CompletionIndicator, Component, completionCheckmark, currencyQuantity)
};

}  // namespace client
