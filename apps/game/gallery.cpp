/*
 * Lists the page files, shows one of them at a time below the bar, and takes pictures of them.
 * Every change of page goes through showBeside(), which ends the old page, builds the next, gives
 * it the UI camera and then sets the bar and its title. ShowGallery() loads the theme and the
 * scene before it picks a page. TakePagePictures() builds on that, and lets the page settle before
 * it draws and checks it.
 */
#include "apps/game/gallery.h"

#include <algorithm>
#include <filesystem>

#include "apps/game/page_check.h"
#include "apps/game/page_moments.h"
#include "base/error.h"
#include "base/log.h"
#include "client/core/services/service_locator.h"
#include "client/presentation/camera/device_utils.h"
#include "client/presentation/i_camera_rig.h"
#include "client/presentation/screens/managed_screen.h"
#include "client/presentation/theme/load_theme.h"
#include "engine/device/picture.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/scene/instantiate.h"
#include "engine/scene/scenes.h"
#include "engine/scene/type.h"
#include "engine/ui/canvas.h"

namespace game {

using namespace engine;

namespace {

constexpr const char* Folder = "gallery/pages";

}  // namespace

REGISTER_TYPE(Gallery)
REGISTER_TYPE(GalleryBarPlace)

void Gallery::Describe(Type<Gallery>& type) {
  type.Operation("ShowPrevious", &Gallery::ShowPrevious);
  type.Operation("ShowNext", &Gallery::ShowNext);
}

std::vector<std::string> GalleryPages() {
  std::vector<std::string> pages;
  for (const auto& file : std::filesystem::directory_iterator(Resources::Folder() + "/" + Folder))
    if (file.path().extension() == ".json") pages.push_back(file.path().stem());
  // A directory is listed in no set order. Sorting makes previous, next and first mean the same
  // everywhere.
  std::sort(pages.begin(), pages.end());
  return pages;
}

void Gallery::Show(const std::string& name) {
  const auto found = std::find(pages.begin(), pages.end(), name);
  // Thrown before anything changes, so the current page stays after an unknown name.
  if (found == pages.end()) throw base::Error("the gallery has no page " + name);
  shown = static_cast<size_t>(found - pages.begin());
  showBeside(0);
}

void Gallery::showBeside(int step) {
  // Adding the size keeps a step back from falling below zero: with 12 pages, (0 + 12 - 1) % 12 =
  // 11. The cast of -1 wraps, and the unsigned sum wraps back. There must be at least one page.
  shown = (shown + pages.size() + static_cast<size_t>(step)) % pages.size();
  if (page) page->DestroyNow();  // before the next one asks for the same services
  page = &Instantiate(Resources::Load<SceneObject>(std::string(Folder) + "/" + pages[shown]));
  Camera& camera = *client::ServiceLocator::CameraRig().UI();
  page->SetWorldPosition(camera.Object().WorldPosition());
  // Nested canvases and those that already have a camera are left as they are.
  for (Canvas* canvas : page->FindAllInChildren<Canvas>())
    if (&canvas->Topmost() == canvas && !canvas->Camera()) canvas->SetCamera(&camera);
  UpdateCanvases();  // what moves at the start finds its goal at its place
  for (auto* screen : page->FindAllInChildren<client::ManagedScreen>()) screen->Show();
  const auto* place = page->Find<GalleryBarPlace>();
  const float notch = client::DeviceUtils::NotchHeight(*bar->FindInParents<Canvas>());
  bar->SetAnchoredPosition({0, -notch - (place ? place->Down : 0)});
  // The file's name becomes the title: steps_moves is shown as "Steps moves".
  std::string name = pages[shown];
  std::replace(name.begin(), name.end(), '_', ' ');
  name[0] = static_cast<char>(std::toupper(name[0]));
  title->SetText(name);
}

void ShowGallery(const std::string& page) {
  client::LoadTheme();
  Scenes::Load("gallery");
  auto& gallery = *FindInScenes<Gallery>();
  page.empty() ? gallery.ShowFirst() : gallery.Show(page);
}

Task<> TakePagePictures(std::string page, std::string folder, Insets covered) {
  // Set before the page is built, so it is laid out around the covered parts from the start.
  Screen::Set(Screen::Size(), Inset({{}, Screen::Size()}, covered));
  std::filesystem::create_directories(folder);
  const std::string file = folder + "/" + page;
  ShowGallery(page);
  Gallery& gallery = *FindInScenes<Gallery>();
  if (gallery.Page().Find<GalleryBarPlace>()) gallery.HideBar();  // the page is a whole screen
  co_await Delay(1, Clock::Real);                                 // until everything has come
  Window::SetWatched(true);
  co_await EndOfFrame();
  SavePicture(Window::Picture(), file + ".png");
  for (const std::string& fault : co_await CheckPage(gallery.Page()))
    base::Log::Write(base::LogKind::Warning, file + ": " + fault);
  Window::SetWatched(false);

  if (!gallery.Page().Find<PageMoments>()) co_return;
  // The page has been moving for a second by now. Showing it again starts its motion afresh, and
  // replaces the object, so PageMoments has to be looked up anew.
  gallery.Show(page);
  const Task<> saved = gallery.Page().Find<PageMoments>()->Save(file + "_moments.png");
  co_await saved;
}

}  // namespace game
