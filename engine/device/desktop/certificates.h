#pragma once

#include <string>

namespace engine {

// All that count, in PEM form, once Http::Trust has added some to the system's; before that empty.
const std::string& TrustedCertificates();

}  // namespace engine
