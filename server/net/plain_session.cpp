/*
 * Starts the HTTP session of an unencrypted connection; its pending read keeps it alive.
 */
#include "server/net/session.h"
#include "server/net/sessions.h"

namespace server::net {

void StartPlainSession(tcp::socket socket, const SessionSettings& settings) {
  std::make_shared<HttpSession<beast::tcp_stream>>(beast::tcp_stream(std::move(socket)), settings)
      ->Read();
}

}  // namespace server::net
