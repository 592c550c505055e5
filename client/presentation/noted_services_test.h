// For tests of controls: services that only note what they are asked.
#pragma once

#include <vector>

#include "client/core/audio/i_sfx_service.h"
#include "client/core/dev/i_dev_menu_service.h"
#include "client/presentation/i_highlight_service.h"
#include "client/presentation/i_screen_manager.h"

namespace client {

// Notes the options of single clips that are played; the other calls leave no trace.
class NotedSounds : public ISfxService {
 public:
  std::vector<SfxOptions> Played;

  void Activate() override {}
  const client::SfxData& SfxData() const override { return data; }
  // Clips from a collection aren't added to Played, so a test can't count them there.
  SoundSource* Play(const BubbleSet::ClipCollection*, const SfxOptions&) override { return {}; }
  SoundSource* Play(const SfxClip&, const SfxOptions& options) override {
    // A copy, so a test can look at it after the caller's options are gone.
    Played.push_back(options);
    // The control under test gets no source and has to cope with null.
    return nullptr;
  }
  void PlayBubbleSlotSfx(BubbleType, BubbleSet::BubbleSfxSlot, float) override {}
  const client::SfxData::GameOverResolutionDef& GameOverResolutionSfx(
      GameOverResolutionType) const override {
    // The same entry for whichever resolution is asked for.
    return data.GameOver.Draw;
  }

 private:
  client::SfxData data;
};

// Nothing is darkened.
class TestHighlights : public IHighlightService {
 public:
  void Activate() override {}
  void Highlight(std::shared_ptr<HighlightDefinition>, bool, bool) override {}
  void ReplaceHighlight(std::shared_ptr<HighlightDefinition>, bool, bool) override {}
  void ClearHighlight(bool, bool) override {}
  void DarkenScreen(bool) override {}
};

// Keeps which screens were asked for, without creating one.
class NotedScreens : public IScreenManager {
 public:
  // In the order of the calls, with repeats kept.
  std::vector<ScreenType> Shown, Hidden;
  std::any UserObject;  // of the one that was shown last

  void Activate() override {}
  // Stays None even after ShowScreen, so code that asks for the current screen doesn't see the one
  // just shown.
  ScreenType CurrentScreen() const override { return ScreenType::None; }
  ManagedScreen* ShowScreen(ScreenType type, const std::any& userObject, bool,
                            const Asset<ManagedScreen>&) override {
    Shown.push_back(type);
    UserObject = userObject;
    return nullptr;
  }
  void HideScreen(ScreenType type, const std::any&, bool, const Asset<ManagedScreen>&) override {
    // UserObject is left as it is, so it can still be checked after hiding.
    Hidden.push_back(type);
  }
  void DestroyAllScreens() override {}
  Task<> ShowSceneTransitionAwaitable(SceneTransitionType, std::shared_ptr<ScreenTransitionData>,
                                      CancelToken) override {
    return {};
  }
  void SetInteractable(bool) override {}
};

}  // namespace client
