// Tells a match in the terminal, turn by turn: the board, who shot what, what came of it, the
// score.
#pragma once

#include <array>
#include <map>
#include <set>
#include <string>

#include "simulation/schema/frame.h"

namespace match {

class Story {
 public:
  Story(std::array<std::string, 2> playerNames, bool inColour)
      : names(std::move(playerNames)), isColoured(inColour) {}

  // To be called after every verified tick. Answers what there is to say.
  std::string Tell(const simulation::Frame& f);

 private:
  template <class Event>
  void hear(const simulation::Frame& f, const Event& event, std::string& out);
  std::string board(const simulation::Frame& f);
  std::string cell(const simulation::Bubble& bubble);
  std::string score(const simulation::Frame& f) const;
  const std::string& nameOf(simulation::PlayerHandle player) const;

  const std::array<std::string, 2> names;
  const bool isColoured;
  int turn = 0;

  // ---- of the move that is played
  std::string shot;
  int chain = 0;
  int points = 0;
  bool hasFall = false;
  std::set<simulation::BubbleType> actors;

  std::map<char, std::string> signs;  // of the special bubbles drawn so far
  std::set<char> explained;
};

}  // namespace match
