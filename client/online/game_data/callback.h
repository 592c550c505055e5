#pragma once

#include <functional>

#include "client/names.h"

namespace client {

// Where an operation takes two, `onResult` and `onFailure`, exactly one of them comes, unless the
// operation says otherwise. Both may be left out.
template <class... Args>
using Callback = std::function<void(Args...)>;

}  // namespace client
