/*
 * Loads a certificate and its key into an OpenSSL context and uses it to turn an accepted socket
 * into an encrypted HTTP session. LoadTls makes the context, and StartTlsSession borrows it by
 * reference for each connection. The HTTP session is made only after a handshake that succeeds.
 */
#include <boost/asio/ssl.hpp>
#include <boost/beast/ssl.hpp>
#include <boost/beast/websocket/ssl.hpp>
#include <fstream>

#include "server/net/session.h"
#include "server/net/sessions.h"

namespace server::net {

struct Tls {
  asio::ssl::context Context{asio::ssl::context::tls_server};
};

std::shared_ptr<Tls> LoadTls(const std::string& certificate, const std::string& key) {
  // A missing file and an empty one both give eof at the first peek.
  for (const std::string& file : {certificate, key})  // OpenSSL doesn't say which one
    if (std::ifstream(file).peek() == std::ifstream::traits_type::eof())
      throw base::Error(file + " can't be read");
  auto tls = std::make_shared<Tls>();
  SSL_CTX_set_min_proto_version(tls->Context.native_handle(), TLS1_2_VERSION);
  try {
    tls->Context.use_certificate_chain_file(certificate);
    tls->Context.use_private_key_file(key, asio::ssl::context::pem);
  } catch (const std::exception& error) {
    throw base::Error("certificate " + certificate + " with key " + key + ": " + error.what());
  }
  // No game would connect, and nothing here would say why.
  const X509* own = SSL_CTX_get0_certificate(tls->Context.native_handle());
  if (X509_cmp_current_time(X509_get0_notAfter(own)) < 0)
    throw base::Error("The certificate " + certificate + " has expired");
  return tls;
}

void StartTlsSession(tcp::socket socket, Tls& tls, const SessionSettings& settings) {
  using Stream = beast::ssl_stream<beast::tcp_stream>;
  auto stream = std::make_shared<Stream>(beast::tcp_stream(std::move(socket)), tls.Context);
  // The deadline sits on the TCP layer below TLS, so a client that connects and stays silent can't
  // hold the handshake open.
  beast::get_lowest_layer(*stream).expires_after(TimeToAsk);
  // The handler shares ownership of the stream and so keeps it alive until the handshake ends.
  // After an error or the timeout it lets go, and the connection closes with the stream.
  stream->async_handshake(
      asio::ssl::stream_base::server, [stream, settings](beast::error_code error) {
        if (!error) std::make_shared<HttpSession<Stream>>(std::move(*stream), settings)->Read();
      });
}

}  // namespace server::net
