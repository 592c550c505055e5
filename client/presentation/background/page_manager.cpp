/*
 * Starts with all pages inactive, then shows one by its object's name. The old page fades out
 * completely before the next is activated and fades in; current stays the old one until then.
 */
#include "client/presentation/background/page_manager.h"

#include "client/core/logging/brackwenlog.h"
#include "engine/scene/scene_object.h"
#include "engine/tween/motions.h"

namespace client {
namespace {

// For one direction: a change between pages takes 0.6 seconds, the first page 0.3.
constexpr float FadeSeconds = 0.3f;

}  // namespace

REGISTER_TYPE(PageManager)

void PageManager::Describe(Type<PageManager>& type) { type.Operation("Show", &PageManager::Show); }

void PageManager::OnCreated() {
  for (const Ref<CanvasGroup>& page : Pages) page->Object().SetActive(false);
}

void PageManager::Show(const std::string& name) {
  for (const Ref<CanvasGroup>& page : Pages)
    if (page->Object().Name == name) return ChangePage(*page);
  Brackwenlog::LogError("There is no page " + name);
}

void PageManager::ChangePage(CanvasGroup& page) {
  if (!current) return FadeInNextPage(page);
  Tween out = FadeTo(*current, 0, FadeSeconds).SetTarget(this);
  // The next page is kept as a reference and checked, since it may be gone when the fade ends.
  out.OnComplete([this, next = Ref<CanvasGroup>(page)] {
    current->Object().SetActive(false);
    if (next) FadeInNextPage(*next);
  });
}

void PageManager::FadeInNextPage(CanvasGroup& page) {
  current = &page;
  page.Object().SetActive(true);
  // Set before the fade, which starts from the alpha that the page has.
  page.SetAlpha(0);
  FadeTo(page, 1, FadeSeconds);
}

}  // namespace client
