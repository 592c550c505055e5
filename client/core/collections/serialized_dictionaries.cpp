/*
 * Takes the JSON of a stored dictionary apart into keys and values, and words the fault when their
 * numbers differ. Splitting doesn't compare the lengths: that is a call of its own.
 */
#include "client/core/collections/serialized_dictionaries.h"

#include <algorithm>

namespace client {
namespace {

std::string TextAt(const std::vector<base::Json>& items, size_t index) {
  // The report runs to the end of the longer list, so the shorter one is asked for items it hasn't
  // got.
  if (index >= items.size()) return "null";
  const base::Json& item = items[index];
  return item.Kind() == base::JsonKind::Text ? item.Text() : item.ToText();
}

}  // namespace

StoredLists StoredLists::Of(const base::Json& json, std::string_view keysName,
                            std::string_view valuesName) {
  StoredLists lists;
  // A list that is missing stays empty, while a member of another name is a fault.
  for (const base::Json::Member& member : json.Members()) {
    if (member.Name == keysName)
      lists.Keys = member.Value.Items();
    else if (member.Name == valuesName)
      lists.Values = member.Value.Items();
    else
      throw base::Error("a table has the lists " + std::string(keysName) + " and " +
                        std::string(valuesName) + ", no " + member.Name);
  }
  return lists;
}

void StoredLists::CheckLengths() const {
  if (Keys.size() == Values.size()) return;
  std::string report;
  // Three keys and two values make three lines, the last like [Piercer, null].
  for (size_t i = 0; i < std::max(Keys.size(), Values.size()); ++i)
    report += "[" + TextAt(Keys, i) + ", " + TextAt(Values, i) + "]\n";
  throw base::Error("There are " + std::to_string(Keys.size()) + " keys and " +
                    std::to_string(Values.size()) +
                    " values after deserialization. Make sure that both key and value types are "
                    "serializable. Report:\n" +
                    report);
}

}  // namespace client
