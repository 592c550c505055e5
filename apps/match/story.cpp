/*
 * Turns the events of each tick into text for the terminal. Tell goes through them in order: the
 * start of a turn prints the score and the board, while launches, matches, falls and points are
 * only gathered in the fields of the Story. The end of the move writes them as one line and clears
 * them for the next. Since a move can last many ticks, one Story has to see all the ticks of one
 * match in order.
 */
#include "apps/match/story.h"

#include <cmath>

#include "simulation/rules/board.h"

namespace match {

using namespace simulation;

namespace {

// Both tables are indexed by SubType and must keep the same order. The first letters must differ,
// as they stand for the bubbles on a board without colours.
constexpr const char* Colours[] = {"red", "green", "blue", "yellow", "violet", "white"};
constexpr const char* Paints[] = {"\033[91m", "\033[92m", "\033[94m",
                                  "\033[93m", "\033[95m", "\033[97m"};

std::string ColourName(uint8_t subType) { return subType < 6 ? Colours[subType] : "plain"; }

// RocketLauncherDouble as "rocket launcher double".
std::string Words(BubbleType type) {
  std::string words;
  for (const char c : base::NameOf(type)) {
    // Each capital begins a word, so VizodOBlock becomes "vizod o block". The cast is needed
    // because isupper and tolower aren't defined for negative values, which a char can have.
    if (std::isupper(static_cast<unsigned char>(c)) && !words.empty()) words += ' ';
    words += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
  }
  return words;
}

// Gives only capitals and punctuation, so that a sign is never taken for the small letter of a
// colour. Types without a case of their own share the dot.
char SignOf(BubbleType type) {
  using enum BubbleType;
  switch (type) {
    case Bomb:
      return '*';
    case BigBomb:
      return '@';
    case ImprovingBomb:
      return '^';
    case ClusterBomb:
    case DadorovArarezezBomb:
      return '%';
    case Stone:
      return '#';
    case Anchor:
      return 'A';
    case Spiked:
      return 'X';
    case Joker:
    case GunnerJoker:
    case VizodOJoker:
      return '?';
    case VizodOBlock:
      return '=';
    case ColorChanger:
      return 'C';
    case ExtraMove:
      return '+';
    case ExtraTime:
      return 'T';
    case ExtraHealth:
      return 'H';
    case BasicDamage:
      return '!';
    case ExtraDamage:
      return 'D';
    case Multiplier:
      return 'M';
    case BoosterFill:
      return 'F';
    case CollectableCycler:
      return 'O';
    case Emitter:
      return 'E';
    case RocketLauncher:
    case RocketLauncherDouble:
    case RotatingRocketLauncher:
      return '>';
    case PainterBomb:
    case BigPainterBomb:
      return 'P';
    case PainterClusterBomb:
      return 'J';
    case Spawner:
      return 'S';
    case LootBox:
      return 'L';
    case Detonator:
      return 'Z';
    default:
      return '.';
  }
}

}  // namespace

const std::string& Story::nameOf(PlayerHandle player) const {
  // Static, so that the reference to it is still good after the return.
  static const std::string nobody = "nobody";
  return player ? names[static_cast<size_t>(player.Seat())] : nobody;
}

std::string Story::cell(const Bubble& bubble) {
  if (bubble.Type == BubbleType::Normal) {
    if (isColoured) return std::string(Paints[bubble.SubType % 6]) + "●\033[0m";
    return std::string(1, Colours[bubble.SubType % 6][0]);
  }
  const char sign = SignOf(bubble.Type);
  // Remembers the sign for the legend. emplace keeps what is there, so when types share a sign,
  // the first one drawn gives it its words.
  signs.emplace(sign, Words(bubble.Type));
  return std::string(1, sign);
}

std::string Story::board(const Frame& f) {
  const BubbleBoard& board = f.Board();
  std::string out;
  for (int y = 0; y <= board.GetLowestRowWithBubbles(f); ++y) {
    out += "    ";
    // A cell is two characters wide, so one space moves the row by half a bubble, as the rows of
    // the board interlock.
    if (board.RowOffset(y)) out += ' ';
    for (int x = 0; x < board.Width - board.RowOffset(y); ++x) {
      const Bubble* bubble = board.Get(f, x, y);
      out += (bubble ? cell(*bubble) : " ") + " ";
    }
    out += '\n';
  }
  std::string legend;
  // Comes after the rows, because drawing the cells is what fills signs. insert succeeds only the
  // first time, so a sign is explained under the first board that shows it and not again.
  for (const auto& [sign, words] : signs)
    if (explained.insert(sign).second) legend += std::string("  ") + sign + " " + words;
  if (!legend.empty()) out += "   " + legend + "\n";
  return out;
}

std::string Story::score(const Frame& f) const {
  const auto& scores = f.Global().GameResolutionState.Scores;
  return names[0] + " " + std::to_string(scores[0]) + " : " + std::to_string(scores[1]) + " " +
         names[1];
}

std::string Story::Tell(const Frame& f) {
  std::string out;
  // Answers the event if the entry is of this kind, else null. The id has to be compared first, as
  // the cast itself checks nothing. The second parameter is always null and only tells the
  // compiler the type.
  const auto event = []<class Event>(const lockstep::EventQueue::Entry& entry, Event*) {
    return entry.Id == Event::Id ? static_cast<const Event*>(entry.Event) : nullptr;
  };
#define HEAR(Kind) if (const auto* e = event(entry, static_cast<Kind*>(nullptr)))
  for (const auto& entry : f.Context().Events.Entries()) {
    HEAR(EventTurnStarted) {
      out += "\nTurn " + std::to_string(++turn) + ", " + nameOf(e->PlayerRef) + "   (" + score(f) +
             ")\n" + board(f);
    }
    HEAR(EventBubbleLaunched) {
      const Bubble* bubble = f.TryGet<Bubble>(e->Entity);
      // The bubble may be gone from the frame by the end of the tick. Once a shot is noted, later
      // launches of the same move don't replace it.
      if (!bubble || !shot.empty()) continue;
      if (bubble->Type == BubbleType::Normal) {
        const int degrees =
            static_cast<int>(std::lround(static_cast<double>(e->Angle.Raw) / 65536 * 57.29578));
        shot =
            "shoots " + ColourName(bubble->SubType) + " at " + std::to_string(degrees) + " degrees";
      } else {
        shot = "fires the " + Words(bubble->Type);
      }
    }
    // Replaced and not added up, so the line tells the last match of the move, while the points
    // below are a sum.
    HEAR(EventMatch) chain = e->ChainLength;
    hasFall |= entry.Id == EventIslandDetached::Id;
    HEAR(EventScore) points += static_cast<int>(e->Score);
    HEAR(EventBubbleAction1) actors.insert(e->Type);
    HEAR(EventMoveCompleted) {
      if (shot.empty()) continue;
      // Makes lines like "Mila shoots red at 90 degrees, 3 pop, some fall: 120 points". The actors
      // are a set, so a type that acted several times is named once.
      out += "  " + nameOf(e->PlayerRef) + " " + shot;
      if (chain > 0) out += ", " + std::to_string(chain) + " pop";
      if (hasFall) out += ", some fall";
      for (const BubbleType type : actors) out += ", " + Words(type);
      out += points > 0 ? ": " + std::to_string(points) + " points\n" : ": nothing\n";
      shot.clear();
      chain = points = 0;
      hasFall = false;
      actors.clear();
    }
    HEAR(EventTurnEnded) {
      if (e->OutOfTime) out += "  Out of time.\n";
    }
    HEAR(EventGameOver) {
      out += "\n" + (e->IsDraw ? "A draw" : nameOf(e->Winner) + " wins") + ": " + score(f) + "\n";
    }
  }
#undef HEAR
  return out;
}

}  // namespace match
