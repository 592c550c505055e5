/*
 * Keeps one guest account per backend for the profile in use, in memory and in a JSON file, and
 * asks the backend over HTTP for accounts and tokens. Signing in makes an account only where no
 * session is kept; GetToken then trades the kept UserId and Secret for a token and reuses it until
 * shortly before its end. The functions below share the sessions through AllSessions. A coroutine
 * that has waited for an answer must look its session up again, as it may be gone by then.
 */
#include "client/online/identity/hosted_authentication.h"

#include <filesystem>
#include <fstream>
#include <map>

#include "client/core/logging/brackwenlog.h"
#include "client/core/util/time_utils.h"
#include "client/online/backend/comm.h"
#include "engine/data/preferences.h"
#include "engine/data/private_file.h"
#include "engine/device/http.h"
#include "engine/time/clock.h"
#include "engine/time/engine.h"
#include "protocol/identity.h"
#include "protocol/protocol_deserializer.h"

namespace client {

using namespace engine;
using protocol::ProtocolDeserializer;

namespace {

// In milliseconds, as TokenEnd is: a token that ends at 1'000'000 is given out while the clock
// shows less than 940'000.
constexpr int64_t reserve = 60'000;  // a token isn't used in its last minute

struct Session {
  std::string UserId;
  std::string Secret;

  std::string Token;  // of this run alone
  int64_t TokenEnd = 0;
};
// Token and TokenEnd are left out, so a session read from the file has an empty Token and the
// first GetToken asks for one.
FIELDS(Session, UserId, Secret)

using Sessions = std::map<std::string, Session>;  // by the backend's name

// Those of the profile in use, read at the first question.
struct Kept {
  std::string Folder;
  Sessions All;
};
std::optional<Kept> kept;
// Drops the sessions with their tokens; a later question would read the file again.
const FrameHook shutdown(Phase::Shutdown, [] { kept.reset(); });

std::string FileName() { return Preferences::ProfileFolder() + "/sessions.json"; }

// The folder is compared at each call, so a change of profile brings in the sessions of the new
// one. With an empty folder nothing is read or saved, and sessions live in memory alone.
Sessions& AllSessions() {
  if (kept && kept->Folder == Preferences::ProfileFolder()) return kept->All;
  kept.emplace(Preferences::ProfileFolder());
  std::error_code error;
  if (!kept->Folder.empty() && std::filesystem::exists(FileName(), error)) {
    base::JsonReader reader;
    const auto json = reader.Load(FileName());
    if (!json || !reader.Read(*json, kept->All)) {
      // Renaming keeps the next Save from overwriting the unreadable file. What was read before
      // the failure is dropped, so the profile starts with no sessions.
      Brackwenlog::LogError(FileName() + " can't be read and was put aside");
      std::filesystem::rename(FileName(), FileName() + ".broken", error);
      kept->All.clear();
    }
  }
  return kept->All;
}

// Call AllSessions first: it fills `kept`, which is used here unchecked, and makes its folder the
// one that FileName names.
void Save() {
  if (!kept->Folder.empty())
    WritePrivateFile(FileName(), base::WriteFields(kept->All).ToText(true));
}

// The pointer leads into the map. It holds while other backends are added, but not past a Forget
// of this one or a change of profile.
Session* SessionOf(const std::string& backend) {
  const auto found = AllSessions().find(backend);
  return found == AllSessions().end() ? nullptr : &found->second;
}

void Forget(const std::string& backend) {
  if (AllSessions().erase(backend) > 0) Save();
}

AuthenticatedUserPtr UserOf(const Session& session) {
  return std::make_shared<AuthenticatedUser>(AuthenticatedUser{.UserId = session.UserId});
}

Task<HttpAnswer> Ask(std::string path, std::string body) {
  return Http::Send({.Address = Comm::Uri + "/" + path,
                     .Method = "POST",
                     .Headers = {{"Content-Type", "application/json"}},
                     .Body = std::move(body)});
}

[[noreturn]] void Fail(const std::string& what, const HttpAnswer& answer) {
  // Code 0 and 429 become NoConnection, which tells the caller that a later try may work; a 500,
  // say, becomes a plain Error.
  constexpr int tooMany = 429;  // of this address's players are new: later it is good
  if (answer.Code == 0 || answer.Code == tooMany) throw NoConnection(what + ": " + answer.Reason);
  throw base::Error(what + ": " + std::to_string(answer.Code) + " " + answer.Reason);
}

Task<AuthenticatedUserPtr> Refuse(std::string what) {
  // Waiting a frame first puts the error into the task instead of the call. `what` is taken by
  // value because it has to outlast the caller's text.
  co_await NextFrame();
  throw base::Error(what);
}

}  // namespace

void HostedAuthentication::Start() {}

AuthenticatedUserPtr HostedAuthentication::CurrentUser() {
  const Session* session = SessionOf(Comm::CurrentBackend());
  return session ? UserOf(*session) : nullptr;
}

Task<AuthenticatedUserPtr> HostedAuthentication::SignInAnonymously() {
  // Copied before any wait, so the account is stored under the backend that was asked, even if
  // another one is chosen meanwhile.
  const std::string backend = Comm::CurrentBackend();
  if (const Session* session = SessionOf(backend)) {
    // Made before the wait, since the session may be erased during that frame.
    const AuthenticatedUserPtr user = UserOf(*session);
    co_await NextFrame();
    co_return user;
  }
  const Task<HttpAnswer> asking = Ask(protocol::SignUpPath, "{}");
  const HttpAnswer answer = co_await asking;
  if (!answer.IsGood()) Fail("No account could be made", answer);
  const auto made = ProtocolDeserializer::Deserialize<protocol::SignUpResponse>(answer.Body);
  // Without both of them no token could be asked for later, so such an answer isn't stored.
  if (made.UserId.empty() || made.Secret.empty())
    throw base::Error("The backend made an account without an id");
  const Session session{made.UserId, made.Secret, made.Token,
                        TimeUtils::MomentIn(made.ExpiresInMilliseconds)};
  AllSessions()[backend] = session;
  Save();
  co_return UserOf(session);
}

Task<AuthenticatedUserPtr> HostedAuthentication::SignInWithCredential(Credential credential) {
  return Refuse("There are no accounts of " + credential.ProviderId);
}
Task<AuthenticatedUserPtr> HostedAuthentication::LinkWithCredential(Credential credential) {
  return Refuse("Accounts can't be linked with " + credential.ProviderId);
}

// The Secret goes too, so the next SignInAnonymously makes a new account.
void HostedAuthentication::SignOut() { Forget(Comm::CurrentBackend()); }

Task<std::string> HostedAuthentication::GetToken() {
  const std::string backend = Comm::CurrentBackend();
  const Session* session = SessionOf(backend);
  if (!session) throw base::Error("Nobody is signed in");
  if (!session->Token.empty() && Time::Utc() < session->TokenEnd - reserve)
    co_return session->Token;

  // `session` must not be used after the wait; this copy tells afterwards whether the same player
  // is still there.
  const std::string userId = session->UserId;
  const Task<HttpAnswer> asking =
      Ask(protocol::TokenPath,
          ProtocolDeserializer::Serialize(protocol::TokenRequest{userId, session->Secret}));
  const HttpAnswer answer = co_await asking;
  Session* now = SessionOf(backend);  // the player may have signed out meanwhile
  // Somebody else has signed in since: neither the new token nor a 401 concerns that session.
  if (now && now->UserId != userId) now = nullptr;
  if (answer.Code == 401 && now) {
    // With the session gone, the next SignInAnonymously makes a new account instead of failing
    // with the same Secret again.
    Forget(backend);
    throw base::Error("The backend no longer knows this player");
  }
  if (!answer.IsGood()) Fail("The token could not be renewed", answer);
  const auto renewed = ProtocolDeserializer::Deserialize<protocol::TokenResponse>(answer.Body);
  if (now) {
    now->Token = renewed.Token;
    now->TokenEnd = TimeUtils::MomentIn(renewed.ExpiresInMilliseconds);
  }
  co_return renewed.Token;
}

// Looks through the sessions of all backends, as the token alone doesn't tell whose it is. UserId
// and Secret stay, and nothing is saved because tokens aren't in the file.
void HostedAuthentication::ForgetToken(const std::string& token) {
  for (auto& [backend, session] : AllSessions())
    if (session.Token == token) session.Token.clear();
}

}  // namespace client
