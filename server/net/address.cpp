/*
 * Keeps count of what all connections of one address use: sign-ups, unsent bytes and texts under
 * way. A Line keeps its Address alive, while the Address knows its lines weakly, so a dropped one
 * falls out by itself. Bytes go into both counts together, and past a limit a line is ended, which
 * closes its connection.
 */
#include "server/net/address.h"

#include <algorithm>
#include <boost/asio/ip/network_v6.hpp>

namespace server::net {

boost::asio::ip::address HouseholdOf(const boost::asio::ip::address& address) {
  if (address.is_v4() || address.to_v6().is_v4_mapped()) return address;
  return boost::asio::ip::make_network_v6(address.to_v6(), 56).network();
}

std::shared_ptr<Line> Address::NewLine(const std::shared_ptr<Address>& address) {
  auto line = std::make_shared<Line>(address);
  address->lines.push_back(line);
  return line;
}

int Address::CountLines() {
  std::erase_if(lines, [](const std::weak_ptr<Line>& line) { return line.expired(); });
  return static_cast<int>(lines.size());
}

// allBack moves ahead by one pause per sign-up. With mostSignUps at 3, three at once put it 30
// seconds ahead; a fourth would make it 40 and is refused, changing nothing.
bool Address::TakeSignUp(Time now) {
  const Time back = std::max(allBack, now) + SignUpPause;
  if (back - now > mostSignUps * SignUpPause) return false;
  allBack = back;
  return true;
}

void Address::GiveText(std::function<void()> give) {
  if (texts == MostTexts) return waitingTexts.push_back(std::move(give));
  ++texts;
  give();
}

void Address::TextTaken() {
  --texts;
  if (waitingTexts.empty()) return;
  const std::function<void()> next = std::move(waitingTexts.front());
  waitingTexts.pop_front();
  GiveText(next);
}

void Address::endTheFullest() {
  std::shared_ptr<Line> fullest;
  for (const std::weak_ptr<Line>& each : lines)
    if (auto line = each.lock(); line && (!fullest || line->unsent > fullest->unsent))
      fullest = std::move(line);
  if (fullest) fullest->end();
}

void Line::AddUnsent(size_t bytes) {
  if (hasEnded) return;
  unsent += bytes;
  Address->unsent += bytes;
  if (unsent > MostUnsent && unsent > bytes) {  // a long answer alone is good
    end();
  } else if (Address->unsent > MostUnsentOfAddress) {
    Address->endTheFullest();
  }
}

void Line::TakeSent(size_t bytes) {
  if (hasEnded) return;
  unsent -= bytes;
  Address->unsent -= bytes;
}

// What waited for it goes with it.
void Line::end() {
  // Before hasEnded is set, as TakeSent does nothing afterwards. The bytes leave both counts once,
  // and the destructor then takes away 0.
  TakeSent(unsent);
  hasEnded = true;
  Close();
}

}  // namespace server::net
