// Pages of the gallery for what the application core brings: every clip and track to tap on, the log
// on the screen, small behaviours in motion.
#pragma once

#include "client/core/audio/sfx_data.h"
#include "client/core/behaviours/gunner_laser_effect.h"
#include "engine/data/values.h"
#include "engine/effects/spline_follower.h"
#include "engine/sound/source.h"
#include "engine/text/label.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/recycling_list.h"

namespace game {

// One row of the sounds page. It knows nothing of clips: it shows a name and runs whatever action
// it was last given.
class ClipRow : public engine::ListCell, public engine::IPointerClickHandler {
 public:
  // Must come before the first tap, since OnPointerClick calls the action without asking whether
  // there is one. A later call replaces both name and action.
  void Show(const std::string& name, std::function<void()> onTap);
  void OnPointerClick(const engine::PointerEvent&) override { tapped(); }

 private:
  engine::Ref<engine::Label> text;
  std::function<void()> tapped;

  friend FIELDS_OF(ClipRow, ListCell, text)
};

// Is both the page and the source of its list: the list asks it for the number, height and content
// of rows.
class SoundsPage : public engine::Component, public engine::IRecyclingListSource {
 public:
  void OnCreated() override;

  int GetNumberOfCells(engine::RecyclingList&) override { return static_cast<int>(clips.size()); }
  // The same height for every row, whatever its name.
  float GetCellViewSize(engine::RecyclingList&, int) override { return 104; }
  engine::ListCell& GetCellView(engine::RecyclingList& list, int dataIndex, int) override;

 private:
  struct Clip {
    std::string Name;
    client::SfxClip Sound;
  };
  // Filled once in OnCreated and unchanged after that, so the list's dataIndex is an index into
  // it.
  std::vector<Clip> clips;
  engine::Ref<engine::RecyclingList> rows;
  engine::Ref<engine::SoundSource> source;
  engine::Asset<ClipRow> row;

  friend FIELDS_OF(SoundsPage, Component, rows, source, row)
};

// Moves what doesn't move by itself.
class BehavioursPage : public engine::Component {
 public:
  void OnStarted() override;
  void AfterUpdate() override;

 private:
  engine::Ref<engine::SplineFollower> acrobat;
  engine::Ref<client::GunnerLaserEffect> laser;
  engine::Ref<engine::SceneObject> muzzle, target;

  friend FIELDS_OF(BehavioursPage, Component, acrobat, laser, muzzle, target)
};

// Its lines go through the logging service, so that service must be registered before the page is
// created.
class LogPage : public engine::Component {
 public:
  void WriteLine();
  static void Describe(engine::Type<LogPage>& type);
  void OnCreated() override;

 private:
  // Lines written so far; it picks the kind of the next one and numbers the shots.
  int lines = 0;

  friend FIELDS_OF(LogPage, Component)
};

}  // namespace game
