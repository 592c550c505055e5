/*
 * Waits for a tween frame by frame and looks at the token only after each wait, so even a token
 * cancelled beforehand lets one frame pass.
 */
#include "client/core/util/awaitable_async_extensions.h"

namespace client {

Task<> AwaitableAsyncExtensions::AwaitCancellableTweenComplete(Tween tween, CancelToken token,
                                                               bool completeTween) {
  if (!tween.IsPlaying()) tween.Play();
  while (tween.IsPlaying()) {
    co_await NextFrame();
    if (!token.IsCancelled()) continue;
    if (completeTween) tween.Complete();
    tween.Kill();
  }
}

}  // namespace client
