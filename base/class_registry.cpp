/*
 * Keeps the table of classes by name and uses it in both directions. Classes add themselves while
 * statics are made; later ClassIn finds the entry that a document's "class" names, and WriteObject
 * finds the one for an object's run-time type.
 */
#include "base/class_registry.h"

#include <map>

namespace base {
namespace {

// Made at its first use: classes register while the program's statics are still being made.
std::map<std::string, RegisteredClass, std::less<>>& Classes() {
  static std::map<std::string, RegisteredClass, std::less<>> classes;
  return classes;
}

}  // namespace

// The pointer stays valid: map entries don't move, and none is removed.
const RegisteredClass* ClassRegistry::Find(std::string_view name) {
  auto found = Classes().find(name);
  return found == Classes().end() ? nullptr : &found->second;
}

bool ClassRegistry::Add(RegisteredClass entry) {
  // Copied because `entry` is moved away, while the key and the message still need the name.
  std::string name = entry.Name;
  if (!Classes().emplace(name, std::move(entry)).second)
    throw Error(ErrorKind::DuplicateKey, "two classes are registered by the name " + name);
  return true;
}

const RegisteredClass& ClassIn(const Json& json) {
  json.Members();  // throws for what is no object
  const Json* name = json.Find("class");
  if (!name) throw Error(ErrorKind::KeyNotFound, "\"class\" is missing");
  const RegisteredClass* found = ClassRegistry::Find(name->Text());
  if (!found) throw Error(ErrorKind::KeyNotFound, "there is no class '" + name->Text() + "'");
  return *found;
}

Json WriteObject(JsonWriter& writer, const Registered* object) {
  if (!object) return {};
  std::string name = ClassName(*object);
  const RegisteredClass* found = ClassRegistry::Find(name);
  // Names lack their namespaces, so a class of the same name elsewhere could be found; comparing
  // types keeps its Write from getting a foreign object.
  if (!found || *found->Type != typeid(*object))
    throw Error(ErrorKind::KeyNotFound, "the class " + name + " is not registered");
  Json json = found->Write(writer, *object);
  auto& members = json.Members();
  members.insert(members.begin(), {"class", name});
  return json;
}

}  // namespace base
