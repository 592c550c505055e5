// What one address takes of the server, with all its lines together: a single device can't use up
// what all others need, and many phones may stand behind one address. With IPv6 a whole household has
// one.
//
//   const auto address = std::make_shared<Address>(1000);
//   const auto line = Address::NewLine(address);   // counts as long as it lives
//   line->AddUnsent(answer.size());
//
// All of it happens on the listener's thread, but for the end of a line.
#pragma once

#include <atomic>
#include <boost/asio/ip/address.hpp>
#include <chrono>
#include <deque>
#include <functional>
#include <memory>
#include <vector>

namespace server::net {

inline constexpr size_t MostUnsent = 1 << 20;            // for a client that doesn't listen
inline constexpr size_t MostUnsentOfAddress = 64 << 20;  // for all of its lines
inline constexpr std::chrono::seconds SignUpPause(10);   // then an address gets one back
inline constexpr int MostTexts = 10;  // of an address, with the rooms: matches wait for all of them

class Line;

// Where these are equal, it is one address: with IPv6 a household mostly has 256 networks of its own.
boost::asio::ip::address HouseholdOf(const boost::asio::ip::address& address);

class Address {
 public:
  using Time = std::chrono::steady_clock::time_point;

  explicit Address(int mostSignUpsIn) : mostSignUps(mostSignUpsIn) {}

  static std::shared_ptr<Line> NewLine(const std::shared_ptr<Address>& address);
  int CountLines();
  // Whether one more account may be made from here.
  bool TakeSignUp(Time now = std::chrono::steady_clock::now());
  bool HasAllSignUps(Time now = std::chrono::steady_clock::now()) const { return allBack <= now; }

  // Gives a text to the rooms once they have few of this address. TextTaken lets the next one go.
  void GiveText(std::function<void()> give);
  void TextTaken();
  void DropTexts() { waitingTexts.clear(); }  // at the end: they hold their lines

 private:
  friend Line;
  void endTheFullest();

  const int mostSignUps;
  Time allBack{};  // when no sign-up is missing any more
  std::vector<std::weak_ptr<Line>> lines;
  std::atomic<size_t> unsent = 0;
  int texts = 0;  // with the rooms
  std::deque<std::function<void()>> waitingTexts;
};

// One connection.
class Line {
 public:
  explicit Line(std::shared_ptr<net::Address> of) : Address(std::move(of)) {}
  ~Line() { Address->unsent -= unsent; }
  Line(const Line&) = delete;

  const std::shared_ptr<net::Address> Address;
  // Closes the connection: whoever has it says how.
  std::function<void()> Close = [] {};

  // Bytes that wait for the client. Too many end the line, or the fullest one of its address.
  void AddUnsent(size_t bytes);
  void TakeSent(size_t bytes);

 private:
  friend net::Address;
  void end();

  size_t unsent = 0;
  bool hasEnded = false;
};

}  // namespace server::net
