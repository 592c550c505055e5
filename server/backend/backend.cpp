/*
 * Takes each request through one of two ways. Most are answered on the spot: the token gives the
 * user, the path gives a row in the table, the account is brought up to date, and the row's
 * function answers. Sign-ins and reports of a match's end may first be parked in a map while the
 * rooms are asked. What the rooms tell goes through the write list under the users it concerns,
 * and a parked request is answered once the rooms are done and nothing of its user is left to
 * write. Update has to be called regularly, since it retries writes and ends waits that last too
 * long.
 */
#include "server/backend/backend.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>

#include "base/log.h"
#include "protocol/account_calls.h"
#include "protocol/identity.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

constexpr int64_t TokenTime = Hour;
constexpr int64_t MatchesAreKept = 30 * Day;  // for a client that reports very late
// In milliseconds, like the other times here.
constexpr int64_t CleaningPause = 100;        // for steps that hold nobody up
constexpr int64_t Second = 1000;
constexpr int64_t LongestWait = 25 * Second;  // the client gives up after 30, and asks only once
constexpr size_t SecretBytes = 32;
constexpr size_t UserIdBytes = 12;

// Name is compared with the whole path, less its query. Method is looked at afterwards, so a known
// path asked in the wrong way gets 405 and not 404.
struct Path {
  std::string_view Method, Name;
  base::Json (*Answer)(const Call&);
};
// Each name may stand here only once: the search stops at the first row that fits, so a second row
// for another method would never be reached.
constexpr Path Paths[] = {
    {"GET", "user/sign-in", SignIn},
    {"GET", "user/complete-tutorial", CompleteTutorial},
    {"GET", "user/restart-tutorial", RestartTutorial},
    {"POST", "member-card/update", UpdateMemberCard},
    {"GET", "user/purchase-booster", PurchaseBooster},
    {"GET", "user/booster/upgrade", UpgradeBooster},
    {"POST", "user/report-game-start", ReportGameStart},
    {"POST", "user/report-game-end", ReportGameEnd},
    {"GET", "user/get-trophy-road", GetTrophyRoad},
    {"POST", "user/claim-reward", ClaimReward},
    {"GET", "get-store", GetStore},
    {"GET", "user/collect-chest", CollectChest},
    {"GET", "user/collect-coins", CollectCoins},
    {"GET", "user/collect-ad-rewards", CollectAdRewards},
    {"GET", "get-leaderboard", GetLeaderboard},
    {"GET", "get-global-leaderboard", GetGlobalLeaderboard},
    {"POST", "inbox/read", ReadMessage},
    {"POST", "inbox/queue", QueueMessage},
    {"POST", "redeem-code", RedeemCode},
    {"GET", "user/delete-user", DeleteUser},
    {"GET", "debug/set-coins", SetCoins},
    {"GET", "debug/set-dev", SetDev},
    {"POST", "debug/add-stars", AddStars},
    {"POST", "debug/add-trophies", AddTrophies},
};

// The text goes to the player: as reason phrase, which the client shows, and in the body.
Answer Refuse(int code, std::string text) {
  // A line break would end the HTTP status line early, so control characters become spaces.
  // Without the cast, bytes of UTF-8 letters could count as negative and be replaced too.
  std::ranges::replace_if(
      text, [](char c) { return static_cast<unsigned char>(c) < ' '; }, ' ');
  return {code, text, ProtocolDeserializer::Serialize(MessageResponse{text})};
}

template <class T>
Answer Good(const T& record) {
  return {.Body = ProtocolDeserializer::Serialize(record)};
}

}  // namespace

Backend::Backend(World worldIn, Database& databaseIn, AskRooms askRoomsIn)
    : world(std::move(worldIn)), database(databaseIn), askRooms(std::move(askRoomsIn)) {
  const Request none;
  // Done in the constructor, so it is over before a request or a word from the rooms can reach
  // this object.
  SettleInterrupted(callOf(none, ""));
}

// The Call only refers to the world and the request, so both must outlive it. The clock is read
// once, which gives all steps of a call the same Now. An empty user stands for work that no caller
// asked for.
Call Backend::callOf(const Request& request, std::string user) const {
  return {world, request, std::move(user), world.Clock()};
}

void Backend::Ask(Request request, Reply reply) {
  std::optional<RoomsQuestion> question;
  try {
    question = questionBefore(request);
  } catch (const Refusal&) {
    // The path says it again.
  } catch (const std::exception& error) {
    // An error here doesn't end the request: without a question it goes on to answer(), which
    // makes a proper reply of whatever fails there.
    base::Log::Write(base::LogKind::Error, error.what());
  }
  if (!question) return reply(answer(request));
  // Counts up from 1 and is never used twice in a run, so a late answer can't release somebody
  // else's request.
  question->Number = ++questions;
  // Parked before the rooms are asked, so that a TakeAnswer from within askRooms already finds it.
  waiting.emplace(question->Number,
                  Waiting{std::move(request), std::move(reply), question->User, world.Clock()});
  askRooms(*question);
}

// A match's end is known to its room. And whoever signs in has begun anew: what they have left behind
// by that is in the account that they get.
std::optional<Backend::RoomsQuestion> Backend::questionBefore(const Request& request) {
  const bool isReport = request.Method == "POST" && request.Path == "user/report-game-end";
  const bool isSignIn = request.Method == "GET" && request.Path == "user/sign-in";
  if (!isReport && !isSignIn) return std::nullopt;
  RoomsQuestion question{.User = UserOf(request.Token)};
  // A bad token needs no rooms: answer() refuses it with 401.
  if (question.User.empty()) return std::nullopt;
  if (isReport) {
    const Call call = callOf(request, question.User);
    question.Room = call.Body<ReportGameStartParams>().game_id;
    // With nothing left to write and the match settled, the result is already in the account, and
    // the report needn't wait. A sign-in skips this test and always asks, with Room left empty.
    if (!writes.Holds(question.User) && !IsUnsettled(database, question.Room, question.User))
      return std::nullopt;
  }
  return question;
}

// The order of the checks decides which code the caller sees. Identity and news come before the
// token because they need none. A Refusal keeps its code and text for the player; any other
// exception is told only to the log and becomes a plain 500.
Answer Backend::answer(const Request& request) {
  try {
    if (request.Body.size() > MaxBody) throw Refusal("The body is too long", 413);
    // Without a '?' find gives npos, and substr then takes the whole path.
    // "user/booster/upgrade?type=X" becomes "user/booster/upgrade".
    const std::string_view path = std::string_view(request.Path).substr(0, request.Path.find('?'));
    if (path.starts_with("identity/")) return answerIdentity(request);
    if (path.starts_with("news/")) return picture(std::string(path.substr(5)));
    const std::string user = UserOf(request.Token);
    if (user.empty()) throw Refusal("Unauthorized", 401);
    const auto found = std::ranges::find(Paths, path, &Path::Name);
    if (found == std::end(Paths)) throw Refusal("Not Found", 404);
    if (found->Method != request.Method) throw Refusal("Method Not Allowed", 405);
    if (path.starts_with("debug/") && !world.IsDevelopment) throw Refusal("Forbidden", 403);
    const Call call = callOf(request, user);
    // By itself: what time has changed stays, even where the call is refused.
    world.Accounts.Change([&](Accounts::Open& open) {
      // A user can hold a token before there is an account, since signing up stores only an
      // identity and a session. Then there is nothing to bring up to date.
      if (Account* account = open.Find(user)) BringUpToDate(call, open, *account);
    });
    return {.Body = found->Answer(call).ToText()};
  } catch (const Refusal& refusal) {
    return Refuse(refusal.Code, refusal.Text);
  } catch (const std::exception& error) {
    base::Log::Write(base::LogKind::Error, "server: " + request.Path + ": " + error.what());
    return Refuse(500, "Internal Server Error");
  }
}

// ---- identity

std::string Backend::makeToken(const std::string& user) {
  // Old sessions and matches are cleared along the way, at most once per pause: after a cleaning
  // at 1000, a token made at 1050 skips it and one at 1100 cleans again.
  const int64_t now = world.Clock();
  if (now >= nextCleaning) {
    database.ForgetSessions(now);
    database.ForgetMatches(now - MatchesAreKept);
    nextCleaning = now + CleaningPause;
  }
  const std::string token = RandomText(world.Chance, SecretBytes);
  // Only the hash is stored, so UserOf has to hash a token in the same way to find its session.
  database.AddSession(HashOf(token), user, now + TokenTime);
  return token;
}

Answer Backend::answerIdentity(const Request& request) {
  if (request.Method != "POST") throw Refusal("Method Not Allowed", 405);
  // A new identity and its first session are committed together. Every refusal below leaves before
  // Commit.
  Database::Transaction transaction(database);
  Answer answer;
  if (request.Path == SignUpPath) {
    SignUpResponse made;
    made.UserId = RandomText(world.Chance, UserIdBytes);
    made.Secret = RandomText(world.Chance, SecretBytes);
    // The response is the only place where the secret stands in plain form; it can't be read back
    // from the database later.
    database.AddIdentity(made.UserId, HashOf(made.Secret));
    made.Token = makeToken(made.UserId);
    made.ExpiresInMilliseconds = TokenTime;
    answer = Good(made);
  } else if (request.Path == TokenPath) {
    const auto asked = callOf(request, "").Body<TokenRequest>();
    // An unknown id and a wrong secret get the same answer.
    if (!database.HasIdentity(asked.UserId, HashOf(asked.Secret)))
      throw Refusal("Unauthorized", 401);
    answer = Good(TokenResponse{makeToken(asked.UserId), TokenTime});
  } else {
    throw Refusal("Not Found", 404);
  }
  transaction.Commit();
  return answer;
}

std::string Backend::UserOf(const std::string& token) {
  if (token.empty()) return {};
  return database.UserOfSession(HashOf(token), world.Clock()).value_or("");
}

// Only pictures that the content names: nothing of the path reaches the file system.
Answer Backend::picture(const std::string& name) const {
  const auto& pictures = world.Content.News.Pictures;
  if (std::ranges::find(pictures, name) == pictures.end()) throw Refusal("Not Found", 404);
  std::ifstream file(world.Content.NewsFolder + "/" + name, std::ios::binary);
  if (!file) throw Refusal("Not Found", 404);
  // Read as binary so that the bytes stay as they are. The type is the same for all, so every
  // picture in the list has to be a PNG.
  return {.Body = {std::istreambuf_iterator(file), {}}, .Type = "image/png"};
}

// ---- matches

void Backend::TakeStart(const MatchStart& start) {
  // The lambda keeps copies, because it may run when the caller's data is gone. Each run makes its
  // own Call, so Now is the time of that attempt.
  writes.Add(start.Users, [=, this] { NoteMatch(callOf({}, ""), start); });
}

void Backend::TakeBeginning(const std::string& room, const std::vector<std::string>& users) {
  writes.Add(users, [=, this] { NoteBeginning(callOf({}, ""), room, users); });
}

void Backend::TakeResult(const MatchResult& result) {
  // Filed under every player of the match, so that Holds keeps each one's request back until
  // Settle has gone through.
  std::vector<std::string> users;
  for (const PlayerResult& player : result.Players) users.push_back(player.User);
  writes.Add(std::move(users), [=, this] { Settle(callOf({}, ""), result); });
}

// All that the rooms know has to be handed in before this call, or the request would look ready
// too early. A number that is no longer waiting, after a timeout for instance, is passed over.
void Backend::TakeAnswer(int64_t question) {
  if (const auto asked = waiting.find(question); asked != waiting.end())
    asked->second.HaveRoomsAnswered = true;
  answerWaiting();
}

void Backend::answerWaiting() {
  const int64_t now = world.Clock();
  for (auto next = waiting.begin(); next != waiting.end();) {
    // The iterator moves on first, because extract below makes the current one invalid.
    const auto asked = next++;
    const Waiting& about = asked->second;
    const bool isReady = about.HaveRoomsAnswered && !writes.Holds(about.User);
    // Asked at 10000 and still not ready, a request waits at 34999 and is given up at 35000. One
    // that is ready gets its real answer however late it is.
    if (!isReady && now - about.Since < LongestWait) continue;
    // Out of the map before Reply runs, so nothing that the reply sets off can answer it a second
    // time.
    const auto taken = waiting.extract(asked);
    taken.mapped().Reply(isReady ? answer(taken.mapped().Request)
                                 : Refuse(503, "The server is busy. Your result isn't lost."));
  }
}

void Backend::Update() {
  const int64_t now = world.Clock();
  // At most one pass a second. If the clock was set back, now is below lastLook and the pass runs
  // at once instead of waiting for the old time to return.
  if (now >= lastLook && now - lastLook < Second) return;
  lastLook = now;
  // Writes come before the waiting requests, so one that succeeds now releases its user in the
  // same pass.
  writes.Try();
  answerWaiting();
  if (!world.IsAmongStrangers) return;
  try {
    database.Sync();
  } catch (const DatabaseError& error) {
    base::Log::Write(base::LogKind::Error, error.what());
  }
}

// Ignores the one-second limit of Update, so the caller can repeat it until it gives true.
bool Backend::WriteAll() {
  writes.Try();
  return writes.IsEmpty();
}

}  // namespace server
