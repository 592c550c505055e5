/*
 * Moves a fill bar toward a target mixed from real progress and two tweened values.
 * StartProgressDisplay resets the tweened values and enables the component, SetProgress stores the
 * real share, and Update works out the target and eases the bar toward it. AnimateTo100 then
 * tweens the real share itself to 1.
 */
#include "client/flow/start/app_preloader_view.h"

#include <algorithm>

#include "base/log.h"
#include "client/core/util/awaitable_async_extensions.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(AppPreloaderView)

void AppPreloaderView::Describe(Type<AppPreloaderView>& type) {
  type.Operation("TestAnimateTo100", &AppPreloaderView::TestAnimateTo100);
}

void AppPreloaderView::OnCreated() {
  SetEnabled(false);
  progressBar->SetFillAmount(0);
}

void AppPreloaderView::StartProgressDisplay() {
  currentBurstProgress = currentFakeProgress = 0;
  // Loading gets what the burst leaves: with a burst amount of 0.2, it fills 0.8 of the bar.
  actualProgressBarPercentage = 1 - fakeProgressBurstAmount;
  progressBar->SetFillAmount(0);
  activeLerpSpeed = progressLerpSpeed;
  fakeProgressTween.Kill();

  const auto run = [this](float& value, float seconds) {
    return Animate<float>([&value] { return value; }, [&value](float now) { value = now; }, 1,
                          seconds);
  };
  Sequence fake = Sequence::New(this);
  fake.Append(run(currentBurstProgress, fakeProgressBurstDuration));
  fake.Append(run(currentFakeProgress, fakeProgressDuration));
  fakeProgressTween = fake;
  SetEnabled(true);
}

void AppPreloaderView::SetProgress(float progress) {
  if (!IsEnabled()) throw base::Error("Trying to set progress while the view isn't started.");
  actualProgress = progress;
}

void AppPreloaderView::Update() {
  // The creep covers part of what is still missing, so it shrinks as real progress grows. With 0.5
  // loaded, a finished creep and an amount of 0.4, this gives 0.5 + 0.4 * 0.5 = 0.7.
  const float loaded =
      actualProgress + currentFakeProgress * fakeProgressAmount * (1 - actualProgress);
  const float target =
      fakeProgressBurstAmount * currentBurstProgress + actualProgressBarPercentage * loaded;
  const float fill = progressBar->FillAmount();
  // The clamp keeps a long frame from carrying the bar past its target.
  const float step = std::clamp(Time::Delta() * activeLerpSpeed, 0.0f, 1.0f);
  progressBar->SetFillAmount(fill + (target - fill) * step);
}

Task<> AppPreloaderView::AnimateTo100(CancelToken token) {
  if (!IsEnabled()) throw base::Error("Trying to animate to 100% while the view isn't started.");
  fakeProgressTween.Kill();
  activeLerpSpeed = progressTo100Lerp;
  // Kept in the same field as the fake sequence, so pausing, resuming and a new
  // StartProgressDisplay act on this tween too.
  fakeProgressTween =
      Animate<float>([this] { return actualProgress; }, [this](float now) { actualProgress = now; },
                     1, progressTo100Duration)
          .SetTarget(this);
  const Task<> gliding =
      AwaitableAsyncExtensions::AwaitCancellableTweenComplete(fakeProgressTween, token, true);
  co_await gliding;
}

void AppPreloaderView::TestAnimateTo100() { testAnimation(); }

Task<> AppPreloaderView::testAnimation() {
  co_await AnimateTo100({});
  base::Log::Write(base::LogKind::Log, "Animation completed");
}

}  // namespace client
