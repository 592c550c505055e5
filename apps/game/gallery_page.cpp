/*
 * Runs a sample page with a turning figure, a list of numbered rows and a few operations called by
 * name. The figure's camera draws into a texture which the interface shows as a picture. The page
 * is the source of its own list: the list asks GetCellView() for a cell, and GalleryRow fills it.
 */
#include "apps/game/gallery_page.h"

#include "engine/data/theme.h"
#include "engine/scene/scenes.h"
#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"

namespace game {

using namespace engine;

REGISTER_TYPE(GalleryRow)
REGISTER_TYPE(GalleryPage)

void GalleryPage::Describe(Type<GalleryPage>& type) {
  type.Operation("Cheer", &GalleryPage::Cheer);
  type.Operation("ToggleMusic", &GalleryPage::ToggleMusic);
  type.Operation("ShowEffects", &GalleryPage::ShowEffects);
}

void ShowGallery() {
  Theme::Load("ui/theme");
  Scenes::Load("gallery");
}

void GalleryRow::Show(int number) {
  text->SetText("Row " + FormatNumber(number));
  // Odd rows are cleared explicitly, because a cell that is used again still has the colour of its
  // last row.
  background->SetColor(number % 2 == 0 ? Color{1, 1, 1, 0.35f} : Clear);
}

void GalleryPage::OnCreated() {
  const Asset<Texture> picture = MakeTarget(600, 600, 4);
  figureCamera->Settings.Target = picture;
  figurePicture->SetTexture(picture);
  rows->SetSource(this);
  rows->Reload();
}

void GalleryPage::Update() { figure->Turn({0, turnSpeed * Time::Delta(), 0}); }

ListCell& GalleryPage::GetCellView(RecyclingList& list, int dataIndex, int) {
  GalleryRow& cell = list.TakeCell(*row);
  cell.Object().Name = "Row " + std::to_string(dataIndex + 1);
  cell.Show(dataIndex + 1);
  return cell;
}

void GalleryPage::Cheer() {
  confetti->Play();
  // Finishes a cheer that is still running, so the next one starts from the figure's resting place
  // and size. The two Yoyo loops go up by 0.35 and back again, half a second in all.
  CompleteTweens(figure);
  PunchScale(*figure, {0.15f, -0.2f, 0.15f}, 0.6f);
  MoveBy(*figure, {0, 0.35f}, 0.25f).SetLoops(2, Loop::Yoyo);
}

void GalleryPage::ToggleMusic() { music->IsPlaying() ? music->Stop() : music->Play(); }
void GalleryPage::ShowEffects() { Scenes::Load("effects"); }

}  // namespace game
