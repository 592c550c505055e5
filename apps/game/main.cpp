// The game. So far there is its gallery, a page that shows what screens are made of.
#include "apps/game/gallery_page.h"
#include "base/error.h"
#include "engine/device/program.h"

int main(int count, char** arguments) {
  return engine::RunProgram({.Title = "Glimmora", .Version = "0.1"}, {arguments, arguments + count},
                            [](const std::vector<std::string>& own) {
                              if (own != std::vector<std::string>{"--gallery"})
                                throw base::Error("there is no game yet to start: say --gallery");
                              game::ShowGallery();
                            });
}
