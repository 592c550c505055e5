// The loading screen's bar. A first burst and a slow creep hide that real progress comes in jumps;
// at the end the bar glides to full.
//
//   view->StartProgressDisplay();
//   view->SetProgress(0.5f);
//   co_await view->AnimateTo100(token);
#pragma once

#include "client/names.h"
#include "engine/draw/image.h"
#include "engine/scene/type.h"
#include "engine/time/task.h"
#include "engine/tween/tween.h"

namespace client {

class AppPreloaderView : public Component {
 public:
  void StartProgressDisplay();
  // These two need a display that was started.
  void SetProgress(float progress);
  Task<> AnimateTo100(CancelToken token);

  void PauseFakeProgress() { fakeProgressTween.Pause(); }
  void ResumeFakeProgress() { fakeProgressTween.Play(); }
  void TestAnimateTo100();
  static void Describe(Type<AppPreloaderView>& type);

  void OnCreated() override;
  void Update() override;

 private:
  Task<> testAnimation();

  Ref<Image> progressBar;
  float progressLerpSpeed = 0;
  float fakeProgressBurstAmount = 0;  // of the bar, which time alone fills
  float fakeProgressBurstDuration = 0;
  float fakeProgressDuration = 0;
  float fakeProgressAmount = 0;  // of what isn't loaded yet, which the creep may fill
  float progressTo100Duration = 0;
  float progressTo100Lerp = 0;

  float actualProgress = 0;
  float actualProgressBarPercentage = 0;
  float currentBurstProgress = 0;
  float currentFakeProgress = 0;
  float activeLerpSpeed = 0;
  Tween fakeProgressTween;

  friend FIELDS_OF(AppPreloaderView, Component, progressBar, progressLerpSpeed,
                   fakeProgressBurstAmount, fakeProgressBurstDuration, fakeProgressDuration,
                   fakeProgressAmount, progressTo100Duration, progressTo100Lerp)
};

}  // namespace client
