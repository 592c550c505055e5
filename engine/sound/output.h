// Where all sound goes. Unless the program asks for the sound card, nobody hears it: tests and
// scripts then render it frame by frame, and can write it to a file.
//
//   SoundOutput::Record("menu.wav");
//   for (int i = 0; i < 600; ++i) Engine::Step(1 / 60.0f);    // ten seconds, in next to no time
//   SoundOutput::StopRecording();
#pragma once

#include <memory>
#include <string>

#include "engine/time/engine.h"

namespace engine {

class SoundSource;
class Voice;

class SoundOutput {
 public:
  // From now on sound is heard, if there is a card.
  static void UseCard();

  // What is rendered from here on, silence too. Not with the card. An Error where the file can't be
  // written.
  static void Record(const std::string& file);
  static void StopRecording();

 private:
  friend class SoundSource;
  static void add(SoundSource& source);
  // How loud a source may begin whose clip others play too: 0 if one began in this moment.
  static float shareOf(const SoundSource& source);
  // It runs out by itself, or fades within a moment: cut off at once, it would click.
  static void letGo(std::unique_ptr<Voice> voice, bool fades);

  static void runFrame();
  static void advance(double seconds);
  static void close();
  static const FrameHook frame, shutdown;
};

}  // namespace engine
