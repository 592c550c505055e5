// What the client remembers on this device from one run to the next. Every read and write goes
// straight to the preferences.
//
//   if (!LocalStorage::SkipTutorial()) ...
//   LocalStorage::SetSkipTutorial(true);
#pragma once

#include <string>
#include <vector>

#include "client/names.h"
#include "engine/data/preferences.h"

namespace client {

class LocalStorage {
 public:
  static std::string LastUsedProviderID();  // of the last sign-in; empty after signing out
  static void SetLastUsedProviderID(const std::string& value);
  static BoosterType LastSelectedBooster();
  static void SetLastSelectedBooster(BoosterType value);
  static bool BotFallbackEnabled();
  static void SetBotFallbackEnabled(bool value);
  static bool CustomMmrEnabled();
  static void SetCustomMmrEnabled(bool value);
  static float CustomMmr();
  static void SetCustomMmr(float value);
  static bool BotFallbackDurationOverride();
  static void SetBotFallbackDurationOverride(bool value);
  static bool FakeDataEnabled();
  static void SetFakeDataEnabled(bool value);
  static bool SkipTutorial();
  static void SetSkipTutorial(bool value);
  static std::string LastKnownUserID();
  static void SetLastKnownUserID(const std::string& value);
  static std::string DevArenaOverride();
  static void SetDevArenaOverride(const std::string& value);
  static bool AutoselectBubble();
  static void SetAutoselectBubble(bool value);
  static int LastUsedServerDestination();  // -1 for none
  static void SetLastUsedServerDestination(int value);
  static bool ServerDestinationOverride();
  static void SetServerDestinationOverride(bool value);
  static bool SilentAuthPreviouslyAttempted();
  static void SetSilentAuthPreviouslyAttempted(bool value);
  static std::string UserLogInOverrideID();
  static void SetUserLogInOverrideID(const std::string& value);
  static bool RememberUserOverride();
  static void SetRememberUserOverride(bool value);
  static bool UserLogInOverride();
  static void SetUserLogInOverride(bool value);
  static bool AppInstalled();
  static void SetAppInstalled(bool value);
  static std::vector<std::string> CompletedActions();
  static void SetCompletedActions(const std::vector<std::string>& value);

  template <class T>
  static T GetEnum(const std::string& key) {
    return static_cast<T>(GetInt(key));
  }
  template <class T>
  static void SetEnum(const std::string& key, T value) {
    SetInt(key, static_cast<int32_t>(value));
  }

  // The map on which the player looks for an opponent.
  static std::string GetMapStringId();

  // Forgets everything, also what others keep in the preferences.
  static void Clear();

  // Brings what older versions have stored up to date. Happens by itself at the first use.
  static void Migrate();

 private:
  static int32_t GetInt(const std::string& key);
  static void SetInt(const std::string& key, int32_t value);
};

}  // namespace client
