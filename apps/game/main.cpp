// The game.
//
//   --link ADDRESS                opens it as a link would, with what the address carries
//   --gallery [PAGE]              shows what its screens are made of instead
//   --gallery --pictures FOLDER [PAGE...]
//                                 draws these pages, or all, into files, in three shapes of screens
#include <sys/wait.h>
#include <unistd.h>

#include "apps/game/gallery.h"
#include "apps/game/start_game.h"
#include "base/error.h"
#include "client/core/outside/attribution_links.h"
#include "engine/device/program.h"

namespace {

// From tablets to the longest phones.
constexpr engine::PictureShape Upright{
    .Narrowest = 9 / 22.0f, .Widest = 3 / 4.0f, .Beside = {0.055f, 0.03f, 0.15f, 1}};
const engine::ProgramOptions Options{
    .Title = "Glimmora",
    .Version = "0.2",
    .Shape = Upright,
    .WithoutDisplay = "\"./run --match\" tells a match in the terminal."};

void Start(const std::vector<std::string>& arguments) {
  if (!arguments.empty() && arguments[0] == "--gallery" && arguments.size() <= 2)
    return game::ShowGallery(arguments.size() == 2 ? arguments[1] : "");
  if (arguments.size() == 2 && arguments[0] == "--link")
    client::AttributionLinks::LaunchAddress = arguments[1];
  else if (!arguments.empty())
    throw base::Error("there is no option " + arguments[0]);
  game::StartGame();
}

struct Shape {
  const char* Name;
  engine::Vector2 Size;
  engine::Insets Covered;
};
constexpr Shape Shapes[] = {
    {"1080x1920", {1080, 1920}, {}},
    {"1080x2400", {1080, 2400}, {0, 0, 100, 64}},  // a notch and a gesture bar
    {"1536x2048", {1536, 2048}, {}}};

int TakePictures(const Shape& shape, const std::string& folder, std::vector<std::string> pages) {
  if (pages.empty())
    engine::RunHidden(Options, {16, 16}, [&] {
      pages = game::GalleryPages();
      return engine::Task<>();
    });
  // Each in a run of its own: clock and chance begin anew, so a picture changes only with its page.
  int result = 0;
  for (const std::string& page : pages)
    result |= engine::RunHidden(Options, shape.Size, [&] {
      return game::TakePagePictures(page, folder + "/" + shape.Name, shape.Covered);
    });
  return result;
}

// All shapes at the same time, each in a process of its own.
int TakePictures(const std::string& folder, const std::vector<std::string>& pages) {
  int result = 0;
  for (const Shape& shape : Shapes) {
    const pid_t process = fork();
    if (process == 0) return TakePictures(shape, folder, pages);
    result |= process < 0;
  }
  for (int ended = 0; wait(&ended) > 0;) result |= ended != 0;
  return result;
}

}  // namespace

int main(int count, char** arguments) {
  const std::vector<std::string> all{arguments, arguments + count};
  if (all.size() >= 4 && all[1] == "--gallery" && all[2] == "--pictures")
    return TakePictures(all[3], {all.begin() + 4, all.end()});
  return engine::RunProgram(Options, all, Start);
}
