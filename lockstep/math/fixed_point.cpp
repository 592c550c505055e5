/*
 * Turns fixed numbers into text and JSON and back through exact decimals, never through floating
 * point, and reports divisions by zero.
 */
#include "lockstep/math/fixed_point.h"

#include <mutex>
#include <ostream>
#include <set>
#include <utility>

#include "base/error.h"
#include "base/json_fields.h"
#include "base/log.h"

namespace lockstep {

// The lock covers the set alone and is released before the log is written, so a listener that
// divides by zero itself doesn't block here.
void LogDivisionByZero(const char* file, int line) {
  static std::mutex guard;
  static std::set<std::pair<std::string, int>, std::less<>> known;
  {
    std::lock_guard lock(guard);
    if (!known.emplace(file, line).second) return;
  }
  base::Log::Write(base::LogKind::Error, std::string("Division by zero at ") + file + ":" +
                                             std::to_string(line) + ", taken as 0");
}

std::string ToString(FixedPoint value) { return DecimalText(value.Raw); }

std::ostream& operator<<(std::ostream& out, FixedPoint value) { return out << ToString(value); }

void ReadJson(base::JsonReader&, const base::Json& json, FixedPoint& value) {
  const std::optional<int64_t> raw = ParseDecimal(json.NumberText());
  // The bound is 2^47, or 2^63 raw units; value is left untouched.
  if (!raw) throw base::Error("a number below 140,737,488,355,328 is expected");
  value.Raw = *raw;
}

base::Json WriteJson(base::JsonWriter&, const FixedPoint& value) {
  return base::Json::Number(ToString(value));
}

}  // namespace lockstep
