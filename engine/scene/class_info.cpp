/*
 * Keeps the tables in which component classes, operations and held classes are found by name or by
 * C++ type. The Add functions fill them, and everything else here only reads them. Wired events
 * run their calls through WiredCall, and Copying comes here to clone an object held by pointer,
 * for which it needs both these tables and base::ClassRegistry.
 */
#include "engine/scene/class_info.h"

#include <map>
#include <typeindex>

#include "engine/scene/type.h"

namespace engine {
namespace {

// Filled before main() begins.
struct Registry {
  std::map<std::string, ClassInfo, std::less<>> Classes;
  // Points into Classes, whose entries stay where they are as more are added.
  std::map<std::type_index, const ClassInfo*> ClassesById;
  std::multimap<std::string, Operation, std::less<>> Operations;
  using Copy = void (*)(const base::Registered& from, base::Registered& to, Copying& copying);
  std::map<std::type_index, Copy> HeldClasses;
};
// Made on first use, so static initialisers of other files can register in whatever order they
// run.
Registry& Known() {
  static Registry registry;
  return registry;
}

}  // namespace

void AddClass(ClassInfo info) {
  // Id and name are taken out before info is moved into the map.
  const std::type_index id = *info.Id;
  const std::string name = info.Name;
  const auto [entry, isNew] = Known().Classes.emplace(name, std::move(info));
  if (!isNew)
    throw base::Error(base::ErrorKind::DuplicateKey, "Two component classes are named " + name);
  Known().ClassesById.emplace(id, &entry->second);
}

void AddOperation(Operation operation) {
  std::string name = operation.Name;
  Known().Operations.emplace(std::move(name), std::move(operation));
}

void AddHeldClass(base::RegisteredClass entry, Registry::Copy copy) {
  Known().HeldClasses.emplace(*entry.Type, copy);
  base::ClassRegistry::Add(std::move(entry));
}

const ClassInfo* FindClass(std::string_view name) {
  const auto found = Known().Classes.find(name);
  return found == Known().Classes.end() ? nullptr : &found->second;
}

const ClassInfo& ClassOf(const std::type_info& type) {
  const auto found = Known().ClassesById.find(type);
  if (found != Known().ClassesById.end()) return *found->second;
  throw base::Error(base::ErrorKind::KeyNotFound,
                    base::ClassName(type) + " isn't known: its .cpp file lacks a REGISTER_TYPE");
}

// Several classes may have an operation of the same name. They are tried in order of registration,
// and the first that accepts the object wins.
const Operation* FindOperation(Tracked& object, std::string_view name) {
  const auto [begin, end] = Known().Operations.equal_range(name);
  for (auto entry = begin; entry != end; ++entry)
    if (entry->second.IsFor(object)) return &entry->second;
  return nullptr;
}

void WiredCall::Run(const void* eventArgument) const {
  // An argument given in data goes before that of the event.
  if (Target && Target->IsLive()) What->Call(*Target, Argument ? Argument.get() : eventArgument);
}

// Goes by the dynamic type, so an object held through a base pointer is copied as its own class.
// The caller owns the result; until the release, an exception from the copying frees it.
base::Registered* Copying::copyHeld(const base::Registered& from) {
  const auto copy = Known().HeldClasses.find(typeid(from));
  const std::string name = base::ClassName(typeid(from));
  const base::RegisteredClass* known = base::ClassRegistry::Find(name);
  if (copy == Known().HeldClasses.end() || !known)
    throw base::Error(base::ErrorKind::KeyNotFound,
                      name + " isn't known: its .cpp file lacks a REGISTER_TYPE");
  std::unique_ptr<base::Registered> to = known->Create();
  copy->second(from, *to, *this);
  return to.release();
}

}  // namespace engine
