// What a Server is asked, and what it says: HTTP without its wire.
#pragma once

#include <string>

namespace server {

struct Request {
  std::string Method = "GET";
  std::string
      Path;  // without the first slash, with its query: "user/purchase-booster?type=Piercer"
  std::string Token;  // the bearer's
  std::string AppVersion;
  std::string Body;
  std::string Base;  // how the client reaches this server: "https://example.com:3000"
};

struct Answer {
  int Code = 200;
  std::string Reason = "OK";
  std::string Body;
  std::string Type = "application/json";
};

inline constexpr size_t MaxBody = 64 << 10;

}  // namespace server
