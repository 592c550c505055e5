// How many matches between people one core carries, as strangers play them: over TLS, each device on a
// line of its own, at the pace of the clock. And whether five matches keep that pace beside somebody who
// wants to stop them.
//
// The devices play in this process too, without running the match. What their thread takes is not
// counted. Where TicksASecond isn't 60, the machine was too busy for a figure.
//
// Three fifths of the server's time is the network: a third of that the system's, a third TLS.
#include <benchmark/benchmark.h>
#include <time.h>
#include <unistd.h>

#include <boost/asio/awaitable.hpp>
#include <boost/asio/co_spawn.hpp>
#include <boost/asio/detached.hpp>
#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/tcp.hpp>
#include <boost/asio/ssl.hpp>
#include <boost/asio/steady_timer.hpp>
#include <boost/asio/use_awaitable.hpp>
#include <boost/beast/core.hpp>
#include <boost/beast/http.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <fstream>
#include <future>
#include <thread>

#include "lockstep/session/messages.h"
#include "lockstep/session/snapshot.h"
#include "protocol/trophy_road.h"
#include "server/net/certificate.h"
#include "server/net/listener.h"
#include "server/net/server_threads.h"
#include "server/server_test_support.h"
#include "simulation/schema/bubble_shooter.h"

namespace server {
namespace {

namespace asio = boost::asio;
namespace beast = boost::beast;
namespace http = boost::beast::http;
using asio::use_awaitable;
using asio::ip::tcp;
using protocol::RoomEventKind;
using protocol::RoomRequestKind;
using Clock = std::chrono::steady_clock;
template <class T>
using Task = asio::awaitable<T>;

constexpr int Lead = 6;  // ticks that an input is early
constexpr std::chrono::nanoseconds TickTime(1'000'000'000 / 60);

double Seconds(clockid_t clock) {
  timespec time;
  clock_gettime(clock, &time);
  return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
}

// The server as its program runs it.
struct Program {
  explicit Program(const std::string& folder) {
    MakeCertificate(folder + "/certificate.pem", folder + "/key.pem", {"localhost"});
    listener = std::make_unique<Listener>(
        Test->Server, ListenerSettings{.Port = 0,
                                       .Certificate = folder + "/certificate.pem",
                                       .Key = folder + "/key.pem",
                                       .MostLines = 10'000});
  }
  ~Program() {
    listener->Stop();
    threads.reset();
    Test.reset();
  }

  std::unique_ptr<TestServer> Test = std::make_unique<TestServer>(false, false, ":memory:", true);
  std::unique_ptr<Listener> listener;
  std::optional<ServerThreads> threads{Test->Server};
};

// All devices, on one thread.
struct Devices {
  explicit Devices(uint16_t port) : Place(asio::ip::address_v4::loopback(), port) {}

  asio::io_context Context{1};
  asio::ssl::context Tls{asio::ssl::context::tls_client};
  const tcp::endpoint Place;
  int Playing = 0;
  int64_t Ticks = 0;  // that have come back, to all of them
};

class Line {
 public:
  virtual ~Line() = default;
  Line(Devices& allIn, std::string tokenIn) : all(allIn), token(std::move(tokenIn)) {}

  Task<void> Connect() {
    co_await beast::get_lowest_layer(stream).async_connect(all.Place, use_awaitable);
    beast::get_lowest_layer(stream).socket().set_option(tcp::no_delay(true));
    co_await stream.next_layer().async_handshake(asio::ssl::stream_base::client, use_awaitable);
    co_await stream.async_handshake("localhost", "/rooms", use_awaitable);
  }

 protected:
  Task<std::string> read() {
    buffer.clear();
    co_await stream.async_read(buffer, use_awaitable);
    co_return beast::buffers_to_string(buffer.data());
  }
  Task<void> write(std::string message, bool isText) {
    stream.text(isText);
    co_await stream.async_write(asio::buffer(message), use_awaitable);
  }
  Task<protocol::RoomEvent> hear(RoomEventKind kind) {
    for (;;) {
      const std::string text = co_await read();
      auto event = ProtocolDeserializer::Deserialize<protocol::RoomEvent>(text);
      if (event.Kind == kind) co_return event;
    }
  }

  Devices& all;
  const std::string token;
  beast::websocket::stream<beast::ssl_stream<beast::tcp_stream>> stream{all.Context, all.Tls};
  beast::flat_buffer buffer;
};

class Device : public Line {
 public:
  // With both seats it plays against a bot, as fast as it can.
  Device(Devices& allIn, int matchIn, std::vector<int> seatsIn, std::string tokenIn)
      : Line(allIn, std::move(tokenIn)), match(matchIn), seats(std::move(seatsIn)) {}

  Task<void> Play() {
    co_await Connect();
    co_await enter();
    ++all.Playing;
    asio::co_spawn(all.Context, send(), asio::detached);
    for (;;) {
      const std::string message = co_await read();
      if (!stream.got_binary()) continue;
      lockstep::ReadMessage<lockstep::StartMessage, lockstep::TicksMessage>(
          std::as_bytes(std::span(message)), [&]<class Message>(const Message& got) {
            if constexpr (std::same_as<Message, lockstep::TicksMessage>) all.Ticks += got.Count;
          });
    }
  }

 private:
  // The second one finds the room of the first, who starts the match. Somebody else may be there in
  // between.
  Task<void> enter() {
    co_await write(token, true);
    co_await hear(RoomEventKind::Ready);
    protocol::RoomRequest join{.Kind = RoomRequestKind::Join,
                               .UserId = std::to_string(seats[0]),
                               .AppVersion = "1",
                               .MatchVersion = simulation::MatchVersion(*TestMatchAssets())};
    const std::string number = std::to_string(match);
    join.Filter = "C0 BETWEEN " + number + " AND " + number + ";";
    join.Options.emplace();
    join.Options->IsOpen = !isAlone();
    join.Options->CustomRoomProperties = {{"C0", float(match)}};
    join.Options->CustomRoomPropertiesForLobby = {"C0"};
    const std::string joinText = ProtocolDeserializer::Serialize(join);
    co_await write(joinText, true);
    protocol::RoomEvent joined = co_await hear(RoomEventKind::Joined);
    const auto isThere = [&](const char* user) {
      return std::ranges::count(joined.Room->Members, user, &protocol::RoomMember::UserId) > 0;
    };
    while (!isThere("0")) {
      asio::steady_timer pause(all.Context, std::chrono::milliseconds(100));
      co_await pause.async_wait(use_awaitable);
      co_await write(joinText, true);
      joined = co_await hear(RoomEventKind::Joined);
    }
    if (seats[0] == 0) {
      for (bool isReady = isAlone(); !isReady;)
        isReady = (co_await hear(RoomEventKind::MemberJoined)).Member->UserId == "1";
      protocol::RoomRequest start{.Kind = RoomRequestKind::SetRoom};
      start.Properties = {
          {protocol::RoomProperty::Started, true},
          {protocol::RoomProperty::Map, ToString(TestMatchAssets()->FindByName("score")->Id)}};
      co_await write(ProtocolDeserializer::Serialize(start), true);
    }
    co_await hear(RoomEventKind::RoomChanged);

    setup = SetUpTestMatch("score", joined.Room->Name, isAlone() ? "easy" : "");
    const lockstep::JoinMessage own{
        .Description = lockstep::DescriptionOf(simulation::BubbleShooter::Instance()),
        .UpdateFPS = 60,
        .PlayerCount = 2,
        .LocalPlayerCount = static_cast<uint8_t>(seats.size()),
        .Config = simulation::RuntimeConfig::ToByteArray(*setup.Config)};
    co_await write(textOf(own), false);
    do co_await read();  // who has started
    while (!stream.got_binary());
  }

  template <class Message>
  static std::string textOf(const Message& message) {
    const std::vector<std::byte> bytes = lockstep::WriteMessage(message);
    return {reinterpret_cast<const char*>(bytes.data()), bytes.size()};
  }

  // An input for each tick, and a checksum, as the game sends them.
  Task<void> send() {
    asio::steady_timer timer(all.Context, Clock::now());
    for (int32_t tick = 1;; ++tick) {
      lockstep::InputsMessage inputs{.Tick = tick};
      for (const int seat : seats) {
        lockstep::PlayerInput& own = inputs.Players.emplace_back();
        lockstep::BitBuffer bytes = lockstep::BitBuffer::Writer(lockstep::MaxInputSize);
        simulation::Input person = simulation::RestlessInput(setup.Config->Seed, seat, tick);
        bytes.Serialize(person);
        own.Input = lockstep::InputBytes(bytes.Bytes());
        if (tick == 1)
          own.Record = simulation::RuntimePlayer::ToByteArray(setup.Players[size_t(seat)]);
      }
      if (tick > 2 * Lead) {
        inputs.FirstChecksumTick = tick - 2 * Lead;
        inputs.Checksums = {1};
      }
      co_await write(textOf(inputs), false);
      if (tick < Lead || isAlone()) continue;
      timer.expires_at(timer.expiry() + TickTime);
      co_await timer.async_wait(use_awaitable);
    }
  }

  bool isAlone() const { return seats.size() == 2; }

  const int match;
  const std::vector<int> seats;
  simulation::MatchSetup setup;
};

// Opens a room, and stays there.
class Waiting : public Line {
 public:
  using Line::Line;

  Task<void> In(std::string join) {
    co_await Connect();
    co_await write(token, true);
    co_await hear(RoomEventKind::Ready);
    co_await write(join, true);
    for (;;) co_await read();
  }
};

// Says the same again and again, as fast as the server takes it, until that ends the line.
class Flood : public Line, public std::enable_shared_from_this<Flood> {
 public:
  Flood(Devices& allIn, std::string tokenIn, std::string messageIn)
      : Line(allIn, std::move(tokenIn)), message(std::move(messageIn)) {}

  Task<void> Go() {
    co_await Connect();
    co_await enter();
    asio::co_spawn(all.Context, listen(shared_from_this()), asio::detached);
    for (;;) co_await write(message, true);
  }

 protected:
  Task<void> enter() {
    co_await write(token, true);
    co_await hear(RoomEventKind::Ready);
    const protocol::RoomRequest join{.Kind = RoomRequestKind::Join,
                                     .AppVersion = "1",
                                     .MatchVersion = simulation::MatchVersion(*TestMatchAssets())};
    const std::string joinText = ProtocolDeserializer::Serialize(join);
    co_await write(joinText, true);
  }

  const std::string message;

 private:
  static Task<void> listen(std::shared_ptr<Flood> self) {
    for (;;) co_await self->read();
  }
};

Task<void> FloodForever(Devices& all, std::string token, std::string message) {
  for (;;) {
    const auto line = std::make_shared<Flood>(all, token, message);
    try {
      co_await line->Go();
    } catch (const boost::system::system_error&) {
    }
  }
}

// Hears nothing of what it is told, so that all of it waits in the server.
class Deaf : public Flood {
 public:
  using Flood::Flood;

  Task<void> Go() {
    co_await Connect();
    beast::get_lowest_layer(stream).socket().set_option(asio::socket_base::receive_buffer_size(1));
    co_await enter();
    for (int i = 0; i < 60; ++i) co_await write(message, true);  // comes back: nearly a megabyte
  }
};

// Asks the same again and again, by HTTP.
Task<void> AskForever(Devices& all, std::string path, std::string body) {
  beast::ssl_stream<beast::tcp_stream> stream(all.Context, all.Tls);
  co_await beast::get_lowest_layer(stream).async_connect(all.Place, use_awaitable);
  co_await stream.async_handshake(asio::ssl::stream_base::client, use_awaitable);
  http::request<http::string_body> question(http::verb::post, "/" + path, 11, body);
  question.prepare_payload();
  beast::flat_buffer buffer;
  for (;;) {
    co_await http::async_write(stream, question, use_awaitable);
    http::response<http::string_body> answer;
    co_await http::async_read(stream, buffer, answer, use_awaitable);
  }
}

protocol::SignUpResponse NewAccount(Program& program) {
  std::promise<std::string> made;
  program.Test->Server.Ask({.Method = "POST", .Path = protocol::SignUpPath, .Body = "{}"},
                           [&](Answer answer) { made.set_value(std::move(answer.Body)); });
  return ProtocolDeserializer::Deserialize<protocol::SignUpResponse>(made.get_future().get());
}
std::string NewToken(Program& program) { return NewAccount(program).Token; }

void Measure(benchmark::State& state, Program& program, int matches) {
  Devices devices(program.listener->Port());
  std::vector<std::unique_ptr<Device>> all;
  for (int i = 0; i < 2 * matches; ++i)
    all.push_back(std::make_unique<Device>(devices, i / 2, std::vector{i % 2}, NewToken(program)));

  double ticks = 0, ofServer = 0, seconds = 0;
  for (auto _ : state) {
    for (const auto& device : all) {
      asio::co_spawn(devices.Context, device->Play(), [](std::exception_ptr error) {
        if (error) std::rethrow_exception(error);
      });
      devices.Context.run_for(std::chrono::milliseconds(3));  // nobody's ticks fall together
    }
    while (devices.Playing < 2 * matches) devices.Context.run_one();
    devices.Context.run_for(std::chrono::seconds(2));
    const auto serverTime = [] {
      return Seconds(CLOCK_PROCESS_CPUTIME_ID) - Seconds(CLOCK_THREAD_CPUTIME_ID);
    };
    const int64_t ticksBefore = devices.Ticks;
    const double before = serverTime(), start = Seconds(CLOCK_MONOTONIC);
    devices.Context.run_for(std::chrono::seconds(10));
    ofServer = serverTime() - before;
    seconds = Seconds(CLOCK_MONOTONIC) - start;
    ticks = double(devices.Ticks - ticksBefore);
  }
  state.counters["TicksASecond"] = ticks / seconds / 2 / matches;
  state.counters["MatchesOnOneCore"] = matches * seconds / ofServer;
}

void MatchesOverTls(benchmark::State& state) {
  AllowOpenFiles();
  const base::TestFolder folder;
  Program program(folder / "");
  Measure(state, program, static_cast<int>(state.range(0)));
  state.SetLabel("goal: 300 on one core");
}
BENCHMARK(MatchesOverTls)->Arg(30)->Arg(300)->Iterations(1)->Unit(benchmark::kSecond);

// Properties until the text is so long.
std::string TextOf(size_t size, int longest) {
  protocol::RoomRequest request{.Kind = RoomRequestKind::SetMember};
  std::string text = ProtocolDeserializer::Serialize(request);
  const std::string mark = "\"Properties\":{";
  std::string members;
  for (int i = 0; text.size() + members.size() + size_t(longest) + 20 < size; ++i)
    members +=
        (i ? ",\"" : "\"") + std::to_string(i) + "\":\"" + std::string(size_t(longest), 'x') + "\"";
  return text.insert(text.find(mark) + mark.size(), members);
}

// Of this program, devices included.
double Megabytes() {
  size_t all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return double(resident) * double(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

protocol::RoomRequest JoinBy(std::string filter) {
  return {.Kind = RoomRequestKind::Join,
          .AppVersion = "1",
          .MatchVersion = simulation::MatchVersion(*TestMatchAssets()),
          .Filter = std::move(filter)};
}

// Looks as long as it can at rooms of its own kind, finds none, and makes one more.
std::string LongSearch() {
  // Told apart by their ends alone. The last one is asked for, behind all others.
  const std::string name(280, 'C');
  std::string key;
  protocol::RoomOptions options;
  for (size_t i = 0; i < Room::MostListed; ++i) {
    key = name + std::to_string(i);
    options.CustomRoomProperties.Add(key, 1);
    options.CustomRoomPropertiesForLobby.push_back(key);
  }
  std::string statement = key + " BETWEEN 0 AND 1";
  for (size_t i = 2; i < LobbyFilter::MaxConditions; ++i) statement += " AND " + key + " = 1";
  statement += " AND " + key + " = 2;";
  protocol::RoomRequest join = JoinBy(statement + statement + statement);
  join.Options = options;
  return ProtocolDeserializer::Serialize(join);
}

// Whoever attacks begins once the devices run. The lines have to live as long.
std::vector<std::unique_ptr<Line>> PrepareAttack(benchmark::State& state, Program& program,
                                                 Devices& devices) {
  std::vector<std::unique_ptr<Line>> lines;
  const auto flood = [&](int count, const std::string& text) {  // all of one account
    const std::string token = NewToken(program);
    for (int i = 0; i < count; ++i)
      asio::co_spawn(devices.Context, FloodForever(devices, token, text), asio::detached);
  };
  const protocol::SignUpResponse account = NewAccount(program);
  const std::string secret =
      ProtocolDeserializer::Serialize(protocol::TokenRequest{account.UserId, account.Secret});
  switch (state.range(0)) {
    case 0:
      state.SetLabel("nobody");
      break;
    case 1:
      state.SetLabel("a line with texts of 7,000 properties");
      flood(1, TextOf(62'000, 0));
      break;
    case 2:
      state.SetLabel("ten lines with the longest texts that are taken");
      flood(10, TextOf(16'000, 200));
      break;
    case 3:
      state.SetLabel("3,000 lines that say nothing");
      for (int i = 0; i < 3000; ++i) {
        lines.push_back(std::make_unique<Line>(devices, ""));
        asio::co_spawn(devices.Context, lines.back()->Connect(), asio::detached);
      }
      break;
    case 4:
      state.SetLabel("a hundred matches against bots, as fast as they go");
      for (int i = 0; i < 100; ++i) {
        auto device =
            std::make_unique<Device>(devices, 100 + i, std::vector{0, 1}, NewToken(program));
        asio::co_spawn(devices.Context, device->Play(), asio::detached);
        lines.push_back(std::move(device));
      }
      break;
    case 5:
      state.SetLabel("900 lines that don't listen to what they are told");
      for (int i = 0; i < 900; ++i) {
        auto deaf = std::make_unique<Deaf>(devices, NewToken(program), TextOf(16'000, 200));
        asio::co_spawn(devices.Context, deaf->Go(), asio::detached);
        lines.push_back(std::move(deaf));
      }
      break;
    case 6:
      state.SetLabel("an account that asks for tokens on ten lines");
      for (int i = 0; i < 10; ++i)
        asio::co_spawn(devices.Context, AskForever(devices, protocol::TokenPath, secret),
                       asio::detached);
      break;
    case 7:
      state.SetLabel("ten lines that make accounts");
      for (int i = 0; i < 10; ++i)
        asio::co_spawn(devices.Context, AskForever(devices, protocol::SignUpPath, "{}"),
                       asio::detached);
      break;
    case 8: {
      state.SetLabel("ten lines that enter each room, and leave it");
      // Whoever waits there is met first.
      protocol::RoomRequest join = JoinBy("");
      join.Options = {.CustomRoomProperties = {{"C0", -1.0f}},
                      .CustomRoomPropertiesForLobby = {"C0"}};
      auto waiting = std::make_unique<Waiting>(devices, NewToken(program));
      asio::co_spawn(devices.Context, waiting->In(ProtocolDeserializer::Serialize(join)),
                     asio::detached);
      lines.push_back(std::move(waiting));
      flood(10, ProtocolDeserializer::Serialize(JoinBy("C0 BETWEEN -100000 AND 100000;")));
      break;
    }
    case 9:
      state.SetLabel("90 lines that search 900 rooms as long as they can");
      for (const std::string token = NewToken(program); lines.size() < 900;) {
        auto waiting = std::make_unique<Waiting>(devices, token);
        asio::co_spawn(devices.Context, waiting->In(LongSearch()), asio::detached);
        lines.push_back(std::move(waiting));
      }
      flood(90, LongSearch());
      break;
  }
  return lines;
}

void FiveMatchesBesideAnAttack(benchmark::State& state) {
  AllowOpenFiles();
  const base::TestFolder folder;
  Program program(folder / "");
  Devices devices(program.listener->Port());
  const std::vector<std::unique_ptr<Line>> lines = PrepareAttack(state, program, devices);
  std::atomic<bool> isOver = false;
  double longest = 0;
  std::thread caller([&] {
    while (!isOver) {
      const auto start = Clock::now();
      NewToken(program);
      longest = std::max(longest, std::chrono::duration<double>(Clock::now() - start).count());
      std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
  });
  std::thread attackers([&] {
    const auto stays = asio::make_work_guard(devices.Context);
    devices.Context.run();
  });
  std::this_thread::sleep_for(std::chrono::seconds(3));
  Measure(state, program, 5);
  isOver = true;
  caller.join();
  state.counters["LongestCallInMilliseconds"] = longest * 1000;
  state.counters["Megabytes"] = Megabytes();
  devices.Context.stop();
  attackers.join();
}
BENCHMARK(FiveMatchesBesideAnAttack)->DenseRange(0, 9)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace server

BENCHMARK_MAIN();
