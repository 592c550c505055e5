#pragma once

#include <string>

#include "client/core/util/string_extensions.h"
#include "client/names.h"
#include "engine/data/asset.h"
#include "engine/text/label.h"

namespace client {

// How bars write what there is: assets/settings/progress_bar_value.json.
struct ProgressBarValueConfig {
  std::string starRoadTemplate;
  std::string trophyRoadTemplate;
};
FIELDS(ProgressBarValueConfig, starRoadTemplate, trophyRoadTemplate)

// The value beside a mini bar.
class PreviewProgressIndicator : public Component {
 public:
  void Init(int value) {
    valueText->SetText(StringExtensions::Format(valueConfig->trophyRoadTemplate, value));
  }

 private:
  Ref<Label> valueText;
  Asset<ProgressBarValueConfig> valueConfig;

  friend FIELDS_OF(PreviewProgressIndicator, Component, valueText, valueConfig)
};

}  // namespace client
