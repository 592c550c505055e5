// What the client is told of a running match besides its events, and what it is asked for.
//
//   callbacks.Subscribe<CallbackPollInput>(Listener{this}, [this](const CallbackPollInput& poll) {
//     poll.SetInput(inputs[poll.Player], true);
//   });
#pragma once

#include <string>

#include "lockstep/session/subscriptions.h"
#include "lockstep/session/tick_input.h"

namespace lockstep {

class MatchSimulation;

struct SimulationCallback {
  MatchSimulation* Game = nullptr;
};
template <int id>
struct CallbackOf : SimulationCallback {
  static constexpr int Id = id;
};

// The match runs on this device. Both frames are there; the local players' set-up records are sent
// from here.
struct CallbackGameStarted : CallbackOf<0> {};
// Right after it, when the match goes on from a snapshot.
struct CallbackGameResynced : CallbackOf<1> {};
// The last thing that is heard of a match. The frames can still be read. `Game` is none when the
// match ended before it began: a relay that refuses, data that isn't there.
struct CallbackGameDestroyed : CallbackOf<2> {
  std::string Error;  // why the match ended; empty when it was shut down
};

// Asks for what a local player does in one tick.
struct CallbackPollInput : CallbackOf<3> {
  int Player = 0;  // the seat
  PlayerInput* Answer = nullptr;

  // The input in the game's byte form; a repeatable one may stand in for later ones that are late.
  void SetInput(std::span<const std::byte> input, bool isRepeatable) const {
    Answer->Input = InputBytes(input);
    Answer->IsRepeatable = isRepeatable;
  }
  template <class Input>
  void SetInput(Input input, bool isRepeatable) const {
    thread_local BitBuffer stream = BitBuffer::Writer(MaxInputSize);  // one for all: it asks often
    stream.Clear();
    stream.Serialize(input);
    SetInput(stream.Bytes(), isRepeatable);
  }
};

// After the ticks of an update and before their events: the client makes the views of new entities.
struct CallbackUpdateView : CallbackOf<4> {};

// Around the loading of a scene for the match; whoever loads it raises them.
struct CallbackSceneLoadBegin : CallbackOf<5> {};
struct CallbackSceneLoadDone : CallbackOf<6> {};

class SimulationCallbacks : public Subscriptions<SimulationCallback> {
 public:
  static SimulationCallbacks& Default();  // those of the client, on its main thread
};

}  // namespace lockstep
