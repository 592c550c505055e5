// The game. `--gallery` shows what its screens are made of instead.
#include "client/core/main/main.h"
#include "apps/game/gallery_page.h"
#include "base/error.h"
#include "engine/data/theme.h"
#include "engine/device/program.h"
#include "engine/scene/scenes.h"

namespace {

void Start(const std::vector<std::string>& arguments) {
  if (arguments == std::vector<std::string>{"--gallery"}) return game::ShowGallery();
  if (!arguments.empty()) throw base::Error("there is no option " + arguments[0]);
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
