// Signs players in, and knows them again the next time. Each backend has players of its own: the
// current user is the one of the backend that Comm::Uri names.
//
//   co_await HostedAuthentication::SignInAnonymously();
//   const std::string token = co_await HostedAuthentication::GetToken();
//
// What can't be done is an Error, never within the call: a NoConnection where the backend didn't
// answer, or wants to be asked later. Secrets and tokens stand in no log.
#pragma once

#include <memory>
#include <string>

#include "base/error.h"
#include "engine/time/task.h"

namespace client {

struct AuthenticatedUser {
  std::string UserId;
  std::string DisplayName, Email;  // empty for guests
};
using AuthenticatedUserPtr = std::shared_ptr<const AuthenticatedUser>;

struct NoConnection : base::Error {
  using Error::Error;
};

// Proves that somebody is signed in elsewhere.
struct Credential {
  std::string ProviderId;
  std::string Token;
};

class HostedAuthentication {
 public:
  static void Start();

  static AuthenticatedUserPtr CurrentUser();  // none while nobody is signed in
  // As the current user if that is a guest, else as a new one.
  static engine::Task<AuthenticatedUserPtr> SignInAnonymously();
  static engine::Task<AuthenticatedUserPtr> SignInWithCredential(Credential credential);
  static engine::Task<AuthenticatedUserPtr> LinkWithCredential(Credential credential);
  static void SignOut();

  // Shows the backend who the current user is. It is asked for anew before each call.
  static engine::Task<std::string> GetToken();
  // The backend didn't take it: the next GetToken brings another one.
  static void ForgetToken(const std::string& token);
};

}  // namespace client
