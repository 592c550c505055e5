#pragma once

#include <any>

namespace client {

// The record that a screen was shown with; none when it came without one. A record of another type
// is an error.
template <class Record>
const Record* RecordOf(const std::any& userObject) {
  return userObject.has_value() ? &std::any_cast<const Record&>(userObject) : nullptr;
}

}  // namespace client
