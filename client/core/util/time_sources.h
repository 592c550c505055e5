// Clocks that timers can run on.
//
//   StampTimer offer(&EpochTime::Instance());      // goes on while the app is closed
#pragma once

#include <cmath>

#include "base/error.h"
#include "client/core/util/time_utils.h"

namespace client {

class ITime {
 public:
  virtual ~ITime() = default;
  virtual double DeltaTimeSeconds() const = 0;  // of its last step
  virtual double TimeSeconds() const = 0;
};

// The frames' scaled time.
class EngineTime : public ITime {
 public:
  static const EngineTime& Instance();
  double DeltaTimeSeconds() const override { return static_cast<double>(Time::Delta()); }
  double TimeSeconds() const override { return Time::Now(); }
};

// The same in whole steps.
class FixedTime : public ITime {
 public:
  static constexpr double Step = 1.0 / 60;
  static const FixedTime& Instance();
  double DeltaTimeSeconds() const override { return Step; }
  double TimeSeconds() const override { return std::floor(Time::Now() / Step) * Step; }
};

// The wall clock, which has no steps.
class EpochTime : public ITime {
 public:
  static const EpochTime& Instance();
  double DeltaTimeSeconds() const override {
    throw base::Error(base::ErrorKind::InvalidOperation, "EpochTime does not support DeltaTime");
  }
  double TimeSeconds() const override { return TimeUtils::EpochSeconds(); }
};

inline const EngineTime& EngineTime::Instance() {
  static const EngineTime instance;
  return instance;
}
inline const FixedTime& FixedTime::Instance() {
  static const FixedTime instance;
  return instance;
}
inline const EpochTime& EpochTime::Instance() {
  static const EpochTime instance;
  return instance;
}

}  // namespace client
