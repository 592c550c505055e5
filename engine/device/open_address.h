// Opens an address in the system's browser, shop or mail program.
#pragma once

#include <string>

namespace engine {

// Addresses may come from a server. So only http, https, market and mailto are opened; false, and a
// line in the log, for anything else. With a hidden window it only says what it would open.
bool OpenAddress(const std::string& address);

}  // namespace engine
