#pragma once

#include "client/names.h"
#include "engine/tween/tween.h"

namespace client {

struct AwaitableAsyncExtensions {
  // Ends when the tween stops playing or the token is cancelled, and never fails because of that.
  // Then the tween is killed, with completeTween at its end.
  static Task<> AwaitCancellableTweenComplete(Tween tween, CancelToken token, bool completeTween);
};

}  // namespace client
