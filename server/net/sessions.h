// Starts a session for a connection that has come in.
#pragma once

#include <boost/asio/ip/tcp.hpp>
#include <memory>

namespace server::net {

struct SessionSettings;
struct Tls;  // certificate and key

void StartPlainSession(boost::asio::ip::tcp::socket socket, const SessionSettings& settings);

std::shared_ptr<Tls> LoadTls(const std::string& certificate, const std::string& key);
void StartTlsSession(boost::asio::ip::tcp::socket socket, Tls& tls,
                     const SessionSettings& settings);

}  // namespace server::net
