// The one exception of the project. Callers tell errors apart by the kind; texts are for people.
#pragma once

#include <stdexcept>
#include <string>

#include "base/fields.h"

namespace base {

enum class ErrorKind {
  Plain,
  Argument,
  ArgumentOutOfRange,
  InvalidOperation,
  KeyNotFound,
  DuplicateKey,
  InvalidCast,
  Cancelled,
};
ENUM_NAMES(ErrorKind, Plain, Argument, ArgumentOutOfRange, InvalidOperation, KeyNotFound,
           DuplicateKey, InvalidCast, Cancelled)

class Error : public std::runtime_error {
 public:
  explicit Error(const std::string& message) : std::runtime_error(message) {}
  Error(ErrorKind kind, const std::string& message) : std::runtime_error(message), Kind(kind) {}

  // An argument outside its range: which one, and the value that it had.
  static Error OutOfRange(std::string parameter, std::string value, const std::string& message) {
    Error error(ErrorKind::ArgumentOutOfRange, message);
    error.Parameter = std::move(parameter);
    error.Value = std::move(value);
    return error;
  }

  ErrorKind Kind = ErrorKind::Plain;
  std::string Parameter;
  std::string Value;
};

}  // namespace base
