// A sample of how a screen is written: what it looks like stands in
// assets/gallery/pages/sample.json, what it does stands here.
#pragma once

#include "engine/draw/camera.h"
#include "engine/draw/image.h"
#include "engine/effects/particle_system.h"
#include "engine/sound/source.h"
#include "engine/text/label.h"
#include "engine/ui/recycling_list.h"

namespace game {

class SampleRow : public engine::ListCell {
 public:
  void Show(int number);

 private:
  engine::Ref<engine::Label> text;
  engine::Ref<engine::Image> background;

  friend FIELDS_OF(SampleRow, ListCell, text, background)
};

class SamplePage : public engine::Component, public engine::IRecyclingListSource {
 public:
  // What its buttons call.
  void Cheer();
  void ToggleMusic();
  static void Describe(engine::Type<SamplePage>& type);

  void OnCreated() override;
  void Update() override;

  int GetNumberOfCells(engine::RecyclingList&) override { return 1000; }
  float GetCellViewSize(engine::RecyclingList&, int) override { return 104; }
  engine::ListCell& GetCellView(engine::RecyclingList& list, int dataIndex, int) override;

 private:
  // Set by the template: things of its own tree, other templates, and plain values.
  engine::Ref<engine::RecyclingList> rows;
  engine::Ref<engine::SceneObject> figure;
  engine::Ref<engine::Camera> figureCamera;
  engine::Ref<engine::RawImage> figurePicture;
  engine::Ref<engine::ParticleSystem> confetti;
  engine::Ref<engine::SoundSource> music;
  engine::Asset<SampleRow> row;
  float turnSpeed = 40;  // degrees in a second

  friend FIELDS_OF(SamplePage, Component, rows, figure, figureCamera, figurePicture, confetti,
                   music, row, turnSpeed)
};

}  // namespace game
