#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/scene/type.h"
#include "engine/text/label.h"

namespace client {

// Labels that always show one text: a title and its shadow.
class StyledTextGroup : public Component {
 public:
  const std::string& Text() const { return text; }
  void SetText(std::string newText) {
    text = std::move(newText);
    for (const Ref<Label>& label : labels) label->SetText(text);
  }
  static void Describe(Type<StyledTextGroup>& type);

 private:
  std::vector<Ref<Label>> labels;
  std::string text;

  friend FIELDS_OF(StyledTextGroup, Component, labels, text)
};

}  // namespace client
