// The game.
//
//   --link ADDRESS                opens it as a link would, with what the address carries
//   --gallery [PAGE]              shows what its screens are made of instead
//   --gallery --pictures FOLDER   draws all of that into files, in three shapes of screens
#include "client/core/main/main.h"
#include "apps/game/gallery.h"
#include "base/error.h"
#include "client/core/outside/attribution_links.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/device/program.h"
#include "engine/scene/scenes.h"

namespace {

const engine::ProgramOptions Options{.Title = "Glimmora", .Version = "0.1"};

void Start(const std::vector<std::string>& arguments) {
  if (!arguments.empty() && arguments[0] == "--gallery" && arguments.size() <= 2)
    return game::ShowGallery(arguments.size() == 2 ? arguments[1] : "");
  if (arguments.size() == 2 && arguments[0] == "--link")
    client::AttributionLinks::LaunchAddress = arguments[1];
  else if (!arguments.empty())
    throw base::Error("there is no option " + arguments[0]);
  client::LoadTheme();
  engine::Scenes::Load("Main");
  if (!engine::Scenes::IsLoaded("Main")) throw base::Error("the game has no first scene");
  client::Main::OnAfterSceneLoad();
}

int TakePictures(const std::string& folder) {
  struct Shape {
    const char* Name;
    engine::Vector2 Size;
    engine::Insets Covered;
  };
  const Shape shapes[] = {
      {"1080x1920", {1080, 1920}, {}},
      {"1080x2400", {1080, 2400}, {0, 0, 100, 64}},  // a notch and a gesture bar
      {"1536x2048", {1536, 2048}, {}}};
  int result = 0;
  for (const Shape& shape : shapes)
    result |= engine::RunHidden(Options, shape.Size, [&] {
      return game::TakeGalleryPictures(folder + "/" + shape.Name, shape.Covered);
    });
  return result;
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> all{arguments, arguments + count};
  if (all.size() == 4 && all[1] == "--gallery" && all[2] == "--pictures")
    return TakePictures(all[3]);
  return engine::RunProgram(Options, all, Start);
}
