/*
 * Signs a player in through one of several providers and passes the user on to the backend's
 * sign-in. Each working provider gets a credential or an anonymous user, lets OutcomeOf turn the
 * hosted service's result into a value, and ends in either CompleteFirebaseLogin or NotifyError.
 * The steps run as coroutines that outlast the call which started them, so those that sign in hold
 * a shared pointer to their own provider.
 */
#include "client/online/identity/auth_provider.h"

#include <optional>

#include "base/error.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/storage/local_storage.h"
#include "client/online/backend/comm.h"
#include "client/online/identity/sign_in_sdks.h"

namespace client {
namespace {

using Self = std::shared_ptr<AuthProvider>;  // kept by the task: nobody else holds the provider

std::string Named(const AuthenticatedUser& user) {
  return user.DisplayName + " (" + user.Email + ")";
}

// What a task of the hosted service came to.
struct Outcome {
  AuthenticatedUserPtr User;  // none: it failed
  bool IsCancelled = false;
  bool IsOffline = false;
  std::string Why;
};

// Turns the two expected kinds of exception into fields, so that callers can branch on the result
// without a try of their own. A connection failure is kept apart because NotifyError words it
// differently.
Task<Outcome> OutcomeOf(Task<AuthenticatedUserPtr> task) {
  Outcome outcome;
  try {
    outcome.User = co_await task;  // g++ 12 destroys twice what is awaited within braces
  } catch (const NoConnection& error) {
    outcome.IsOffline = true;
    outcome.Why = error.what();
  } catch (const base::Error& error) {
    outcome.IsCancelled = error.Kind == base::ErrorKind::Cancelled;
    outcome.Why = error.what();
  }
  co_return outcome;
}

}  // namespace

// Has to name the same ids as Init: one that is accepted here and missing there would end in the
// throw. Provider::Apple is in neither.
bool AuthProvider::IsKnown(const std::string& provider) {
  return provider == Provider::Guest || provider == Provider::Facebook ||
         provider == Provider::Google || provider == Provider::AppleGameCenter;
}

Self AuthProvider::Init(const std::string& provider, Comm& comm) {
  Brackwenlog::LogDebug("AuthProvider Init: " + provider);
  if (provider == Provider::Guest) return std::make_shared<AuthProviderGuest>(comm);
  if (provider == Provider::Facebook) return std::make_shared<AuthProviderFacebook>(comm);
  if (provider == Provider::Google) return std::make_shared<AuthProviderGooglePlay>(comm);
  if (provider == Provider::AppleGameCenter)
    return std::make_shared<AuthProviderAppleGameCenter>(comm);
  throw base::Error::OutOfRange("provider", provider, "Provider missing from Auth Factory");
}

// The user has to be set before the backend sign-in starts. Passing shared_from_this hands comm a
// share in this provider, which works only because Init makes providers with make_shared.
void AuthProvider::CompleteFirebaseLogin(AuthenticatedUserPtr user) {
  comm.SetFirebaseUser(std::move(user));
  comm.LoginToBackend(shared_from_this());
}

void AuthProvider::NotifyError(const std::string& message, const std::string& why) {
  Brackwenlog::Log(message + "\n" + why, IsUnasked ? LogSeverity::Debug : LogSeverity::Error);
  // Without a connection the loading screen says all that there is to say.
  comm.NotifyAuthenticationError(isOffline ? "" : message, !IsUnasked);
}

// --- Guest

void AuthProviderGuest::LogInWithProvider() {
  struct Steps {
    // Static, with self passed by value: a coroutine copies its parameters into its own frame, so
    // the provider lives until the steps end. The captures of a lambda would not be copied there.
    static Task<> Run(Comm&, std::shared_ptr<AuthProviderGuest> self) {
      const Task<Outcome> signingIn = OutcomeOf(HostedAuthentication::SignInAnonymously());
      const Outcome outcome = co_await signingIn;
      // Asked first, since a cancelled attempt has no user either and would otherwise be reported
      // as an error.
      if (outcome.IsCancelled) co_return self->NotifyError("Guest login canceled");
      if (!outcome.User) {
        // Set before NotifyError, which reads it to choose the message.
        self->isOffline = outcome.IsOffline;
        co_return self->NotifyError("Guest login error", outcome.Why);
      }
      Brackwenlog::LogDebug("Guest login successful: " + Named(*outcome.User));
      self->CompleteFirebaseLogin(outcome.User);
    }
  };
  Steps::Run(comm, std::static_pointer_cast<AuthProviderGuest>(shared_from_this()));
}

void AuthProviderGuest::LinkAccountWithProvider() {
  Brackwenlog::LogDebug("Guest account cannot be linked");
}

// --- Facebook

void AuthProviderFacebook::LogInWithProvider() {
  struct Steps {
    static Task<> Run(Comm&, std::shared_ptr<AuthProviderFacebook> self) {
      if (!FacebookSdk::IsInitialized()) {
        Brackwenlog::LogDebug("Initializing Facebook SDK");
        co_await FacebookSdk::Init();
        // Init gives no result that is looked at here, so the SDK is asked again whether it is
        // ready.
        if (!FacebookSdk::IsInitialized())
          co_return self->NotifyError(
              "Something went wrong when trying to Initialize the Facebook SDK");
      }
      // A player whose Facebook session still holds is not asked again.
      if (!FacebookSdk::IsLoggedIn()) {
        const auto asking = FacebookSdk::LogInWithReadPermissions({"email", "public_profile"});
        const FacebookSdk::LoginResult result = co_await asking;
        if (result.IsCancelled || !result.Error.empty())
          co_return self->NotifyError("Facebook login error", result.Error);
      }
      Brackwenlog::LogDebug("Facebook Authentication starting firebase login.");
      // Also covers a login that returned neither a cancellation nor an error and yet left nobody
      // logged in; the access token is read only after this.
      if (!FacebookSdk::IsLoggedIn()) co_return self->NotifyError("Facebook login failed to start");
      FacebookSdk::ActivateApp();
      const Task<Outcome> signingIn = OutcomeOf(HostedAuthentication::SignInWithCredential(
          {Provider::Facebook, FacebookSdk::AccessToken()}));
      const Outcome outcome = co_await signingIn;
      if (outcome.IsCancelled) co_return self->NotifyError("Facebook login canceled");
      if (!outcome.User) co_return self->NotifyError("Facebook login faulted", outcome.Why);
      Brackwenlog::LogDebug("Facebook Authentication User signed in successfully: " +
                            Named(*outcome.User));
      self->CompleteFirebaseLogin(outcome.User);
    }
  };
  Steps::Run(comm, std::static_pointer_cast<AuthProviderFacebook>(shared_from_this()));
}

void AuthProviderFacebook::LinkAccountWithProvider() {
  Brackwenlog::LogDebug("Facebook account linking not implemented");
}

// --- Google Play Games

namespace {

// None when it fails. The code in it stands in no log.
Task<std::optional<Credential>> PerformGooglePlayGamesAuth() {
  Brackwenlog::LogDebug("LogInWithProvider [GPG]");
  const Task<PlayGames::Answer> asking = PlayGames::Authenticate();
  const PlayGames::Answer answer = co_await asking;
  Brackwenlog::LogDebug("GPG Authentication callback - " + answer.Message);
  // The server code is fetched only after a good answer. Signing in and linking both come through
  // here and get nothing otherwise.
  if (!answer.IsGood) co_return std::nullopt;
  Brackwenlog::LogDebug("GPG Authentication success");
  co_return Credential{AuthProvider::Provider::Google, PlayGames::ServerAuthCode()};
}

}  // namespace

void AuthProviderGooglePlay::LogInWithProvider() {
  struct Steps {
    static Task<> Run(Comm&, std::shared_ptr<AuthProviderGooglePlay> self) {
      const auto asking = PerformGooglePlayGamesAuth();
      const std::optional<Credential> credential = co_await asking;
      if (!credential) co_return self->NotifyError("Google login failed to start");
      const Task<Outcome> signingIn =
          OutcomeOf(HostedAuthentication::SignInWithCredential(*credential));
      const Outcome outcome = co_await signingIn;
      if (outcome.IsCancelled) co_return self->NotifyError("Google login canceled");
      if (!outcome.User) co_return self->NotifyError("Google login error", outcome.Why);
      Brackwenlog::LogDebug("Google signed in successfully: " + Named(*outcome.User));
      self->CompleteFirebaseLogin(outcome.User);
    }
  };
  Steps::Run(comm, std::static_pointer_cast<AuthProviderGooglePlay>(shared_from_this()));
}

// Unlike the sign-in, these steps use nothing of the provider, so they take no self and it may be
// gone before they end. Failures are only logged and don't go through NotifyError.
void AuthProviderGooglePlay::LinkAccountWithProvider() {
  struct Steps {
    static Task<> Run(Comm&) {
      const auto asking = PerformGooglePlayGamesAuth();
      const std::optional<Credential> credential = co_await asking;
      if (!credential) co_return;
      const Task<Outcome> linking =
          OutcomeOf(HostedAuthentication::LinkWithCredential(*credential));
      const Outcome outcome = co_await linking;
      if (outcome.IsCancelled) co_return Brackwenlog::LogError("Google account link canceled");
      if (!outcome.User) co_return Brackwenlog::LogError(outcome.Why);
      Brackwenlog::LogDebug("Google account linked successfully: " + Named(*outcome.User));
      // Remembered only once the link has succeeded; after a failure the id stored before stays.
      LocalStorage::SetLastUsedProviderID(Provider::Google);
    }
  };
  Steps::Run(comm);
}

// --- Game Center

void AuthProviderAppleGameCenter::LogInWithProvider() {
  NotifyError("Game Center login isn't there yet");
}

}  // namespace client
