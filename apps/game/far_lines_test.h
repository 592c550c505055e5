// A game and its server in two processes, for tests: one engine fits into a process, two players need two.
// Time is made of frames, which both sides wait for. So a match takes no longer than its work, and a bad
// connection is bad in the same way each time.
//
//   In the game:                                       Where the server is:
//   FarServer server(pipe);                            const FarProcess process = InProcess(play);
//   for (...) { server.Exchange(); game.Step(); }      FarGame game(process.File, server, {.Lag = 0.15});
//                                                      while (game.Receive()) { ...Update(); game.Send(); }
#pragma once

#include <sys/socket.h>
#include <unistd.h>

#include <cstring>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "apps/game/inside_lines.h"
#include "apps/game/inside_server.h"
#include "base/error.h"
#include "engine/math/random.h"
#include "server/server.h"

namespace game {

struct Parcel {
  enum Kind : char { Ask, Answer, Connect, Text, Bytes, Close, FrameEnd, Sight, Report };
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

struct FarProcess {
  int File;  // the way to it
  pid_t Id;
};
// Lets somebody play in a process of its own. What `play` returns is its report.
inline FarProcess InProcess(const std::function<std::vector<std::string>(Pipe&)>& play) {
  int files[2];
  if (socketpair(AF_UNIX, SOCK_STREAM, 0, files) != 0) throw base::Error("There is no pipe");
  if (const pid_t id = fork(); id != 0) {
    close(files[1]);
    return {files[0], id};
  }
  close(files[0]);
  {
    Pipe pipe(files[1]);
    pipe.Write({Parcel::Report, 0, play(pipe)});
  }
  _exit(0);
}

// The server as the game has it. Make it after the engine.
class FarServer {
 public:
  // `change` gets what comes before the game does.
  explicit FarServer(Pipe& itsPipe, std::function<void(Parcel&)> change = {})
      : pipe(itsPipe), changeParcel(std::move(change)) {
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

  // Once a frame. How many frames have been left out: for so long this game stood still.
  int Exchange() {
    engine::WebSocketMessage message;
    for (auto i = sockets.begin(); i != sockets.end();) {
      while (i->second->Receive(message))
        pipe.Write({message.IsText ? Parcel::Text : Parcel::Bytes, i->first, {message.Data}});
      const bool isOpen = i->second->State() != engine::WebSocketState::Closed;
      if (!isOpen) pipe.Write({Parcel::Close, i->first});
      i = isOpen ? std::next(i) : sockets.erase(i);
    }
    pipe.Write({Parcel::FrameEnd});
    Parcel got = pipe.Read();
    for (; got.What != Parcel::FrameEnd; got = pipe.Read()) {
      if (changeParcel) changeParcel(got);
      take(got);
    }
    return got.Line;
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
  const std::function<void(Parcel&)> changeParcel;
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
      : pipe(file), server(&itsServer), connection(how) {}
  ~FarGame() { UseServer(nullptr); }

  // Another one, or none: what was under way breaks off, and what comes meanwhile gets no answer.
  void UseServer(server::Server* other) {
    for (const auto& [line, number] : std::exchange(lines, {})) {
      server->Disconnect(number);
      answer({Parcel::Close, line});
    }
    for (const int32_t line : std::exchange(questions, {})) answerNothing(line);
    link = std::make_shared<FarGame*>(this);
    server = other;
  }

  // What the game has done in this frame. False once it has given its report.
  bool Receive() {
    for (Parcel got = pipe.Read(); got.What != Parcel::FrameEnd; got = pipe.Read()) {
      if (got.What == Parcel::Report) {
        Report = got.Parts;
        return false;
      }
      if (got.What == Parcel::Sight)
        Sight = got.Parts.at(0);
      else
        coming.Add(std::move(got), now, connection, dice);
    }
    while (coming.IsDue(now)) take(coming.Take());
    return true;
  }
  // What the server has to say, and the next frame.
  void Send(double seconds) {
    while (going.IsDue(now)) pipe.Write(going.Take());
    pipe.Write({Parcel::FrameEnd, std::exchange(leftOut, 0)});
    now += seconds;
  }
  // Instead of both: the game gets no frame.
  void LeaveOut(double seconds) {
    ++leftOut;
    now += seconds;
  }

  std::string Sight;  // what it shows, where it tells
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
  void answerNothing(int32_t question) { answer({Parcel::Answer, question, {"0", "no way", ""}}); }
  void take(Parcel got) {
    const int32_t line = got.Line;
    const auto say = [weak = std::weak_ptr(link)](Parcel parcel) {
      const auto game = weak.lock();
      if (!game) return;
      if (parcel.What == Parcel::Answer) (*game)->questions.erase(parcel.Line);
      (*game)->answer(std::move(parcel));
    };
    if (got.What == Parcel::Ask) {
      if (!server) return answerNothing(line);
      questions.insert(line);
      server->Ask(
          {.Method = got.Parts[0],
           .Path = got.Parts[1],
           .Token = got.Parts[2],
           .AppVersion = got.Parts[3],
           .Body = got.Parts[4],
           .Base = InsideAddress},
          [say, line](server::Answer said) {
            say({Parcel::Answer, line, {std::to_string(said.Code), said.Reason, said.Body}});
          });
    } else if (got.What == Parcel::Connect) {
      if (!server) return answer({Parcel::Close, line});
      lines[line] = server->Connect(
          [say, line](server::Message message) {
            say({message.IsText ? Parcel::Text : Parcel::Bytes, line, {message.Data}});
          },
          [say, line] {
            say({Parcel::Close, line});
          });
    } else if (const auto known = lines.find(line); known == lines.end()) {
      return;  // it broke meanwhile
    } else if (got.What == Parcel::Close) {
      server->Disconnect(known->second);
      lines.erase(known);
    } else {
      server->Receive(known->second, {std::move(got.Parts[0]), got.What == Parcel::Text});
    }
  }

  Pipe pipe;
  server::Server* server;
  // What the server still says goes through here, and nowhere once there is another one.
  std::shared_ptr<FarGame*> link = std::make_shared<FarGame*>(this);
  const BadConnection connection;
  double now = 0;
  int32_t leftOut = 0;
  engine::Dice dice{1};
  Way coming, going;
  std::map<int32_t, int> lines;  // connections, by the game's numbers
  std::set<int32_t> questions;   // that have no answer yet
};

}  // namespace game
