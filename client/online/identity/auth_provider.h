// The ways of signing in. Each signs the player in with the hosted authentication service, and then
// hands over to the backend's own sign-in.
//
//   AuthProvider::Init("guest", comm)->LogInWithProvider();
//
// One is made for each attempt, and lasts as long as it takes.
#pragma once

#include <memory>
#include <string>

#include "client/online/identity/hosted_authentication.h"

namespace client {

class Comm;

class AuthProvider : public std::enable_shared_from_this<AuthProvider> {
 public:
  struct Provider {
    static constexpr const char* Guest = "guest";
    static constexpr const char* Google = "google.com";
    static constexpr const char* Facebook = "facebook.com";
    static constexpr const char* Apple = "apple.com";  // nobody signs in with it yet
    static constexpr const char* AppleGameCenter = "apple-game-center";
  };
  static bool IsKnown(const std::string& provider);
  // An Error for an unknown one.
  static std::shared_ptr<AuthProvider> Init(const std::string& provider, Comm& comm);

  explicit AuthProvider(Comm& itsComm) : comm(itsComm) {}
  virtual ~AuthProvider() = default;

  virtual void LogInWithProvider() = 0;
  virtual std::string ProviderId() const = 0;
  // Adds this way to the user who is signed in already.
  virtual void LinkAccountWithProvider() = 0;

  void CompleteFirebaseLogin(AuthenticatedUserPtr user);

  // The player didn't ask for this attempt: what goes wrong is only logged.
  bool IsUnasked = false;
  bool HasBegunAnew = false;  // since the backend had forgotten the user

 protected:
  void NotifyError(const std::string& message, const std::string& why = "");

  bool isOffline = false;  // it failed because the backend didn't answer

  Comm& comm;
};

class AuthProviderGuest : public AuthProvider {
 public:
  using AuthProvider::AuthProvider;
  void LogInWithProvider() override;
  std::string ProviderId() const override { return Provider::Guest; }
  void LinkAccountWithProvider() override;
};

class AuthProviderFacebook : public AuthProvider {
 public:
  using AuthProvider::AuthProvider;
  void LogInWithProvider() override;
  std::string ProviderId() const override { return Provider::Facebook; }
  void LinkAccountWithProvider() override;
};

class AuthProviderGooglePlay : public AuthProvider {
 public:
  using AuthProvider::AuthProvider;
  void LogInWithProvider() override;
  std::string ProviderId() const override { return Provider::Google; }
  void LinkAccountWithProvider() override;
};

class AuthProviderAppleGameCenter : public AuthProvider {
 public:
  using AuthProvider::AuthProvider;
  void LogInWithProvider() override;
  std::string ProviderId() const override { return Provider::AppleGameCenter; }
  void LinkAccountWithProvider() override {}
};

}  // namespace client
