#pragma once

#include <string>

namespace client {

// An id that nobody else has: "1f0a9c3e-5b7d-4e21-9a64-c0ffee123456".
std::string NewGuid();

}  // namespace client
