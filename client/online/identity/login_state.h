/*
 * Lists the stages of a login, with their names repeated for ENUM_NAMES in the same order.
 */
#pragma once

#include <cstdint>

#include "base/fields.h"

namespace client {

enum class LoginState : int32_t {
  Uninitialized,
  LoggingIn,
  LoggedIn,
  LoggingOut,
  LoggedOut,
  Error
};
ENUM_NAMES(LoginState, Uninitialized, LoggingIn, LoggedIn, LoggingOut, LoggedOut, Error)

}  // namespace client
