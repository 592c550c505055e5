// What a screen is shown with:
//
//   void SetUserObject(const std::any& userObject) override {
//     if (const auto* given = RecordOf<Properties>(userObject)) props = *given;
//   }
#pragma once

#include <any>

#include "base/class_name.h"
#include "base/error.h"

namespace client {

// None where the screen was shown without one. An Error for a record of another type.
template <class T>
const T* RecordOf(const std::any& userObject) {
  const T* found = std::any_cast<T>(&userObject);
  if (found || !userObject.has_value()) return found;
  throw base::Error(
      base::ErrorKind::InvalidCast,
      "A screen was shown with the wrong record; it takes " + base::ClassName(typeid(T)));
}

}  // namespace client
