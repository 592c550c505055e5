// What a person writes to get a sound: a score in assets/sounds/. Its README tells how.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "apps/sounds/instrument.h"
#include "apps/sounds/notes.h"
#include "base/fields.h"

namespace sounds {

// One instrument's line of notes.
struct Voice {
  std::string Instrument;  // one of the score's own, or a file of instruments/
  Words Notes;
  double Step = 1;  // beats that a note lasts when it doesn't say otherwise
  float Volume = 1;
  float Pan = 0;     // -1 left, 1 right
  float Room = 0;    // how much of it goes to the room
  double Loose = 0;  // seconds by which a note may come late, as players do
};
FIELDS(Voice, Instrument, Notes, Step, Volume, Pan, Room, Loose)

struct Score {
  double Tempo = 60;         // beats a minute; at 60 a beat is a second
  std::optional<int> Beats;  // a loop of this length; without, the clip ends when it has faded
  bool Stereo = false;
  double Loudness = -16;     // in decibels, as the ear hears it (mastering.h)
  double RoomSeconds = 0.4;  // until the room has fallen silent
  std::map<std::string, Instrument> Instruments;
  std::map<std::string, Words> Phrases;  // notes under a name, for the voices
  std::vector<Voice> Voices;

  void OnRead() const;
};
FIELDS(Score, Tempo, Beats, Stereo, Loudness, RoomSeconds, Instruments, Phrases, Voices)

// Reads FOLDER/NAME.json with the instruments that it asks for. `files` gets the path of every file
// that was read. Throws an Error that lists all faults.
Score LoadScore(const std::string& folder, const std::string& name,
                std::vector<std::string>& files);

}  // namespace sounds
