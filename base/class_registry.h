// The classes that data files may name. A field that holds such an object by a base class finds its
// class in the member "class":
//
//   class WaitStep : public RunnableStep { ... friend FIELDS_OF(WaitStep, RunnableStep, Duration)
//   }; REGISTER_CLASS(WaitStep)                                                // in its .cpp file
//
//   struct Sequence { std::vector<std::unique_ptr<RunnableStep>> Steps; };  // or shared_ptr
//   {"Steps": [{"class": "WaitStep", "Duration": 1.5}]}
#pragma once

#include <memory>

#include "base/class_name.h"
#include "base/error.h"
#include "base/json_fields.h"

namespace base {

// The root of all such classes.
class Registered {
 public:
  virtual ~Registered() = default;
};

struct RegisteredClass {
  std::string Name;
  const std::type_info* Type;
  std::unique_ptr<Registered> (*Create)();
  void (*Read)(JsonReader&, const Json&, Registered&);
  Json (*Write)(JsonWriter&, const Registered&);
};

class ClassRegistry {
 public:
  // None when no class has that name.
  static const RegisteredClass* Find(std::string_view name);
  // Names are unique: a second class of the same name ends the program at its start.
  static bool Add(RegisteredClass entry);
};

#define REGISTER_CLASS(T)                              \
  [[maybe_unused]] static const bool T##IsRegistered = \
      ::base::ClassRegistry::Add(::base::EntryOf<T>());

template <std::derived_from<Registered> T>
RegisteredClass EntryOf() {
  return {ClassName(typeid(T)), &typeid(T),
          []() -> std::unique_ptr<Registered> { return std::make_unique<T>(); },
          [](JsonReader& reader, const Json& json, Registered& object) {
            reader.Read(json, static_cast<T&>(object));
          },
          [](JsonWriter& writer, const Registered& object) {
            return writer.Write(static_cast<const T&>(object));
          }};
}

// The class that the document's "class" names; throws when there is none.
const RegisteredClass& ClassIn(const Json& json);
// The object with its "class" first.
Json WriteObject(JsonWriter& writer, const Registered* object);

template <std::derived_from<Registered> Base>
void ReadJson(JsonReader& reader, const Json& json, std::unique_ptr<Base>& held) {
  held.reset();
  if (json.IsNull()) return;
  const RegisteredClass& found = ClassIn(json);
  std::unique_ptr<Registered> object = found.Create();
  Base* fitting = dynamic_cast<Base*>(object.get());
  if (!fitting)
    throw Error(ErrorKind::InvalidCast, found.Name + " is no " + ClassName(typeid(Base)));
  held.reset(fitting);
  found.Read(reader, json, *object.release());
}
template <std::derived_from<Registered> Base>
void ReadJson(JsonReader& reader, const Json& json, std::shared_ptr<Base>& held) {
  std::unique_ptr<Base> object;
  ReadJson(reader, json, object);
  held = std::move(object);
}

template <std::derived_from<Registered> Base>
Json WriteJson(JsonWriter& writer, const std::unique_ptr<Base>& held) {
  return WriteObject(writer, held.get());
}
template <std::derived_from<Registered> Base>
Json WriteJson(JsonWriter& writer, const std::shared_ptr<Base>& held) {
  return WriteObject(writer, held.get());
}

}  // namespace base
