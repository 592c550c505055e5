// Signing in. A user is known by an id, which others may see, and proves to be that user by a secret,
// which stays on the device. A token stands in for the secret for an hour.
//
//   POST identity/sign-up  {}                     makes a user, and answers with the secret, once
//   POST identity/token    {"UserId", "Secret"}   renews the token; 401 when there is no such user
#pragma once

#include <cstdint>
#include <string>

#include "base/fields.h"

namespace protocol {

inline constexpr const char* SignUpPath = "identity/sign-up";
inline constexpr const char* TokenPath = "identity/token";

struct SignUpResponse {
  std::string UserId;
  std::string Secret;
  std::string Token;
  int64_t ExpiresInMilliseconds = 0;  // from now on: clocks of devices differ
};
FIELDS(SignUpResponse, UserId, Secret, Token, ExpiresInMilliseconds)

struct TokenRequest {
  std::string UserId;
  std::string Secret;
};
FIELDS(TokenRequest, UserId, Secret)

struct TokenResponse {
  std::string Token;
  int64_t ExpiresInMilliseconds = 0;
};
FIELDS(TokenResponse, Token, ExpiresInMilliseconds)

}  // namespace protocol
