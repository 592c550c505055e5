#pragma once

namespace client {

// Whether the value was another one before.
template <class T>
bool SetStruct(T& current, const T& value) {
  if (current == value) return false;
  current = value;
  return true;
}

}  // namespace client
