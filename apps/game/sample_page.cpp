/*
 * Gives a scrolling list its numbered rows, turns a figure that is shown as a picture, and answers
 * two buttons. OnCreated joins the parts first: camera and picture share one texture, and the list
 * asks the page for its cells. Update then turns the figure by the time that has passed.
 */
#include "apps/game/sample_page.h"

#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/time/clock.h"
#include "engine/tween/motions.h"

namespace game {

using namespace engine;

REGISTER_TYPE(SampleRow)
REGISTER_TYPE(SamplePage)

void SamplePage::Describe(Type<SamplePage>& type) {
  type.Operation("Cheer", &SamplePage::Cheer);
  type.Operation("ToggleMusic", &SamplePage::ToggleMusic);
}

void SampleRow::Show(int number) {
  text->SetText("Row " + FormatNumber(number));
  background->SetColor(number % 2 == 0 ? Color{1, 1, 1, 0.35f} : Clear);
}

void SamplePage::OnCreated() {
  const Asset<Texture> picture = MakeTarget(600, 600, 4);
  figureCamera->Settings.Target = picture;
  figurePicture->SetTexture(picture);
  rows->SetSource(this);
  rows->Reload();
}

void SamplePage::Update() { figure->Turn({0, turnSpeed * Time::Delta(), 0}); }

ListCell& SamplePage::GetCellView(RecyclingList& list, int dataIndex, int) {
  SampleRow& cell = list.TakeCell(*row);
  cell.Object().Name = "Row " + std::to_string(dataIndex + 1);
  cell.Show(dataIndex + 1);
  return cell;
}

void SamplePage::Cheer() {
  confetti->Play();
  // Ends what an earlier tap left running, so that quick taps don't add up.
  CompleteTweens(figure);
  PunchScale(*figure, {0.15f, -0.2f, 0.15f}, 0.6f);
  MoveBy(*figure, {0, 0.35f}, 0.25f).SetLoops(2, Loop::Yoyo);
}

void SamplePage::ToggleMusic() { music->IsPlaying() ? music->Stop() : music->Play(); }

}  // namespace game
