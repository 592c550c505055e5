// Shows what the interface is made of, page by page: each file of assets/gallery/pages/ is one.
// Most are a gallery/page, whose Room is what the gallery's bar and the screen leave. Others have a
// canvas of their own, and leave the upper 160 units to the bar. It stands before the UI camera, which
// also sees what is beside its canvas.
#pragma once

#include <string>
#include <vector>

#include "engine/math/rect.h"
#include "engine/text/label.h"
#include "engine/time/task.h"

namespace game {

// By their files' names, in their order.
std::vector<std::string> GalleryPages();

// As the only scene. Without a name it begins with the first page.
void ShowGallery(const std::string& page = "");

// Draws a page into FOLDER/PAGE.png, what moves on it into FOLDER/PAGE_moments.png (page_moments.h),
// and prints what is wrong with it (page_check.h). What of the screen is covered comes as insets in
// pixels.
engine::Task<> TakePagePictures(std::string page, std::string folder, engine::Insets covered);

// On a page that needs the top of the screen for itself: how much lower the bar stands.
class GalleryBarPlace : public engine::Component {
 public:
  float Down = 0;

 private:
  friend FIELDS_OF(GalleryBarPlace, Component, Down)
};

class Gallery : public engine::Component {
 public:
  const engine::SceneObject& Page() const { return *page; }

  void Show(const std::string& name);
  void ShowFirst() { showBeside(0); }
  // These go round.
  void ShowPrevious() { showBeside(-1); }
  void ShowNext() { showBeside(1); }
  void HideBar() { bar->SetActive(false); }

  static void Describe(engine::Type<Gallery>& type);

 private:
  void showBeside(int step);

  engine::Ref<engine::UiObject> bar;
  engine::Ref<engine::Label> title;
  std::vector<std::string> pages = GalleryPages();
  size_t shown = 0;
  engine::Ref<engine::SceneObject> page;

  friend FIELDS_OF(Gallery, Component, bar, title)
};

}  // namespace game
