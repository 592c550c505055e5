/*
 * Builds a tree of objects from a JSON document. ReadTemplate runs two passes over the same
 * document: Make creates or copies the objects, sets their own properties and adds their
 * components, and Fill then reads the components' fields, which may refer to any object of the
 * tree. The map from JSON items to components links the passes, so the document must stay in place
 * between them. Faults are gathered in the reader, and reading goes on after most of them.
 */
#include "engine/data/template.h"

#include <map>

#include "engine/data/read_by.h"
#include "engine/data/values.h"
#include "engine/scene/layers.h"
#include "engine/scene/type.h"
#include "engine/scene/ui_object.h"
#include "engine/scene/world.h"

namespace engine {
namespace {

// What is left out stays empty, so that a change touches only what it names.
struct RectText {
  std::optional<Vector2> low, high, pivot, at, size;
};
FIELDS(RectText, low, high, pivot, at, size)

struct LayerText {
  int Index;
};
// The error is thrown without a place, which the reader adds: "layer: there is no layer ...".
void ReadJson(base::JsonReader&, const base::Json& json, LayerText& layer) {
  layer.Index = Layers::Find(json.Text());
  if (layer.Index < 0) throw base::Error("there is no layer \"" + json.Text() + "\"");
}

// The last three are listed only so that the reader knows their names and doesn't report them as
// unknown fields; the passes read them themselves.
struct ObjectText {
  std::optional<std::string> name;
  Asset<SceneObject> uses;
  std::optional<LayerText> layer;
  std::optional<bool> active;
  std::optional<Vector3> position, angles, scale;
  std::optional<RectText> rect;
  ReadLater components, children, changes;
};
FIELDS(ObjectText, name, uses, layer, active, position, angles, scale, rect, components, children,
       changes)

// Goes through the document twice: first all objects and components are made, then the fields are
// read, which may refer to any of them.
class TemplateReader {
 public:
  explicit TemplateReader(base::JsonReader& jsonReader) : reader(jsonReader) {
    // Handed over once. Later only place.Object changes, which tells the reading of references
    // where a path starts.
    reader.Provide(place);
  }

  SceneObject& Make(const base::Json& json, SceneObject* parent) {
    ObjectText text;
    reader.Read(json, text);
    SceneObject* object;
    if (text.uses) {
      Copying copying;
      object = &World::Copy(*text.uses, copying);
    } else {
      // Whether a rectangle is described decides which kind of object is made, so it has to be
      // known before the object exists.
      object = &World::MakeLoose(text.rect.has_value());
    }
    if (parent) World::AttachLoose(*object, *parent);
    change(json, text, *object);
    return *object;
  }

  void Fill(const base::Json& json) {
    eachIn(json, "components", [&](const base::Json& item) {
      const auto made = components.find(&item);
      // The first pass found no class for this item and has reported it.
      if (made == components.end()) return;
      // Paths in the fields start at the component's own object, so this must be set anew for each
      // component.
      place.Object = &made->second->Object();
      made->second->Class().Read(reader, item, *made->second);
    });
    eachIn(json, "children", [&](const base::Json& child) { Fill(child); });
    // Changed objects have component entries of their own, noted by the first pass, whose fields
    // are still to be read.
    eachChange(json, [&](const base::Json& object, const std::string&) { Fill(object); });
  }

 private:
  void eachIn(const base::Json& json, std::string_view list, const ReadItem& read) {
    ReadMember(reader, json, list,
               [&](const base::Json& items) { ReadItems(reader, items, read); });
  }
  // The member's name is the path of the object to change. Going through ReadMember puts that path
  // into the place that faults name.
  template <class Read>
  void eachChange(const base::Json& json, const Read& read) {
    ReadMember(reader, json, "changes", [&](const base::Json& objects) {
      for (const auto& member : objects.Members())
        ReadMember(reader, objects, member.Name,
                   [&](const base::Json& object) { read(object, member.Name); });
    });
  }

  // Serves new objects, copies and the objects named in "changes" alike, and so sets only what the
  // text names.
  void change(const base::Json& json, const ObjectText& text, SceneObject& object) {
    place.Object = &object;
    if (text.name) object.Name = *text.name;
    if (text.active) object.SetActive(*text.active);
    if (text.position) object.SetPosition(*text.position);
    if (text.angles) object.SetAngles(*text.angles);
    if (text.scale) object.SetScale(*text.scale);
    if (text.layer) object.Layer = text.layer->Index;
    if (text.rect) placeRectangle(*text.rect, object);
    std::map<const ClassInfo*, size_t> seen;
    eachIn(json, "components", [&](const base::Json& item) {
      const base::Json* name = item.Find("class");
      const ClassInfo* type = name ? FindClass(name->Text()) : nullptr;
      // Ends only this item; the entries after it are still read, so one run shows all their
      // faults.
      if (!type)
        throw base::Error(name ? "there is no class \"" + name->Text() + "\""
                               : "a \"class\" is missing");
      // The n-th of a class means the n-th that is there.
      Component* component = nthOf(object, *type, seen[type]++);
      components[&item] = component ? component : &object.Add(*type);
    });
    // Children listed here are added to those a copy brought along. Changing one of those takes
    // "changes".
    eachIn(json, "children", [&](const base::Json& child) { Make(child, &object); });
    eachChange(json, [&](const base::Json& item, const std::string& path) {
      SceneObject* below = object.FindByPath(path);
      if (!below) throw base::Error("there is no such object");
      ObjectText what;
      reader.Read(item, what);
      change(item, what, *below);
    });
  }

  void placeRectangle(const RectText& rect, SceneObject& object) {
    auto* rectangle = dynamic_cast<UiObject*>(&object);
    // An object made without a rectangle can't get one afterwards; the fault is noted and its
    // other properties are still read.
    if (!rectangle) return reader.Fault(object.Name + " has no rectangle that could be changed");
    rectangle->SetAnchors(rect.low.value_or(rectangle->AnchorLow()),
                          rect.high.value_or(rectangle->AnchorHigh()));
    rectangle->SetPivot(rect.pivot.value_or(rectangle->Pivot()));
    rectangle->SetSizeDelta(rect.size.value_or(rectangle->SizeDelta()));
    rectangle->SetAnchoredPosition(rect.at.value_or(rectangle->AnchoredPosition()));
  }

  // Counts only components of exactly this class, not of derived ones. n goes down only on a
  // match: with n = 1 the first match leaves 0 and the second is returned.
  static Component* nthOf(const SceneObject& object, const ClassInfo& type, size_t n) {
    for (Component* component : object.Components())
      if (&component->Class() == &type && n-- == 0) return component;
    return nullptr;
  }

  base::JsonReader& reader;
  ReadingFor place;
  // Keyed by the address of the item in the document, not by its content, since two entries may
  // read the same.
  std::map<const base::Json*, Component*> components;
};

}  // namespace

// A document with just a name has none of these and doesn't count.
bool IsTemplate(const base::Json& json) {
  return json.Find("components") || json.Find("children") || json.Find("uses");
}

std::shared_ptr<SceneObject> ReadTemplate(base::JsonReader& reader, const base::Json& json) {
  std::shared_ptr<SceneObject> top;
  ReadBy whole{[&](const base::Json& object) {
    TemplateReader read(reader);
    // The tree is owned from here on, so it is also cleaned up if Fill throws. Objects end by
    // DestroyNow, not by delete.
    top.reset(&read.Make(object, nullptr), [](SceneObject* old) { old->DestroyNow(); });
    read.Fill(object);
  }};
  // Goes through the reader instead of calling the function directly, so that an error thrown at
  // the top becomes a fault as well.
  reader.Read(json, whole);
  return top;
}

}  // namespace engine
