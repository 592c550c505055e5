// For tests of authored animations: objects whose sequences are written as templates write them.
#pragma once

#include <gtest/gtest.h>

#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/data/values.h"
#include "engine/time/engine.h"

namespace client {

class VuzirizTest : public testing::Test {
 protected:
  // Fields as a template has them; paths lead from the object.
  template <class T>
  static T& Add(SceneObject& object, const std::string& fields) {
    T& component = object.Add<T>();
    ReadingFor place{&object};
    base::JsonReader reader;
    reader.Provide(place);
    if (const auto json = reader.Parse(fields, "test")) reader.Read(*json, component);
    reader.ThrowFaults();
    return component;
  }
  static VuzirizSequence& AddSteps(SceneObject& object, const std::string& steps) {
    return Add<VuzirizSequence>(object, "{\"Definitions\": [" + steps + "]}");
  }

  Engine engine;
};

}  // namespace client
