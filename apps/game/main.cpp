// The game. So far there is its gallery, a page that shows what screens are made of.
#include <unistd.h>

#include "apps/game/gallery_page.h"
#include "base/error.h"
#include "engine/device/program.h"

int main(int count, char** arguments) {
  // Until there are menus, the game is the match in the terminal.
  if (count == 1) execl("build/release/bin/match", "match", nullptr);
  return engine::RunProgram({.Title = "Glimmora", .Version = "0.1"}, {arguments, arguments + count},
                            [](const std::vector<std::string>& own) {
                              if (own != std::vector<std::string>{"--gallery"})
                                throw base::Error("there is no game yet to start: say --gallery");
                              game::ShowGallery();
                            });
}
