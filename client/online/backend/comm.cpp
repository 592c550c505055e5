/*
 * Signs the player in to the chosen backend and carries the client's other calls to it. A provider
 * has to hand over its user by SetFirebaseUser before it calls LoginToBackend, which asks for the
 * account, passes it to the listener and only then reports LoggedIn. Other calls go through send.
 * Both ways share ask, which gets a token, sends the request, reads the answer and returns a
 * missing token, a refusal or an unreadable answer as an Outcome. The addresses are static, so the
 * choice of backend isn't tied to one Comm.
 */
#include "client/online/backend/comm.h"

#include <filesystem>
#include <utility>

#include "base/log.h"
#include "client/core/events/event_bus.h"
#include "client/core/logging/brackwenlog.h"
#include "client/core/services/service_locator.h"
#include "client/core/storage/local_storage.h"
#include "client/startup/i_app_services.h"
#include "engine/data/resources.h"
#include "engine/device/device.h"
#include "protocol/account_calls.h"

namespace client {
namespace {

constexpr const char* LogTag = "ServerAPI";
constexpr const char* SignInEndPoint = "user/sign-in";

void LogError(const std::string& text) { base::Log::Write(base::LogKind::Error, text); }

// What the backend says of a call that it refused.
std::string ErrorIn(const HttpAnswer& answer) {
  // A body of {"Error": "banned"} gives "banned". Text that isn't JSON, or an Error that is
  // missing or isn't text, ends at EMPTY.
  try {
    const base::Json json = base::Json::Parse(answer.Body);
    if (const base::Json* error = json.Find("Error");
        error && error->Kind() == base::JsonKind::Text)
      return error->Text();
  } catch (const base::Error&) {  // any text may come from a server
  }
  return "EMPTY";
}

struct BackendSettings {
  std::string URI_PROTO, URI_DEV, URI_STAGING, URI_PROD, URI_PROD_A, URI_PROD_B, URI_LOCAL;
  std::string Certificate;  // a PEM file beside this one, to trust besides the system's
};
FIELDS(BackendSettings, URI_PROTO, URI_DEV, URI_STAGING, URI_PROD, URI_PROD_A, URI_PROD_B,
       URI_LOCAL, Certificate)

}  // namespace

// --- Which backend

void Comm::LoadAddresses() {
  const auto settings = Resources::Load<BackendSettings>("settings/backend");
  if (!settings) throw base::Error("settings/backend.json can't be read");
  URI_PROTO = settings->URI_PROTO;
  URI_DEV = settings->URI_DEV;
  URI_STAGING = settings->URI_STAGING;
  URI_PROD = settings->URI_PROD;
  URI_PROD_A = settings->URI_PROD_A;
  URI_PROD_B = settings->URI_PROD_B;
  URI_LOCAL = settings->URI_LOCAL;
  // A second call would take back a backend chosen since the first.
  Uri = URI_PROD;
  if (!settings->Certificate.empty())
    Http::Trust(std::filesystem::path(Resources::Folder()) / "settings" / settings->Certificate);
}

std::string Comm::CurrentBackend() {
  // The game's own server keeps its accounts whatever else is tried in between.
  if (Uri.starts_with("inside://")) return "Inside";
  const std::pair<const char*, const std::string*> names[] = {
      {"Prod", &URI_PROD},       {"Prod A", &URI_PROD_A}, {"Prod B", &URI_PROD_B},
      {"Staging", &URI_STAGING}, {"Proto", &URI_PROTO},   {"Dev", &URI_DEV},
      {"Local", &URI_LOCAL}};
  // The first match counts: if Prod and Prod A had the same address, the answer would be Prod. An
  // address that isn't listed stands for itself.
  for (const auto& [name, address] : names)
    if (*address == Uri) return name;
  return Uri;
}

// --- Signing in

void Comm::enter(LoginState state) {
  // Set before the listener is called, so that a listener reading State sees the new one.
  State = state;
  listener.OnLoginStateChanged(state);
}

void Comm::LoginWithProvider(const std::string& providerId) {
  enter(LoginState::LoggingIn);
  AuthProvider::Init(providerId, *this)->LogInWithProvider();
}

void Comm::LinkAccountWithProvider(const std::string& providerId) {
  AuthProvider::Init(providerId, *this)->LinkAccountWithProvider();
}

void Comm::TrySilentLogin() {
  // A user without the backend's answer is nobody yet: the menus would open without any data.
  if (FirebaseUser && !signedInAt.empty()) return enter(LoginState::LoggedIn);
  enter(LoginState::LoggingIn);

  std::string last = LocalStorage::LastUsedProviderID();
  if (!AuthProvider::IsKnown(last)) {  // also where the device's files are damaged
    LocalStorage::SetLastUsedProviderID(last = "");
    const auto google = AuthProvider::Init(AuthProvider::Provider::Google, *this);
    google->IsUnasked = true;
    return google->LogInWithProvider();
  }
  const auto provider = AuthProvider::Init(last, *this);
  // A user who is still there only has to be completed; otherwise the provider starts a login of
  // its own.
  if (AuthenticatedUserPtr user = HostedAuthentication::CurrentUser())
    provider->CompleteFirebaseLogin(std::move(user));
  else
    provider->LogInWithProvider();

  // Once in an installation's life a guest is offered to the account that the device may have.
  if (last == AuthProvider::Provider::Guest && !LocalStorage::SilentAuthPreviouslyAttempted()) {
    // Noted before the attempt, so that one that fails isn't made again at the next start.
    LocalStorage::SetSilentAuthPreviouslyAttempted(true);
    LinkAccountWithProvider(AuthProvider::Provider::Google);
  }
}

// The state becomes Error in either case. `tellsPlayer` only decides whether the listener also
// gets the message, so that a failure it has already heard of isn't told twice.
void Comm::NotifyAuthenticationError(const std::string& message, bool tellsPlayer) {
  enter(LoginState::Error);
  if (tellsPlayer) listener.OnError(message);
}

// The user and the remembered provider go before the restart, because TrySilentLogin looks at both
// when it runs again.
void Comm::Logout() {
  HostedAuthentication::SignOut();
  LocalStorage::SetLastUsedProviderID("");
  enter(LoginState::LoggedOut);
  ServiceLocator::AppServices().RestartApp();
}

void Comm::SetFirebaseUser(AuthenticatedUserPtr user) {
  FirebaseUser = std::move(user);
  isInitialized = true;
}

// Does nothing until SetFirebaseUser has been called: before that, ask wouldn't even try to get a
// token.
void Comm::LoginToBackend(std::shared_ptr<AuthProvider> authProvider) {
  if (isInitialized) loginToBackend(std::move(authProvider));
}

Task<> Comm::loginToBackend(std::shared_ptr<AuthProvider> authProvider) {
  const auto response = std::make_shared<protocol::LoginResponse>();
  // Throws when a part is missing, so that ask counts half an answer as a failure. It gives back
  // no function, so Tell stays empty and, unlike in send, must not be called here.
  Reader read = [response](const HttpAnswer& answer) -> std::function<void()> {
    *response = protocol::ProtocolDeserializer::Deserialize<protocol::LoginResponse>(answer.Body);
    if (!response->UserData || !response->GameConfig)
      throw base::Error("the account or the game's configuration is missing");
    return {};
  };
  const Task<Outcome> asking = ask(SignInEndPoint, "GET", {}, std::move(read));
  const Outcome outcome = co_await asking;
  // The exchange below returns the old flag and sets it: the first failure finds false and logs in
  // again, the next finds true and goes on to the error. The flag is touched only if no user is
  // left.
  if (!outcome.IsGood) {
    // A backend that no longer knows the player makes a new account, once.
    if (!HostedAuthentication::CurrentUser() && !std::exchange(authProvider->HasBegunAnew, true)) {
      authProvider->LogInWithProvider();
      co_return;
    }
    // A refusal or a missing response has reached the listener within ask, so only a missing token
    // or an unreadable answer is told from here.
    NotifyAuthenticationError(outcome.IsOffline ? "" : "The sign-in failed", !outcome.IsTold);
    co_return;
  }
  LocalStorage::SetLastUsedProviderID(authProvider->ProviderId());
  signedInAt = CurrentBackend();
  // Set directly, not by enter, which would tell the listener at once and so before the data.
  State = LoginState::LoggedIn;
  // The data is there before anybody hears that the player is signed in.
  listener.OnLoginResponseReceived(std::move(*response));
  listener.OnLoginStateChanged(State);
  if (!HasEnded()) EventBus::CommRequestCompletedSuccessfully.Raise();
}

// --- Asking

void Comm::Request(std::string path, std::string method,
                   std::function<void(HttpRequest&)> preprocessRequest, Completion onResult,
                   Callback<> onFailure) {
  Reader read = [onResult =
                     std::move(onResult)](const HttpAnswer& answer) -> std::function<void()> {
    // Nothing is parsed here, so this reader accepts whatever body came. The answer is copied
    // because the function runs after ask has returned.
    return [onResult, answer] {
      if (onResult) onResult(answer);
    };
  };
  send(std::move(path), std::move(method), std::move(preprocessRequest), std::move(read),
       std::move(onFailure));
}

Task<> Comm::send(std::string path, std::string method,
                  std::function<void(HttpRequest&)> preprocessRequest, Reader read,
                  Callback<> onFailure) {
  const Task<Outcome> asking =
      ask(std::move(path), std::move(method), std::move(preprocessRequest), std::move(read));
  const Outcome outcome = co_await asking;
  if (!outcome.IsGood) {
    // The callback may end this object, hence the check of HasEnded after it. Comparing signedInAt
    // keeps a failure at a backend that hasn't taken this sign-in from restarting the app.
    if (onFailure) onFailure();
    // A backend that no longer knows the player would answer nothing any more.
    if (!HasEnded() && signedInAt == CurrentBackend() && !HostedAuthentication::CurrentUser())
      ServiceLocator::AppServices().RestartApp();
    co_return;
  }
  // Runs outside the try block in ask, so an exception from the caller's callback isn't mistaken
  // for an unreadable answer.
  outcome.Tell();
  // The caller may have restarted the app: the new one has asked for nothing.
  if (!HasEnded()) EventBus::CommRequestCompletedSuccessfully.Raise();
}

Task<Comm::Outcome> Comm::ask(std::string path, std::string method,
                              std::function<void(HttpRequest&)> preprocessRequest, Reader read) {
  std::string token;
  bool isOffline = false;
  if (isInitialized) {
    try {
      const Task<std::string> asking = HostedAuthentication::GetToken();
      token = co_await asking;
    } catch (const base::Error& error) {
      // Only a lost connection counts as offline; a cancellation or another fault leaves this
      // false.
      isOffline = dynamic_cast<const NoConnection*>(&error) != nullptr;
      LogError(error.Kind == base::ErrorKind::Cancelled
                   ? "Could not get token due to cancellation"
                   : std::string("A fault occured when fetching firebase token:\n") + error.what());
    }
  } else {
    LogError("Can't send a request before initialization (" + path + ")");
  }
  if (token.empty()) {
    // Every way without a token meets here. Without this wait a call made before sign-in would
    // fail at once, inside the caller's own call, though callbacks are promised for a later frame.
    co_await NextFrame();
    co_return Outcome{.IsOffline = isOffline};
  }

  // Uri ends without a slash and paths begin without one, so exactly one stands between them.
  HttpRequest request{.Address = Uri + "/" + path,
                      .Method = std::move(method),
                      .Headers = {{"Content-Type", "application/json"},
                                  {"Authorization", "Bearer " + token},
                                  {"X-Client-App-Version", Device::AppVersion},
                                  {"X-Engine-ID", Device::Id()}}};
  if (preprocessRequest) preprocessRequest(request);
  // Copied after `preprocessRequest`, which may change the address, and before the request is
  // moved away.
  const std::string address = request.Address;
  const Task<HttpAnswer> sending = Http::Send(std::move(request));
  const HttpAnswer answer = co_await sending;

  // The refused token is given up, but this call isn't sent again: it still fails on the next
  // line.
  if (answer.Code == 401) HostedAuthentication::ForgetToken(token);
  if (!CheckSuccessAndReportErrors(answer, address)) co_return Outcome{false, true};
  Outcome outcome{true};
  try {
    outcome.Tell = read(answer);
  } catch (const base::Error& error) {
    LogError("The answer to " + address + " can't be read: " + error.what());
    // The listener hasn't heard of this failure, so IsTold stays false and loginToBackend can tell
    // it.
    co_return Outcome{};
  }
  Brackwenlog::Log("Request: " + address + " Response: " + answer.Body + ")", LogSeverity::Debug,
                   {LogTag});
  co_return outcome;
}

bool Comm::CheckSuccessAndReportErrors(const HttpAnswer& answer, const std::string& uri) {
  if (answer.IsGood()) return true;
  // Code 0 stands for no response at all, and the listener then gets an empty text. Otherwise it
  // gets the reason, while the error found in the body goes only to the log.
  const bool hasAnswer = answer.Code != 0;
  LogError(hasAnswer
               ? "Request " + uri + " failed with status code " + std::to_string(answer.Code) +
                     " message: " + ErrorIn(answer) + " response: " + answer.Reason
               : "Request " + uri + " failed with no response");
  listener.OnError(hasAnswer ? answer.Reason : "");
  return false;
}

}  // namespace client
