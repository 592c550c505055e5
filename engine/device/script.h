// Plays the program as a person would, by a text with one deed a line:
//
//   # Looks at the shop.
//   tap Shop                  the middle of the object of that name, once it is there
//   tap 0.5 0.1               a point of the screen: 0 0 is its lower left corner, 1 1 the upper right
//   until Offer/Price         waits for an object, here a child of another one
//   wait 0.5                  seconds
//   picture shop.png
//   press Offer
//   move 0.5 0.9              the pointer glides there; a third number says in how many seconds
//   release
//   wheel -3
//   type Hello
//   key Control V
//   record shop.wav           the sound from here on
//   safe 0 0 90 60            what of the screen is covered: left, right, top, bottom, in pixels
//   seed 7                    of chance
//   clock 2026-12-24 18:30    UTC
//
// An object that doesn't come within thirty seconds is an Error.
#pragma once

#include <string>

#include "engine/time/task.h"

namespace engine {

// The name is that of the file, for faults. All faulty lines are told before anything is played.
Task<> PlayScript(std::string text, std::string name = "script");

}  // namespace engine
