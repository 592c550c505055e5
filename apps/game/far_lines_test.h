// A game and its server in two processes, for tests: one engine fits into a process, two players need two.
// Time is made of frames, which both sides wait for. So a match takes no longer than its work, and a bad
// connection is bad in the same way each time.
//
//   In the game:                                       Where the server is:
//   FarServer server(pipe);                            FarGame game(pipe, server, {.Lag = 0.15});
//   for (...) { server.Exchange(); game.Step(); }      while (game.Receive()) { ...Update(); game.Send(); }
#pragma once

#include <unistd.h>

#include <cstring>
#include <deque>
#include <map>
#include <string>
#include <vector>

#include "apps/game/inside_lines.h"
#include "base/error.h"
#include "engine/math/random.h"
#include "server/server.h"

namespace game {

struct Parcel {
  enum Kind : char { Ask, Answer, Connect, Text, Bytes, Close, FrameEnd, Report };
  Kind What = FrameEnd;
  int32_t Line = 0;  // which question or connection
  std::vector<std::string> Parts = {};
};

class Pipe {
 public:
  explicit Pipe(int itsFile) : file(itsFile) {}
  ~Pipe() { close(file); }
  Pipe(const Pipe&) = delete;

  void Write(const Parcel& parcel) {
    std::string bytes(1, parcel.What);
    const auto add = [&](int32_t number) {
      bytes.append(reinterpret_cast<const char*>(&number), sizeof number);
    };
    add(parcel.Line);
    add(static_cast<int32_t>(parcel.Parts.size()));
    for (const std::string& part : parcel.Parts) {
      add(static_cast<int32_t>(part.size()));
      bytes += part;
    }
    for (size_t done = 0; done < bytes.size();) {
      const ssize_t now = write(file, bytes.data() + done, bytes.size() - done);
      if (now <= 0) throw base::Error("the other process has ended");
      done += static_cast<size_t>(now);
    }
  }
  Parcel Read() {
    Parcel parcel;
    fill(&parcel.What, 1);
    fill(&parcel.Line, sizeof parcel.Line);
    int32_t size;
    fill(&size, sizeof size);
    parcel.Parts.resize(static_cast<size_t>(size));
    for (std::string& part : parcel.Parts) {
      fill(&size, sizeof size);
      part.resize(static_cast<size_t>(size));
      fill(part.data(), part.size());
    }
    return parcel;
  }

 private:
  void fill(void* to, size_t size) {
    for (auto* next = static_cast<char*>(to); size > 0;) {
      const ssize_t now = read(file, next, size);
      if (now <= 0) throw base::Error("the other process has ended");
      next += now;
      size -= static_cast<size_t>(now);
    }
  }
  const int file;
};

// The server as the game has it. Make it after the engine.
class FarServer {
 public:
  explicit FarServer(Pipe& itsPipe) : pipe(itsPipe) {
    using namespace engine;
    Http::AnswerInside([this](HttpRequest request, std::function<void(HttpAnswer)> answer) {
      const server::Request asked = ForServer(std::move(request));
      questions[++last] = std::move(answer);
      pipe.Write({Parcel::Ask,
                  last,
                  {asked.Method, asked.Path, asked.Token, asked.AppVersion, asked.Body}});
    });
    WebSocket::AnswerInside([this](const std::string&, std::unique_ptr<WebSocket> end) {
      sockets[++last] = std::move(end);
      pipe.Write({Parcel::Connect, last});
    });
  }

  // Once a frame.
  void Exchange() {
    engine::WebSocketMessage message;
    for (auto i = sockets.begin(); i != sockets.end();) {
      while (i->second->Receive(message))
        pipe.Write({message.IsText ? Parcel::Text : Parcel::Bytes, i->first, {message.Data}});
      const bool isOpen = i->second->State() != engine::WebSocketState::Closed;
      if (!isOpen) pipe.Write({Parcel::Close, i->first});
      i = isOpen ? std::next(i) : sockets.erase(i);
    }
    pipe.Write({Parcel::FrameEnd});
    for (Parcel got = pipe.Read(); got.What != Parcel::FrameEnd; got = pipe.Read()) take(got);
  }

 private:
  void take(const Parcel& got) {
    if (got.What == Parcel::Answer) {
      const auto question = questions.extract(got.Line);
      question.mapped()({std::stoi(got.Parts[0]), got.Parts[1], got.Parts[2]});
    } else if (const auto socket = sockets.find(got.Line); socket != sockets.end()) {
      if (got.What == Parcel::Close)
        socket->second->Close();
      else
        socket->second->Send({got.Parts[0], got.What == Parcel::Text});
    }
  }

  Pipe& pipe;
  int32_t last = 0;
  std::map<int32_t, std::function<void(engine::HttpAnswer)>> questions;
  std::map<int32_t, std::unique_ptr<engine::WebSocket>> sockets;
};

// What is lost is sent again, and holds up what is behind it.
struct BadConnection {
  double Lag = 0;  // seconds, each way
  float Loss = 0;  // of all parcels
};

constexpr double SecondsToSendAgain = 0.2;

// The game as the server has it.
class FarGame {
 public:
  FarGame(int file, server::Server& itsServer, BadConnection how)
      : pipe(file), server(itsServer), connection(how) {}
  ~FarGame() {
    for (const auto& [line, number] : lines) server.Disconnect(number);
  }

  // What the game has done in this frame. False once it has given its report.
  bool Receive() {
    for (Parcel got = pipe.Read(); got.What != Parcel::FrameEnd; got = pipe.Read()) {
      if (got.What == Parcel::Report) {
        Report = got.Parts;
        return false;
      }
      coming.Add(std::move(got), now, connection, dice);
    }
    while (coming.IsDue(now)) take(coming.Take());
    return true;
  }
  // What the server has to say, and the next frame.
  void Send(double seconds) {
    while (going.IsDue(now)) pipe.Write(going.Take());
    pipe.Write({Parcel::FrameEnd});
    now += seconds;
  }

  std::vector<std::string> Report;

 private:
  struct Way {
    struct Late {
      double Due;
      game::Parcel Parcel;
    };
    std::deque<Late> Parcels;

    void Add(Parcel parcel, double now, const BadConnection& how, engine::Dice& dice) {
      double due = now + how.Lag;
      while (dice.Value() < how.Loss) due += SecondsToSendAgain;
      if (!Parcels.empty()) due = std::max(due, Parcels.back().Due);
      Parcels.push_back({due, std::move(parcel)});
    }
    bool IsDue(double now) const { return !Parcels.empty() && Parcels.front().Due <= now; }
    Parcel Take() {
      Parcel first = std::move(Parcels.front().Parcel);
      Parcels.pop_front();
      return first;
    }
  };

  void answer(Parcel parcel) { going.Add(std::move(parcel), now, connection, dice); }
  void take(Parcel got) {
    const int32_t line = got.Line;
    if (got.What == Parcel::Ask) {
      server.Ask(
          {.Method = got.Parts[0],
           .Path = got.Parts[1],
           .Token = got.Parts[2],
           .AppVersion = got.Parts[3],
           .Body = got.Parts[4]},
          [this, line](server::Answer said) {
            answer({Parcel::Answer, line, {std::to_string(said.Code), said.Reason, said.Body}});
          });
    } else if (got.What == Parcel::Connect) {
      lines[line] = server.Connect(
          [this, line](server::Message message) {
            answer({message.IsText ? Parcel::Text : Parcel::Bytes, line, {message.Data}});
          },
          [this, line] {
            answer({Parcel::Close, line});
          });
    } else if (got.What == Parcel::Close) {
      server.Disconnect(lines[line]);
      lines.erase(line);
    } else {
      server.Receive(lines[line], {std::move(got.Parts[0]), got.What == Parcel::Text});
    }
  }

  Pipe pipe;
  server::Server& server;
  const BadConnection connection;
  double now = 0;
  engine::Dice dice{1};
  Way coming, going;
  std::map<int32_t, int> lines;  // connections, by the game's numbers
};

}  // namespace game
