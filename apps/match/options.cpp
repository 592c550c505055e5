/*
 * Turns the command line into Options, and Options with a seed into the two seats of a match.
 * ReadOptions checks each value against the tables of names or a range, and the first wrong one
 * throws an error that lists what is valid. SeatsOf is called again for each match, with that
 * match's own seed, so that boosters which weren't asked for differ from match to match but come
 * out the same when a seed is repeated.
 */
#include "apps/match/options.h"

#include <algorithm>
#include <charconv>

#include "lockstep/math/fixed_random.h"

namespace match {

using simulation::BoosterType;

// Written by hand: the names, ranges and defaults in it have to follow the tables below,
// ReadOptions and the defaults in Options.
const char* const Help =
    R"(Plays whole matches without a window, and tells them.

  match [--objective MODE] [--seed N] [--matches M] [--bots NAME,NAME]
        [--boosters A,B] [--late T] [--json] [--debug]

  --objective   score, battle, multiplier, laser, solo or tutorial; score when left out
  --seed        of the first match; 1
  --matches     how many: the seeds N, N + 1, ... on all cores, told in that order; 1
  --bots        who sits on seat 0 and on seat 1: easy, middling, strong, rival (the
                tutorial's), or random, a restless person who presses everything;
                middling,middling
  --boosters    Exploder, BubblesChanger, Piercer, BouncingBooster, Gunner,
                DadorovArarezez or Engineer for each seat; drawn from the seed
  --late        two devices, which hear from the relay T ticks late, 0 to 60;
                without it one device has both seats
  --json        one line of JSON for each match, and nothing else
  --debug       also tells, on standard error, what the rules and the bots do and why;
                on one core, so that no match talks into another
)";

namespace {

const std::vector<std::string> Objectives = {"score", "battle", "multiplier",
                                             "laser", "solo",   "tutorial"};
// All but "random" are handed on as the name of a bot. SeatsOf treats "random" apart and gives
// that seat no bot.
const std::vector<std::string> Bots = {"easy", "middling", "strong", "rival", "random"};
// The order counts: SeatsOf draws by position, so moving, adding or removing an entry gives old
// seeds other boosters and thereby other matches.
constexpr BoosterType AllBoosters[] = {BoosterType::Exploder,        BoosterType::BubblesChanger,
                                       BoosterType::Piercer,         BoosterType::BouncingBooster,
                                       BoosterType::DadorovArarezez, BoosterType::Gunner,
                                       BoosterType::Engineer};

std::string List(const std::vector<std::string>& names) {
  std::string list;
  for (const std::string& name : names) list += (list.empty() ? "" : ", ") + name;
  return list;
}

// Marked as not returning, so that callers can go on as if the value were valid. The message reads
// like: --late '99': there is a number from 0 to 60.
[[noreturn]] void Fail(const std::string& option, const std::string& value,
                       const std::string& valid) {
  throw base::Error(option + " '" + value + "': there is " + valid);
}

// The name must match exactly, with its capitals. An empty value is refused like any unknown name.
std::string OneOf(const std::string& option, const std::string& value,
                  const std::vector<std::string>& names) {
  if (std::ranges::find(names, value) == names.end()) Fail(option, value, List(names));
  return value;
}

int32_t Number(const std::string& option, const std::string& value, int32_t least, int32_t most) {
  int32_t number = 0;
  const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
  // from_chars stops at the first character that isn't part of a number, so "12x" would pass as 12
  // without the check of the end. It reports an empty text and a number beyond 32 bits as errors,
  // and takes neither a leading space nor a plus sign.
  if (error != std::errc() || end != value.data() + value.size() || number < least || number > most)
    Fail(option, value, "a number from " + std::to_string(least) + " to " + std::to_string(most));
  return number;
}

std::array<std::string, 2> Pair(const std::string& option, const std::string& value,
                                const std::vector<std::string>& names) {
  // Only the first comma separates. Of "easy,strong,rival" the second name is "strong,rival",
  // which OneOf then refuses.
  const size_t comma = value.find(',');
  if (comma == std::string::npos) Fail(option, value, "a name for each seat: " + List(names));
  return {OneOf(option, value.substr(0, comma), names),
          OneOf(option, value.substr(comma + 1), names)};
}

std::vector<std::string> BoosterNames() {
  std::vector<std::string> names;
  for (const BoosterType booster : AllBoosters) names.push_back(base::NameOf(booster));
  return names;
}

// Only for names that OneOf has found in BoosterNames. Another one would lead past the end of the
// table.
BoosterType BoosterOf(const std::string& name) {
  return *std::ranges::find_if(AllBoosters, [&](BoosterType b) { return base::NameOf(b) == name; });
}

}  // namespace

// Reads from left to right, and when an option comes twice the last one counts.
Options ReadOptions(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& option = arguments[i];
    // Moves i on to the value, so that the loop continues with the option after it. The reference
    // named option still points at the option itself, which the error messages need. Whatever
    // follows is taken as the value, even if it begins with two dashes.
    const auto value = [&]() -> const std::string& {
      if (i + 1 == arguments.size()) throw base::Error(option + " needs a value");
      return arguments[++i];
    };
    if (option == "--help") {
      options.IsHelp = true;
    } else if (option == "--json") {
      options.IsJson = true;
    } else if (option == "--debug") {
      options.IsDebug = true;
    } else if (option == "--objective") {
      options.Objective = OneOf(option, value(), Objectives);
    } else if (option == "--seed") {
      options.Seed = Number(option, value(), INT32_MIN, INT32_MAX);
    } else if (option == "--matches") {
      options.Matches = Number(option, value(), 1, 10'000'000);
    } else if (option == "--bots") {
      options.Bots = Pair(option, value(), Bots);
    } else if (option == "--boosters") {
      const auto names = Pair(option, value(), BoosterNames());
      options.Boosters = {BoosterOf(names[0]), BoosterOf(names[1])};
    } else if (option == "--late") {
      // 0 isn't the same as leaving the option out: it still plays on two devices, only without a
      // delay.
      options.Late = Number(option, value(), 0, 60);
    } else {
      Fail(
          "option", option,
          "--objective, --seed, --matches, --bots, --boosters, --late, --json, --debug and --help");
    }
  }
  return options;
}

// The generator starts from the seed and is used nowhere else, so the same options and seed give
// the same seats on whichever thread the match runs.
std::array<simulation::SeatSetup, 2> SeatsOf(const Options& options, int32_t seed) {
  lockstep::FrameRandom rng(seed);
  std::array<simulation::SeatSetup, 2> seats;
  for (size_t i = 0; i < seats.size(); ++i) {
    const bool isBot = options.Bots[i] != "random";
    // A bot doesn't draw a booster that bots never fire, as it would sit there unused; a random
    // person may get each of them. One that was named with --boosters is taken without this check.
    // The length of the list sets the range of the draw, so another kind of player may get another
    // booster from the same seed.
    std::vector<BoosterType> useful;
    for (const BoosterType booster : AllBoosters)
      if (!isBot || !simulation::BotsNeverFire(booster)) useful.push_back(booster);
    const auto drawn = static_cast<size_t>(rng.NextInt(0, static_cast<int>(useful.size())));
    seats[i].Name = i == 0 ? "Mila" : "Theo";
    seats[i].Booster = options.Boosters ? (*options.Boosters)[i] : useful[drawn];
    if (isBot) seats[i].Bot = options.Bots[i];
  }
  return seats;
}

}  // namespace match
