#pragma once

#include "client/core/collections/serialized_dictionaries.h"
#include "client/meta/markers/marker_view.h"

namespace client {

// The templates of the markers: assets/settings/marker_view_map.json.
class MarkerViewMap {
 public:
  // An Error for a type that has none.
  const Asset<MarkerView>& GetMarkerViewByType(MarkerType type) const {
    return markerViewByTypeMap.At(type);
  }

 private:
  SerializableDictionary<MarkerType, Asset<MarkerView>> markerViewByTypeMap;

  friend FIELDS(MarkerViewMap, markerViewByTypeMap)
};

}  // namespace client
