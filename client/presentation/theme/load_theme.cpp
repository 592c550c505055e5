/*
 * Reads the theme file, hands the layer names to the engine and paints the boxes as sprites.
 * LoadTheme registers an empty sprite for each part through Add, and DrawBoxes then fills them. A
 * frame hook paints them again when the screen's scale differs from drawnAt, the scale of the last
 * painting.
 */
#include "client/presentation/theme/load_theme.h"

#include <map>

#include "client/presentation/theme/box.h"
#include "engine/data/theme.h"
#include "engine/data/values.h"
#include "engine/device/screen.h"
#include "engine/scene/layers.h"
#include "engine/time/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace client {
namespace {

constexpr const char* File = "ui/theme";

struct LayerNames {
  std::vector<std::string> Drawn{"Default"};
  std::vector<std::string> Sorting{"Default"};
};
FIELDS(LayerNames, Drawn, Sorting)

struct DrawnBox {
  Box From;
  BoxPart Part;
  std::shared_ptr<Sprite> Picture;
};
std::vector<DrawnBox> boxes;
float drawnAt = 0;

float Scale() { return Screen::Size().X / Canvas::ReferenceWidth; }

void DrawBoxes() {
  drawnAt = Scale();
  // Writes into the sprite that was registered, so whoever holds it sees the new picture without
  // another lookup.
  for (DrawnBox& box : boxes) *box.Picture = Draw(box.From, box.Part, drawnAt);
}

void Add(const std::string& name, const Box& box, BoxPart part) {
  boxes.push_back({box, part, std::make_shared<Sprite>()});
  const std::string path = "boxes/" + name;
  KeepSprite(path, boxes.back().Picture);
  Theme::Set(name, path);
}

const FrameHook redraw(Phase::Effects, [] {
  if (boxes.empty() || Scale() == drawnAt) return;
  DrawBoxes();
  // What is on display was shaped from the former sprites.
  for (const SceneObject* object : TopmostObjects())
    for (Graphic* graphic : object->FindAllInChildren<Graphic>(Include::All))
      graphic->MarkChanged();
});
const FrameHook shutdown(Phase::Shutdown, [] { boxes.clear(); });

}  // namespace

void LoadTheme() {
  Theme::Load(File);
  base::JsonReader reader;
  auto json = reader.Load(Resources::Folder() + "/" + File + ".json");
  std::map<std::string, Box> described;
  LayerNames names;
  if (json) {
    if (auto written = json->Take("boxes")) {
      Theme::Apply(reader, *written);
      reader.Read(*written, described, "boxes");
    }
    if (auto written = json->Take("layers")) reader.Read(*written, names, "layers");
  }
  // Comes before the layer names and boxes are replaced: when it throws, the former ones stay.
  reader.ThrowFaults();
  Layers::SetNames(names.Drawn, names.Sorting);

  boxes.clear();
  for (const auto& [name, box] : described) {
    Add(name, box, BoxPart::Whole);
    if (box.LipHeight <= 0) continue;
    Add(name + "Face", box, BoxPart::Face);
    Add(name + "Lip", box, BoxPart::Lip);
  }
  DrawBoxes();
}

}  // namespace client
