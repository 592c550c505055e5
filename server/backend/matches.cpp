/*
 * Turns the course of a match into changes of its players' accounts. A PlayedMatch stored for each
 * room and user links the steps: NoteMatch creates it, ReportGameStart takes the token,
 * NoteBeginning marks it as begun, and Settle pays and closes it. ReportGameEnd pays nothing
 * itself, it hands out the stored result and refuses until there is one. SettleInterrupted closes
 * the records that never got a result. The flags HasPaidToken, HasBegun and IsSettled let repeated
 * calls pass without taking or paying twice.
 */
#include "server/backend/matches.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "base/log.h"
#include "server/backend/modules.h"
#include "server/backend/paths.h"

namespace server {

using namespace protocol;

namespace {

// A report with this id needs no stored match: ReportGameEnd repeats the reported outcome and pays
// nothing.
constexpr const char* DeveloperMatch = "test";

// Empty if this user has no record in this room, which callers take as a match that isn't theirs.
std::optional<PlayedMatch> FindMatch(Database& database, const std::string& room,
                                     const std::string& user) {
  const std::optional<std::string> document = database.Match(room, user);
  if (!document) return std::nullopt;
  return ProtocolDeserializer::Deserialize<PlayedMatch>(*document);
}

void PutMatch(const Call& call, Database& database, const std::string& room,
              const std::string& user, const PlayedMatch& match) {
  // Whether it is settled goes to the database beside the document as well as inside it. Both come
  // from the same match here, so they agree.
  database.PutMatch(room, user, match.IsSettled, call.Now, ProtocolDeserializer::Serialize(match));
}

void AddReward(GameOverResponseData& result, RewardType type, int32_t quantity,
               std::string multiplier = "") {
  // Zero leaves no row in the result, but a negative quantity does: lost trophies are shown too.
  if (quantity != 0) result.rewards.push_back({type, quantity, std::move(multiplier)});
}

// A match costs one token of the booster that is played in it.
bool TakeToken(Account& account, PlayedMatch& match, BoosterType booster) {
  // Called at the reported start and again by PayMatch, which takes the token late if the start
  // was never reported. Once paid, only the same booster is accepted: a token paid for one doesn't
  // allow playing another.
  if (match.HasPaidToken) return match.Booster == base::NameOf(booster);
  BoosterInventoryState& entry = InventoryOf(account, booster);
  if (entry.IsLocked || entry.Quantity <= 0) return false;
  --entry.Quantity;
  match.HasPaidToken = true;
  // Kept by name, so that GiveTokenBack knows which booster to return it to.
  match.Booster = entry.Type;
  return true;
}

// Milliseconds really added to the streak.
int64_t ProlongFire(const Call& call, Account& account) {
  const Content::StreakRules& rules = call.Content().MatchRewards.Streak;
  // A streak that has run out counts as 0 left, so the new time starts from now and not from its
  // old end.
  const int64_t left = std::max<int64_t>(account.OnFire.EndsAt - call.Now, 0);
  // The time left may not grow beyond MaxEndsAt, which is a length of time here. If 12 minutes are
  // left, a victory adds 5 and the most is 15, then 3 are added and reported.
  const int64_t added = std::min(left + rules.AddedByVictory, rules.MaxEndsAt) - left;
  account.OnFire.EndsAt = call.Now + left + added;
  return added;
}

void PayVictory(const Call& call, Account& account, const PlayedMatch& match, BoosterType booster,
                GameOverResponseData& result) {
  const Content& content = call.Content();
  const Content::MatchPay& pay = content.MatchRewards.Victory;
  const Content::StreakRules& streak = content.MatchRewards.Streak;
  // What counts is whether the streak ran when the match was noted, not whether it still runs now.
  // Only trophies are multiplied, coins and stars aren't.
  const int32_t trophies = pay.Trophies * (match.BeganOnFire ? streak.Multiplier : 1);
  ChangeTrophies(content, account, trophies);
  AddReward(result, RewardType::Trophies, trophies,
            match.BeganOnFire ? std::to_string(streak.Multiplier) : "");
  account.User.coins += pay.Coins;
  AddReward(result, RewardType::Coins, pay.Coins);

  BoosterInventoryState& played = InventoryOf(account, booster);
  const int32_t target =
      content.StarLevels.Levels.at(static_cast<size_t>(played.Level - 1)).ExpTarget;
  // Stars stop at the level's target: with a target of 20 and 18 collected, a pay of 5 brings 2.
  // At the target it brings 0, and AddReward leaves the row out.
  const int32_t stars = std::clamp(target - played.Experience, 0, pay.Stars);
  played.Experience += stars;
  AddReward(result, RewardType::Stars, stars);

  account.DefeatsInARow = 0;
  ++account.User.wins;
  // A match begun on fire prolongs the streak and doesn't count towards a new one. Otherwise the
  // wins are counted, and the one that reaches MaxWins starts a streak of full length and sets the
  // count back to 0.
  if (match.BeganOnFire) {
    AddReward(result, RewardType::OnFire, static_cast<int32_t>(ProlongFire(call, account)));
  } else if (++account.OnFire.Wins >= streak.MaxWins) {
    account.OnFire.Wins = 0;
    account.OnFire.EndsAt = call.Now + streak.MaxEndsAt;
  }
}

void PayDefeat(const Call& call, Account& account, const PlayedMatch& match,
               GameOverResponseData& result) {
  const Content& content = call.Content();
  // What costs nothing brings nothing, or a script would begin and leave matches for their coins.
  const int32_t coins = match.HasPaidToken ? content.MatchRewards.Defeat.Coins : 0;
  account.User.coins += coins;
  AddReward(result, RewardType::Coins, coins);
  const int32_t before = account.Trophies;
  // Defeat is a negative number, and the larger of the two is the smaller loss, so nobody falls
  // below the threshold of the league they have reached. With -8, a threshold of 100 and 105
  // trophies, the change is -5. At 100 it is 0 and no row is added.
  const int32_t change = std::max(ReachedLeague(content, account).Defeat,
                                  ReachedLeague(content, account).Threshold - before);
  ChangeTrophies(content, account, change);
  AddReward(result, RewardType::Trophies, change);
  account.OnFire.Wins = 0;
  ++account.DefeatsInARow;
}

// The Elo formula: the rating moves by the factor times the difference between the points won and
// the points expected. Equal ratings expect 0.5, so with a factor of 32 a victory brings 16 and a
// draw nothing. Against somebody 400 points stronger about 0.09 is expected, and a victory brings
// about 29.
void Rate(const Call& call, Account& account, float opponent, GameOverResponseData& result) {
  const float points = result.resolution == GameOverResolutionType::Victory ? 1.0f
                       : result.resolution == GameOverResolutionType::Draw  ? 0.5f
                                                                            : 0.0f;
  const float expected = 1 / (1 + std::pow(10.0f, (opponent - account.User.elo) / 400));
  result.EloDelta = call.Content().MatchRewards.EloFactor * (points - expected);
  account.User.elo += result.EloDelta;
  // The result carries the rating after this change, and EloDelta tells how far it moved.
  account.User.MatchMakingRating = result.MMR = account.User.elo;
}

void PayMatch(const Call& call, Account& account, PlayedMatch& match, const PlayerResult& player,
              float opponent) {
  GameOverResponseData& result = match.Result;
  result.resolution = player.Resolution;
  // Whoever plays with what isn't theirs has lost.
  const bool hasToken = TakeToken(account, match, player.Booster);
  // Only a match against a bot has a bot to compare: it must be the one that NoteMatch wrote down.
  const bool isRightBot = !match.VsBot || player.Bot == match.Bot;
  if (!player.IsHonest || !hasToken || !isRightBot)
    result.resolution = GameOverResolutionType::Defeat;

  ++account.User.GamesPlayed;
  ++account.Season.Matches;
  match.Modules = {ModuleType::TrophyRoad};
  switch (result.resolution) {
    case GameOverResolutionType::Victory:
      PayVictory(call, account, match, player.Booster, result);
      // PayVictory has just raised the wins, so this holds at exactly that victory and not at
      // later ones.
      if (account.User.wins == call.Content().Switches.AskToRateAfterVictory)
        match.Modules.push_back(ModuleType::RateUs);
      break;
    case GameOverResolutionType::Draw:
      account.User.coins += call.Content().MatchRewards.Draw.Coins;
      AddReward(result, RewardType::Coins, call.Content().MatchRewards.Draw.Coins);
      account.DefeatsInARow = 0;
      break;
    case GameOverResolutionType::Defeat:
      PayDefeat(call, account, match, result);
      break;
  }
  // Rated by the outcome as judged above, so a victory turned into a defeat costs rating as well.
  Rate(call, account, opponent, result);
}

// Of the victories over somebody who gives up or leaves at once, a day pays so many: two accounts of
// one player would have no end of them.
bool IsOneTooMany(const Call& call, Account& account, const PlayerResult& player) {
  // Other outcomes return before the counting. The call itself counts, so it may be made only once
  // for each result.
  if (!player.WasLeftEarly || player.Resolution != GameOverResolutionType::Victory) return false;
  // Whole days since the epoch: the count starts again when the day's number differs from the
  // stored one. With 3 allowed a day, the fourth such victory is one too many.
  if (account.EarlyVictoryDay != call.Now / Day) account.EarlyVictoriesToday = 0;
  account.EarlyVictoryDay = call.Now / Day;
  return ++account.EarlyVictoriesToday > call.Content().MatchRewards.EarlyVictoriesADay;
}

void GiveTokenBack(Account& account, const PlayedMatch& match) {
  // HasPaidToken stays set, so the caller has to settle the match in the same change, or the token
  // could be returned twice.
  if (match.HasPaidToken)
    ++InventoryOf(account, base::Parse<BoosterType>(match.Booster).value()).Quantity;
}

// Each of a match's players in a change of their own: an account or a match that can't be read is
// logged, and keeps nobody else from what is theirs. Goes on where the database refused it before, so
// `change` must bear to be called again.
template <class F>
void ForEach(const Call& call, const std::string& room, const std::vector<std::string>& users,
             F&& change) {
  for (const std::string& user : users) {
    try {
      call.World.Accounts.Change([&](Accounts::Open& open) { change(open, user); });
    } catch (const DatabaseError&) {
      // Ends the loop, so that the caller can repeat the whole call. Users who are already done
      // are then passed over by the checks inside `change`.
      throw;
    } catch (const std::exception& error) {
      base::Log::Write(base::LogKind::Error,
                       "room " + room + ", player " + user + ": " + error.what());
    }
  }
}

}  // namespace

void NoteMatch(const Call& call, const MatchStart& start) {
  // All ratings are read in a pass of their own, because each step of the second pass deals with
  // one user and needs the other's rating.
  std::map<std::string, float> ratings;
  ForEach(call, start.Room, start.Users, [&](Accounts::Open& open, const std::string& user) {
    if (const Account* account = open.Find(user)) ratings[user] = account->User.elo;
  });
  ForEach(call, start.Room, start.Users, [&](Accounts::Open& open, const std::string& user) {
    const Account* account = open.Find(user);
    // A record that exists stays as it is, or a repeated call would wipe out a token already paid
    // or a result.
    if (!account || FindMatch(open.Database(), start.Room, user)) return;
    // A single user means that the opponent is a bot.
    PlayedMatch match{.VsBot = start.Users.size() == 1};
    match.Bot = match.VsBot ? account->ToldBot : "";
    match.BeganOnFire = call.Now < account->OnFire.EndsAt;
    for (const std::string& other : start.Users) {
      if (other == user) continue;
      match.Opponent = other;
      // An account that wasn't found or couldn't be read has no entry, so its opponent is rated as
      // if against a new account.
      match.OpponentRating =
          ratings.contains(other) ? ratings.at(other) : call.Content().NewAccount.Rating;
    }
    PutMatch(call, open.Database(), start.Room, user, match);
  });
}

void NoteBeginning(const Call& call, const std::string& room,
                   const std::vector<std::string>& users) {
  ForEach(call, room, users, [&](Accounts::Open& open, const std::string& user) {
    std::optional<PlayedMatch> match = FindMatch(open.Database(), room, user);
    // Does nothing when repeated, and never touches a match that already has its result.
    if (!match || match->HasBegun || match->IsSettled) return;
    match->HasBegun = true;
    PutMatch(call, open.Database(), room, user, *match);
  });
}

void Settle(const Call& call, const MatchResult& result) {
  const auto settle = [&](Accounts::Open& open, const PlayerResult& player) {
    Account* account = open.Find(player.User);
    std::optional<PlayedMatch> match = FindMatch(open.Database(), result.Room, player.User);
    // The check on IsSettled is what makes a second result for the same match pay nothing.
    if (!account || !match || match->IsSettled) return;
    BringUpToDate(call, open, *account);
    const bool isUnfair = !player.IsPaid && !call.World.IsDevelopment;
    // Here the outcome is only written down: no coins, trophies or rating change, and a token
    // already taken isn't returned.
    if (result.HasBegun && isUnfair && !call.World.IsAmongStrangers) {
      match->Result.resolution = player.Resolution;
      // The rating is unchanged in this case, but the answer still has to show one.
      match->Result.MMR = account->User.elo;
    } else if (result.HasBegun && IsOneTooMany(call, *account, player)) {
      match->Result.resolution = player.Resolution;
      match->Result.MMR = account->User.elo;
      // This victory pays nothing, so it costs nothing either.
      GiveTokenBack(*account, *match);
    } else if (result.HasBegun) {
      // A bot's rating comes with the result, a person's is the one noted when the match was set
      // up. What the opponent has won or lost since then doesn't matter.
      const float opponent =
          match->VsBot ? static_cast<float>(player.BotElo) : match->OpponentRating;
      PlayerResult judged = player;
      // However it ended: such a command would save the trophies of a lost match.
      if (isUnfair) judged.Resolution = GameOverResolutionType::Defeat;
      PayMatch(call, *account, *match, judged, opponent);
    } else {
      // The match never began, so the player gets the token back and keeps coins, trophies and
      // rating.
      match->Result.MMR = account->User.elo;
      GiveTokenBack(*account, *match);
    }
    // Every branch ends here, also those that pay nothing, because ReportGameEnd refuses to answer
    // until this is set.
    match->IsSettled = true;
    PutMatch(call, open.Database(), result.Room, player.User, *match);
  };
  // One ForEach for each player, because it passes on only the name and `settle` needs that
  // player's result. One player's failure is logged and the next one follows.
  for (const PlayerResult& player : result.Players)
    ForEach(call, result.Room, {player.User},
            [&](Accounts::Open& open, const std::string&) { settle(open, player); });
}

void SettleInterrupted(const Call& call) {
  // The rows are collected first and then settled in changes of their own, so one bad row doesn't
  // hold up the rest.
  std::vector<Database::MatchRow> rows;
  call.World.Accounts.Change(
      [&](Accounts::Open& open) { rows = open.Database().UnsettledMatches(); });
  for (const Database::MatchRow& row : rows) {
    // Stays false if the step below threw and was logged, for example on a document that can't be
    // read.
    bool isSettled = false;
    ForEach(call, row.Room, {row.User}, [&](Accounts::Open& open, const std::string& user) {
      auto match = ProtocolDeserializer::Deserialize<PlayedMatch>(row.Document);
      // Without an account nobody is paid, but the match is closed all the same.
      if (Account* account = open.Find(user)) {
        match.Result.MMR = account->User.elo;
        // A match that had begun keeps its token and counts as played, while trophies, rating and
        // streak stay as they are. One that hadn't begun only returns the token.
        if (match.HasBegun) {
          const int32_t coins = call.Content().MatchRewards.Defeat.Coins;
          ++account->User.GamesPlayed;
          account->User.coins += coins;
          AddReward(match.Result, RewardType::Coins, coins);
        } else {
          GiveTokenBack(*account, match);
        }
      }
      match.IsSettled = true;
      match.Modules = {ModuleType::TrophyRoad};
      PutMatch(call, open.Database(), row.Room, user, match);
      isSettled = true;
    });
    if (isSettled) continue;
    // The document goes back unread and unchanged, only the database's own mark says that it is
    // settled. Otherwise the same row would fail again at each later call.
    call.World.Accounts.Change([&](Accounts::Open& open) {
      open.Database().PutMatch(row.Room, row.User, true, call.Now, row.Document);
    });
  }
}

// False for an unknown match too: there is no result to wait for, and ReportGameEnd refuses it at
// once.
bool IsUnsettled(Database& database, const std::string& room, const std::string& user) {
  const std::optional<PlayedMatch> match = FindMatch(database, room, user);
  return match && !match->IsSettled;
}

// ---- the paths

base::Json ReportGameStart(const Call& call) {
  const auto start = call.Body<Models::GameStartData>();
  const auto booster = static_cast<BoosterType>(start.BoosterType);
  // The booster comes as a bare number and the cast accepts any, so it is looked up before the
  // account is touched.
  if (!call.Content().FindBooster(booster)) throw Refusal("There is no such booster", 400);
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    std::optional<PlayedMatch> match = FindMatch(open.Database(), start.GameID, call.User);
    if (!match) throw Refusal("This match is unknown");
    // A repeated report, or one that arrives after the result, takes nothing and still gets the
    // account as its answer.
    if (!match->HasPaidToken && !match->IsSettled) {
      // TakeToken would return false for a locked booster as well. Asking first gives the player
      // the right reason.
      if (InventoryOf(account, booster).IsLocked) throw Refusal("This character is still locked");
      if (!TakeToken(account, *match, booster)) throw Refusal("There is no token left");
      PutMatch(call, open.Database(), start.GameID, call.User, *match);
    }
    return ProtocolDeserializer::ToJson(account.User);
  });
}

base::Json ReportGameEnd(const Call& call) {
  const auto report = call.Body<ReportGameStartParams>();
  return call.World.Accounts.Change([&](Accounts::Open& open) {
    Account& account = open.Get(call.User);
    GameOverResponseData answer;
    std::vector<ModuleType> changed{ModuleType::TrophyRoad};
    if (report.game_id == DeveloperMatch) {  // on the developer's own device alone
      answer.resolution = report.resolution;
      answer.MMR = account.User.elo;
    } else {
      const std::optional<PlayedMatch> match =
          FindMatch(open.Database(), report.game_id, call.User);
      if (!match) throw Refusal("This match is unknown");
      if (!match->IsSettled) throw Refusal("This match isn't over");
      // Settle has already paid, so asking again returns the same result and adds nothing.
      answer = match->Result;
      // Matches settled without a payment name no modules, and then the trophy road alone is sent.
      if (!match->Modules.empty()) changed = match->Modules;
    }
    // Built from the account as it is now, which may have changed since the match was settled.
    answer.Modules = ModulesOf(call, account, changed);
    answer.UserData = account.User;
    return ProtocolDeserializer::ToJson(answer);
  });
}

}  // namespace server
