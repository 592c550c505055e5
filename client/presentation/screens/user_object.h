// What a screen is shown with:
//
//   void SetUserObject(const std::any& userObject) override {
//     props = UserObjectAs<Properties>(userObject);      // none where it was shown without one
//   }
#pragma once

#include <any>
#include <optional>

#include "base/class_name.h"
#include "base/error.h"

namespace client {

// An Error for a record of another type.
template <class T>
std::optional<T> UserObjectAs(const std::any& userObject) {
  if (!userObject.has_value()) return std::nullopt;
  if (const T* found = std::any_cast<T>(&userObject)) return *found;
  throw base::Error(base::ErrorKind::InvalidCast,
                    "A screen was shown with the wrong record; it takes " +
                        base::ClassName(typeid(T)));
}

}  // namespace client
