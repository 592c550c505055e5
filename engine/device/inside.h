// What Http and WebSocket do with addresses like "inside://game/account": a part of this program
// answers them, and no network is asked.
#pragma once

#include "engine/device/http.h"
#include "engine/device/web_socket.h"

namespace engine {

bool IsInside(const std::string& address);
Task<HttpAnswer> AskInside(HttpRequest request);
std::unique_ptr<WebSocket> ConnectInside(const std::string& address);

}  // namespace engine
