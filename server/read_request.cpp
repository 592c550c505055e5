/*
 * Walks a parsed request down through its lists and objects and throws at the first object with
 * more than 100 members. A list may have any length.
 */
#include "server/read_request.h"

#include "base/error.h"

namespace server {

constexpr size_t MostMembers = 100;

void RequireFewMembers(const base::Json& json) {
  if (json.Kind() == base::JsonKind::List) {
    for (const base::Json& item : json.Items()) RequireFewMembers(item);
  } else if (json.Kind() == base::JsonKind::Object) {
    if (json.Members().size() > MostMembers) throw base::Error("an object has too many members");
    for (const auto& [name, value] : json.Members()) RequireFewMembers(value);
  }
}

}  // namespace server
