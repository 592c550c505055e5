/*
 * Turns the JSON of data files into vectors, colours, curves, gradients, references and wired
 * calls. Each ReadJson fills the value it is given; the forms made of plain numbers go through
 * ReadNumbers, which checks how many there are. References and calls start from the object in the
 * reader's ReadingFor, so that must be given to it first. Many mistakes throw base::Error; an
 * unknown layer is noted as a fault of the reader.
 */
#include "engine/data/values.h"

#include <span>

#include "engine/scene/operation.h"

namespace engine {
namespace {

// A list of as many numbers; where `one` is allowed, a single number stands for all.
void ReadNumbers(const base::Json& json, std::span<float> numbers, bool one = false) {
  if (one && json.Kind() == base::JsonKind::Number) {
    for (float& number : numbers) number = static_cast<float>(json.Double());
    return;
  }
  const auto& items = json.Items();
  if (items.size() != numbers.size())
    throw base::Error("a list of " + std::to_string(numbers.size()) +
                      " numbers is expected, not of " + std::to_string(items.size()));
  for (size_t i = 0; i < numbers.size(); ++i) numbers[i] = static_cast<float>(items[i].Double());
}

struct WiredCallText {
  std::string object = ".";
  std::string call;
  base::Json with;
};
FIELDS(WiredCallText, object, call, with)

struct ComponentText {
  std::string object = ".";
  std::string component;
};
FIELDS(ComponentText, object, component)

}  // namespace

void ReadJson(base::JsonReader&, const base::Json& json, Vector2& value) {
  float parts[2];
  ReadNumbers(json, parts, true);
  value = {parts[0], parts[1]};
}

void ReadJson(base::JsonReader&, const base::Json& json, Vector3& value) {
  float parts[3] = {};
  // [1, 2] fills two parts and leaves the third at the 0 set above. A single 5 isn't flat, so it
  // fills all three.
  const bool isFlat = json.Kind() == base::JsonKind::List && json.Items().size() == 2;
  ReadNumbers(json, std::span(parts, isFlat ? 2 : 3), true);
  value = {parts[0], parts[1], parts[2]};
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Quaternion& value) {
  Vector3 degrees;
  ReadJson(reader, json, degrees);
  value = Quaternion::FromAngles(degrees);
}

void ReadJson(base::JsonReader&, const base::Json& json, Color& value) {
  const auto color = ParseColor(json.Text());
  if (!color)
    throw base::Error("a colour is expected, such as \"#FFD800\", not \"" + json.Text() + "\"");
  value = *color;
}

void ReadJson(base::JsonReader&, const base::Json& json, Rect& value) {
  float parts[4];
  ReadNumbers(json, parts);
  value = {{parts[0], parts[1]}, {parts[2], parts[3]}};
}

void ReadJson(base::JsonReader&, const base::Json& json, Insets& value) {
  float parts[4];
  ReadNumbers(json, parts, true);
  value = {parts[0], parts[1], parts[2], parts[3]};
}

void ReadJson(base::JsonReader& reader, const base::Json& json, LayerMask& value) {
  value = 0;
  for (const base::Json& name : json.Items()) {
    const int layer = Layers::Find(name.Text());
    if (layer < 0) reader.Fault("there is no layer \"" + name.Text() + "\"");
    value = value | Layers::Mask(layer);
  }
}

void ReadJson(base::JsonReader&, const base::Json& json, Curve& value) {
  std::vector<Vector2> points;
  // Each with the index of its point, as points without slopes have no entry here.
  std::vector<std::pair<size_t, Vector2>> slopes;
  for (const base::Json& item : json.Items()) {
    float parts[4];
    // Three numbers count as a point without slopes, and fail in ReadNumbers, which then wants
    // two.
    const bool hasSlopes = item.Items().size() == 4;
    ReadNumbers(item, std::span(parts, hasSlopes ? 4 : 2));
    // Equal times fail too: after [0.6, 1.1] another point at 0.6 throws.
    if (!points.empty() && parts[0] <= points.back().X)
      throw base::Error("the points of a curve go forwards");
    if (hasSlopes) slopes.emplace_back(points.size(), Vector2{parts[2], parts[3]});
    points.push_back({parts[0], parts[1]});
  }
  value = Curve::Smooth(points);
  // Given slopes replace those of Smooth, so they come after it. The index holds only while Smooth
  // makes one key for each point, in order: [[0, 0], [0.5, 1, 0, 2], [1, 1]] sets In 0 and Out 2
  // on key 1.
  for (const auto& [index, slope] : slopes) {
    value.Keys[index].In = slope.X;
    value.Keys[index].Out = slope.Y;
  }
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Gradient& value) {
  value.Keys.clear();
  for (const base::Json& item : json.Items()) {
    if (item.Items().size() != 2) throw base::Error("a time and a colour are expected");
    GradientKey key;
    key.Time = static_cast<float>(item.Items()[0].Double());
    ReadJson(reader, item.Items()[1], key.Color);
    if (!value.Keys.empty() && key.Time <= value.Keys.back().Time)
      throw base::Error("the colours of a gradient go forwards");
    value.Keys.push_back(key);
  }
}

SceneObject& ReadPath(base::JsonReader& reader, const base::Json& json) {
  const auto* place = reader.Find<ReadingFor>();
  if (!place || !place->Object)
    throw base::Error("there are no objects here that could be referred to");
  if (SceneObject* object = place->Object->FindByPath(json.Text())) return *object;
  throw base::Error("there is no object \"" + json.Text() + "\"");
}

void ReadJson(base::JsonReader& reader, const base::Json& json, Ref<Component>& value) {
  value = nullptr;
  ComponentText text;
  // Null leaves the reference empty. Without "object" the component is looked for on the object
  // being read, as "." stands for it.
  if (json.IsNull() || !reader.Read(json, text)) return;
  SceneObject& object = ReadPath(reader, text.object);
  // Of several with the same class name the first wins.
  for (Component* component : object.Components())
    if (!value && component->Class().Name == text.component) value = component;
  if (!value) throw base::Error(object.Name + " has no " + text.component);
}

void FailNotThere(const SceneObject& object, const std::type_info& type) {
  throw base::Error(object.Name + " has no " + base::ClassName(type));
}

// Finds for each entry the object and what it can do, then checks "with" against what that takes.
// One bad entry throws, and none of the list is returned.
SteadyList<WiredCall> ReadCalls(base::JsonReader& reader, const base::Json& json,
                                const std::type_info& eventArgument) {
  SteadyList<WiredCall> calls;
  std::vector<WiredCallText> texts;
  if (!reader.Read(json, texts)) return calls;
  for (const WiredCallText& text : texts) {
    SceneObject& object = ReadPath(reader, text.object);
    // The object itself, or the first of its components that can do it.
    WiredCall call{object, FindOperation(object, text.call), nullptr};
    for (Component* component : object.Components())
      if (!call.What) call = {*component, FindOperation(*component, text.call), nullptr};
    if (!call.What) throw base::Error("nothing there can " + text.call);
    const bool takesOne = *call.What->Parameter != typeid(void);
    // Three cases: a call that takes nothing must have no "with"; where "with" is given, it is
    // read now, as the kind that the call takes; without it, a call that takes something is
    // allowed only if its parameter is exactly the event's argument. So a call that takes a float
    // needs "with" on an event without arguments, whose eventArgument is void.
    if (!text.with.IsNull()) {
      if (!takesOne) throw base::Error(text.call + " takes nothing \"with\" it");
      call.Argument = call.What->ReadArgument(reader, text.with);
    } else if (takesOne && *call.What->Parameter != eventArgument) {
      throw base::Error(text.call + " needs something \"with\" it");
    }
    calls.Change().push_back(std::move(call));
  }
  return calls;
}

}  // namespace engine
