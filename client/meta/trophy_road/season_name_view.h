/*
 * Puts a season's name into a label, which must be set before Set is called.
 */
#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"

namespace client {

class SeasonNameView : public Component {
 public:
  void Set(const std::string& name) { seasonName->SetText(name); }

 private:
  Ref<Label> seasonName;

  friend FIELDS_OF(SeasonNameView, Component, seasonName)
};

}  // namespace client
