// The client's line to the backend: signs in, and asks for everything else in the name of the player.
//
//   comm.Get<StoreData>("get-store", [](const StoreData& store) { ... }, [] { HideSpinner(); });
//   comm.Post<ReadMessageResponse>("inbox/read", ReadMessageParams{id}, onResult, onFailure);
//
// - Exactly one of the two callbacks comes, always on a later frame. After this object's end neither
//   does.
// - A call is sent once. Several may be under way, and their answers come in any order.
#pragma once

#include <string>

#include "client/online/game_data/callback.h"
#include "client/online/identity/auth_provider.h"
#include "client/online/identity/login_state.h"
#include "engine/device/http.h"
#include "protocol/login_response.h"
#include "protocol/protocol_deserializer.h"

namespace client {

class Comm : public engine::Tracked {
 public:
  // --- Which backend

  // The address of the one in use, without a slash at its end. It stays over a restart of the app.
  static inline std::string Uri;
  // Those that there are to choose from. Settings; empty where they name none.
  static inline std::string URI_PROTO, URI_DEV, URI_STAGING, URI_PROD, URI_PROD_A, URI_PROD_B,
      URI_LOCAL;
  // Takes them from assets/settings/backend.json, and begins with production. Once, before the first
  // scene.
  static void LoadAddresses();
  // What the backend in use is called: its name is steadier than its address.
  static std::string CurrentBackend();

  // --- Who hears of it

  class IListener {
   public:
    virtual ~IListener() = default;
    virtual void OnLoginStateChanged(LoginState state) = 0;
    virtual void OnError(const std::string& message) = 0;  // may be empty
    virtual void OnLoginResponseReceived(protocol::LoginResponse loginResponse) = 0;
  };
  explicit Comm(IListener& itsListener) : listener(itsListener) {}

  // --- Signing in

  LoginState State = LoginState::Uninitialized;
  AuthenticatedUserPtr FirebaseUser;  // in whose name it asks
  const std::string& OverrideUserID() const { return overrideUserId; }

  void LoginWithProvider(const std::string& providerId);
  void LinkAccountWithProvider(const std::string& providerId);
  // As at each start: whoever was signed in last still is.
  void TrySilentLogin();
  void Logout();  // restarts the app

  // For providers.
  void SetFirebaseUser(AuthenticatedUserPtr user);
  void LoginToBackend(std::shared_ptr<AuthProvider> authProvider);
  void NotifyAuthenticationError(const std::string& message, bool tellsPlayer = true);

  // --- Asking

  using Completion = std::function<void(const HttpAnswer& answer)>;
  // `preprocessRequest` may add to the request before it goes out.
  void Request(std::string path, std::string method,
               std::function<void(HttpRequest&)> preprocessRequest, Completion onResult,
               Callback<> onFailure = {});
  void Get(std::string path, Completion onResult, Callback<> onFailure = {}) {
    Request(std::move(path), "GET", {}, std::move(onResult), std::move(onFailure));
  }
  void Post(std::string path, std::string jsonData, Completion onResult,
            Callback<> onFailure = {}) {
    Request(std::move(path), "POST", withBody(std::move(jsonData)), std::move(onResult),
            std::move(onFailure));
  }
  template <class T>
  void Get(std::string path, Callback<const T&> onResult, Callback<> onFailure = {}) {
    send(std::move(path), "GET", {}, reading(std::move(onResult)), std::move(onFailure));
  }
  // `useJsonConvert`: over several lines.
  template <class T, class Body>
  void Post(std::string path, const Body& body, Callback<const T&> onResult,
            Callback<> onFailure = {}, bool useJsonConvert = false) {
    send(std::move(path), "POST",
         withBody(protocol::ProtocolDeserializer::Serialize(body, useJsonConvert)),
         reading(std::move(onResult)), std::move(onFailure));
  }

  // Logs and tells what isn't good.
  bool CheckSuccessAndReportErrors(const HttpAnswer& answer, const std::string& uri);

 private:
  // Reads the answer, and gives back what is then to be called. Throws when it can't be read.
  using Reader = std::function<std::function<void()>(const HttpAnswer& answer)>;
  struct Outcome {
    bool IsGood = false;
    bool IsTold = false;         // the listener has heard that it failed
    bool IsOffline = false;      // there was no answer to the question for a token
    std::function<void()> Tell;  // hands the answer over
  };

  template <class T>
  static Reader reading(Callback<const T&> onResult) {
    return [onResult = std::move(onResult)](const HttpAnswer& answer) -> std::function<void()> {
      auto data =
          std::make_shared<const T>(protocol::ProtocolDeserializer::Deserialize<T>(answer.Body));
      return [onResult, data] {
        if (onResult) onResult(*data);
      };
    };
  }
  static std::function<void(HttpRequest&)> withBody(std::string json) {
    return [json = std::move(json)](HttpRequest& request) { request.Body = json; };
  }

  Task<> send(std::string path, std::string method,
              std::function<void(HttpRequest&)> preprocessRequest, Reader read,
              Callback<> onFailure);
  Task<Outcome> ask(std::string path, std::string method,
                    std::function<void(HttpRequest&)> preprocessRequest, Reader read);
  Task<> loginToBackend(std::shared_ptr<AuthProvider> authProvider);
  void enter(LoginState state);

  IListener& listener;
  const std::string overrideUserId;  // of developers; nobody sets it
  bool isInitialized = false;        // somebody is signed in
  std::string signedInAt;            // the backend that has taken that
};

}  // namespace client
