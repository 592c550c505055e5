#include "lockstep/math/fixed_point.h"

#include <mutex>
#include <ostream>
#include <set>
#include <utility>

#include "base/log.h"

namespace lockstep {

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

}  // namespace lockstep
