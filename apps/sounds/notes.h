// The words in which notes are written. Each lasts one step:
//
//   C5          a note; only C D E G A exist, so that any sound is right over any other
//   C4+E4+G4    a chord
//   C4>C5       a slide from one to the other
//   x           a hit of something without a pitch
//   .           a rest
//   C5:3        lasts three steps; so does .:3
//   C5!  C5?    louder, softer; C5!:3 also lasts three steps
//   |           a bar line: the bar of four beats before it must be full
//   theme*2     the phrase of that name, twice
#pragma once

#include <map>
#include <string>
#include <vector>

#include "base/json_fields.h"

namespace sounds {

// What is written in a score: one text, or a list of them, which are read one after the other.
struct Words {
  std::string Text;
};
void ReadJson(base::JsonReader& reader, const base::Json& json, Words& words);

struct Note {
  double Start;   // in beats
  double Length;  // in beats
  double From;    // in hertz
  double To;      // another than From in a slide
  float Volume;
};

struct Line {
  std::vector<Note> Notes;
  double Beats = 0;  // how long it lasts, rests and all
};

// Throws an Error that names the word that isn't understood.
Line ReadNotes(const Words& words, double beatsPerStep,
               const std::map<std::string, Words>& phrases);

}  // namespace sounds
