// The game. `--gallery` shows what its screens are made of instead; `--link ADDRESS` opens it as a
// link would, with what the address carries.
#include "client/core/main/main.h"
#include "apps/game/gallery_page.h"
#include "base/error.h"
#include "client/core/outside/attribution_links.h"
#include "engine/data/theme.h"
#include "engine/device/program.h"
#include "engine/scene/scenes.h"

namespace {

void Start(const std::vector<std::string>& arguments) {
  if (arguments == std::vector<std::string>{"--gallery"}) return game::ShowGallery();
  if (arguments.size() == 2 && arguments[0] == "--link")
    client::AttributionLinks::LaunchAddress = arguments[1];
  else if (!arguments.empty())
    throw base::Error("there is no option " + arguments[0]);
  engine::Theme::Load("ui/theme");
  engine::Scenes::Load("Main");
  if (!engine::Scenes::IsLoaded("Main")) throw base::Error("the game has no first scene");
  client::Main::OnAfterSceneLoad();
}

}  // namespace

int main(int count, char** arguments) {
  return engine::RunProgram({.Title = "Glimmora", .Version = "0.1"}, {arguments, arguments + count},
                            Start);
}
