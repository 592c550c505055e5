/*
 * Does the part of reading that doesn't depend on a field's type; the header's templates hand over
 * a void pointer and a matching filler. Reading is recursive: readFields matches names to fields,
 * readAt puts the place on the path, and read runs the filler and turns its exception into a
 * fault. Faults gather across documents until ThrowFaults raises them together. Load and Parse set
 * the file name that later faults carry, so read one document before loading the next.
 */
#include "base/json_fields.h"

#include <algorithm>
#include <fstream>
#include <iterator>

#include "base/class_name.h"
#include "base/error.h"

namespace base {
namespace {

// Folds only A to Z; other bytes must be equal, and so must the lengths.
bool SameWithoutCase(std::string_view a, std::string_view b) {
  auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? c - 'A' + 'a' : c; };
  return std::equal(a.begin(), a.end(), b.begin(), b.end(),
                    [&](char x, char y) { return lower(x) == lower(y); });
}

}  // namespace

void JsonContext::failMissing(const std::type_info& type) {
  throw Error(ErrorKind::KeyNotFound, "the caller provides no " + ClassName(type));
}

std::optional<Json> JsonReader::Load(const std::string& path) {
  std::ifstream stream(path, std::ios::binary);
  if (stream) return Parse({std::istreambuf_iterator(stream), {}}, path);
  // Parse isn't reached on this way, and without this the fault would name the previous file.
  file = path;
  Fault("the file can't be opened");
  return std::nullopt;
}

std::optional<Json> JsonReader::Parse(const std::string& text, std::string fileName) {
  file = std::move(fileName);
  try {
    return Json::Parse(text);
  } catch (const std::exception& error) {
    Fault(error.what());
    return std::nullopt;
  }
}

std::string JsonReader::Where() const {
  std::string line = file;
  if (!file.empty()) line += ": ";
  for (const Place& place : places) {
    if (place.Name.empty()) {
      line += "[" + std::to_string(place.Index) + "]";
    } else {
      if (&place != places.data()) line += '.';
      line += place.Name;
    }
  }
  if (!places.empty()) line += ": ";
  return line;
}

void JsonReader::Fault(std::string_view text) { faults.push_back(Where().append(text)); }

// The list isn't cleared, so a second call throws the same faults again.
void JsonReader::ThrowFaults() const {
  if (faults.empty()) return;
  std::string text;
  for (const std::string& fault : faults) text.append(text.empty() ? "" : "\n").append(fault);
  throw Error(text);
}

// A fault ends the value that it is in, and nothing else.
bool JsonReader::read(const Json& json, void* value, Filler filler) {
  // Nested values note their faults without throwing, so only the count tells whether something
  // inside went wrong.
  size_t before = faults.size();
  try {
    filler(*this, json, value);
  } catch (const std::exception& error) {
    Fault(error.what());
  }
  return faults.size() == before;
}

bool JsonReader::readAt(Place place, const Json& json, void* value, Filler filler) {
  places.push_back(place);
  // The filler's exception is caught inside read, while the place is still on the path; the pop
  // below is then reached and the path stays balanced.
  bool complete = read(json, value, filler);
  places.pop_back();
  return complete;
}

bool JsonReader::readFields(const Json& json, std::span<const FieldToFill> fields) {
  size_t before = faults.size();
  for (const auto& [name, item] : json.Members()) {
    // Told its class to whoever made the object. Never a field, since it is a word of C++.
    if (name == "class") continue;
    auto field = std::ranges::find(fields, name, &FieldToFill::Name);
    if (Mode == JsonMode::Strict) {
      if (field == fields.end()) faultAt(name, "there is no such field");
      // Find gives the first of that name, so another address means a repetition. Its value is
      // still read, over the first.
      if (json.Find(name) != &item) faultAt(name, "stands there twice");
    } else if (field == fields.end()) {
      // For a field Name, {"name":1} fills it, but beside an exact "Name" the other spelling is
      // passed over, whichever comes first.
      field = std::ranges::find_if(fields,
                                   [&](auto& each) { return SameWithoutCase(each.Name, name); });
      if (field != fields.end() && json.Find(field->Name))
        continue;  // the exact name is there as well
    }
    if (field != fields.end()) readAt({name, 0}, item, field->Value, field->Fill);
  }
  return faults.size() == before;
}

void JsonReader::faultAt(std::string_view name, std::string_view text) {
  places.push_back({name, 0});
  Fault(text);
  places.pop_back();
}

// The result is an index into names, which fillValue uses on the enumeration's entries in the same
// order. The exact match goes first, so names that differ only in case stay distinct when Lenient.
size_t JsonReader::pick(std::string_view name, std::span<const std::string_view> names) const {
  auto found = std::ranges::find(names, name);
  if (found == names.end() && Mode == JsonMode::Lenient)
    found = std::ranges::find_if(names, [&](auto each) { return SameWithoutCase(each, name); });
  if (found != names.end()) return static_cast<size_t>(found - names.begin());
  std::string text = "'" + std::string(name) + "' is none of";
  for (std::string_view each : names) text.append(text.ends_with("of") ? " " : ", ").append(each);
  throw Error(ErrorKind::KeyNotFound, text);
}

void JsonReader::failCount(size_t expected, size_t found) {
  throw Error("a list of " + std::to_string(expected) + " is expected, not of " +
              std::to_string(found));
}

}  // namespace base
