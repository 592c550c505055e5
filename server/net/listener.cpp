/*
 * Takes connections on one port and starts a session for each one it has room for, with a single
 * thread of its own. Network holds the socket and that thread; Listener wraps it and turns socket
 * errors into ones that name the port. accept() keeps itself going: its handler finds the Line for
 * the sender's address, starts a TLS or a plain session with it, and waits for the next
 * connection. Once the thread runs, the map of addresses belongs to it, so Stop() joins it before
 * touching the map.
 */
#include "server/net/listener.h"

#include <sys/resource.h>

#include <boost/asio/io_context.hpp>
#include <boost/asio/ip/v6_only.hpp>
#include <boost/asio/steady_timer.hpp>
#include <map>
#include <thread>
#include <utility>

#include "base/log.h"
#include "server/net/session.h"
#include "server/net/sessions.h"

namespace server {

using namespace net;

struct Listener::Network {
  Network(Server& server, const ListenerSettings& listenerSettings)
      : settings{server, !listenerSettings.Certificate.empty(), listenerSettings.AlsoBelowDev,
                 listenerSettings.Pages},
        mostLines(listenerSettings.MostLines),
        mostSignUps(listenerSettings.MostSignUps) {
    if (settings.IsSecure) tls = LoadTls(listenerSettings.Certificate, listenerSettings.Key);
    // Both kinds of addresses where there are both; plain HTTP stays on this machine.
    try {
      if (settings.IsSecure) {
        listen({tcp::v6(), listenerSettings.Port}, true);
      } else {
        listen({asio::ip::address_v4::loopback(), listenerSettings.Port}, false);
      }
    } catch (const boost::system::system_error&) {
      if (!settings.IsSecure) throw;
      // The first try may have left the acceptor open, and an open one can't be opened again.
      acceptor = tcp::acceptor(context);  // a machine without IPv6
      listen({tcp::v4(), listenerSettings.Port}, false);
    }
    // Comes before the thread: run() returns at once when nothing is pending.
    accept();
    thread = std::thread([this] { context.run(); });
  }
  ~Network() { Stop(); }

  void Stop() {
    context.stop();
    if (thread.joinable()) thread.join();
    // A waiting text holds its session, which holds its Line in turn. The thread that used them
    // has to be gone by now.
    for (const auto& [place, address] : addresses) address->DropTexts();
  }

  void listen(const tcp::endpoint& place, bool isForBoth) {
    acceptor.open(place.protocol());
    if (isForBoth) acceptor.set_option(asio::ip::v6_only(false));
    acceptor.set_option(asio::socket_base::reuse_address(true));
    acceptor.bind(place);
    acceptor.listen();
  }

  void accept() {
    acceptor.async_accept([this](beast::error_code error, tcp::socket socket) {
      if (error) {  // too many open files, for one: others will close
        base::Log::Write(base::LogKind::Warning, "a connection can't be taken: " + error.message());
        // Without the pause a lasting error would come back at once and keep the thread spinning.
        pause.expires_after(std::chrono::milliseconds(100));
        return pause.async_wait([this](beast::error_code) { accept(); });
      }
      beast::error_code ignored;
      socket.set_option(tcp::no_delay(true), ignored);
      SessionSettings own = settings;
      own.Line = lineFor(socket);
      // The socket closes when this handler ends, without a word to the client.
      if (!own.Line) return accept();
      if (tls) {
        StartTlsSession(std::move(socket), *tls, own);
      } else {
        StartPlainSession(std::move(socket), own);
      }
      accept();
    });
  }

  // None where that address has too many lines.
  std::shared_ptr<Line> lineFor(const tcp::socket& socket) {
    beast::error_code hasGone;
    const asio::ip::address address = HouseholdOf(socket.remote_endpoint(hasGone).address());
    if (hasGone) return nullptr;
    // An entry goes when the map alone holds it and no sign-up is missing, so a new one would be
    // its equal. Coming back on another line doesn't restore used sign-ups.
    std::erase_if(addresses, [now = std::chrono::steady_clock::now()](const auto& entry) {
      return entry.second.use_count() == 1 && entry.second->HasAllSignUps(now);  // no line has it
    });
    std::shared_ptr<Address>& known = addresses[address];
    if (!known) known = std::make_shared<Address>(mostSignUps);
    // With mostLines at 2, a third line finds 2 counted and is refused.
    if (known->CountLines() >= mostLines) {
      if (!std::exchange(hasRefused, true))  // logged once, or a flood would fill the disk
        base::Log::Write(base::LogKind::Warning,
                         address.to_string() + " has too many lines; more of them are closed");
      return nullptr;
    }
    return Address::NewLine(known);
  }

  const SessionSettings settings;
  const int mostLines, mostSignUps;
  bool hasRefused = false;
  std::map<asio::ip::address, std::shared_ptr<Address>> addresses;
  std::shared_ptr<Tls> tls;
  // Declared after addresses and tls, so it is destroyed before them, along with the handlers that
  // still hold sessions.
  asio::io_context context{1};
  tcp::acceptor acceptor{context};
  asio::steady_timer pause{context};
  std::thread thread;
};

void AllowOpenFiles() {
  rlimit files{};
  if (getrlimit(RLIMIT_NOFILE, &files) != 0) return;
  files.rlim_cur = files.rlim_max;
  setrlimit(RLIMIT_NOFILE, &files);
}

Listener::Listener(Server& server, const ListenerSettings& settings) {
  try {
    network = std::make_unique<Network>(server, settings);
  } catch (const boost::system::system_error& error) {
    // Socket errors get the port in front; those about certificate files pass as they are.
    throw base::Error("port " + std::to_string(settings.Port) + ": " + error.what());
  }
}
Listener::~Listener() = default;

void Listener::Stop() { network->Stop(); }

uint16_t Listener::Port() const { return network->acceptor.local_endpoint().port(); }

}  // namespace server
