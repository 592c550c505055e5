/*
 * Logs a warning only when the set, kept for the whole process, accepts the operation's name as
 * new.
 */
#include "client/core/services/not_built.h"

#include <set>

#include "client/core/logging/brackwenlog.h"

namespace client {

void NotBuiltYet(const std::string& operation) {
  static std::set<std::string> told;
  if (told.insert(operation).second) Brackwenlog::LogWarning(operation + " isn't built yet");
}

}  // namespace client
