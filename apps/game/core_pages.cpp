/*
 * Fills three gallery pages. The sounds page gathers tracks and effects into one flat list when it
 * is created, then serves as the source of a recycling list whose rows play their clip on a tap.
 * The behaviours page starts an endless swing and draws a laser between two objects each frame.
 * The log page clears the shared screen log and writes sample lines to it.
 */
#include "apps/game/core_pages.h"

#include "client/core/dev/i_screen_logger_service.h"
#include "client/core/services/service_locator.h"
#include "client/core/util/transform_extensions.h"
#include "engine/data/resources.h"
#include "engine/scene/type.h"

namespace game {

using namespace engine;

REGISTER_TYPE(ClipRow)
REGISTER_TYPE(SoundsPage)
REGISTER_TYPE(BehavioursPage)
REGISTER_TYPE(LogPage)

namespace {

constexpr const char* Tracks[] = {"Menu", "LookingForMatch", "Game", "GameOver"};

// Calls take(name, clip) for every clip below.
template <class Sounds, class Take>
void ForEachClip(const std::string& name, const Sounds& sounds, const Take& take) {
  // A clip is the end of the recursion, a vector numbers its clips from 1, and any other type is
  // walked field by field. A clip in a vector "Pop" within "Match" would be named "Match / Pop 1".
  if constexpr (std::is_same_v<Sounds, client::SfxClip>) {
    take(name, sounds);
  } else if constexpr (std::is_same_v<Sounds, std::vector<client::SfxClip>>) {
    for (size_t i = 0; i < sounds.size(); ++i) take(name + " " + std::to_string(i + 1), sounds[i]);
  } else {
    base::ForEachField(sounds, [&](std::string_view field, const auto& part) {
      ForEachClip(name.empty() ? std::string(field) : name + " / " + std::string(field), part,
                  take);
    });
  }
}

}  // namespace

void ClipRow::Show(const std::string& name, std::function<void()> onTap) {
  text->SetText(name);
  tapped = std::move(onTap);
}

// ---- sounds

void SoundsPage::OnCreated() {
  // Tracks go in first, so they head the list.
  for (const char* track : Tracks)
    clips.push_back({std::string("Music / ") + track,
                     Resources::Load<SoundClip>(std::string("sounds/Music/") + track)});
  const auto sounds = Resources::Load<client::SfxData>("sounds");
  ForEachClip("", *sounds, [this](const std::string& name, const client::SfxClip& clip) {
    clips.push_back({name, clip});
  });
  // The clips are complete before the list gets its source, as the number of rows comes from them.
  rows->SetSource(this);
  rows->Reload();
}

ListCell& SoundsPage::GetCellView(RecyclingList& list, int dataIndex, int) {
  // A cell may have shown another clip before, so its name, text and tap action are all set anew.
  ClipRow& cell = list.TakeCell(*row);
  const Clip& clip = clips[static_cast<size_t>(dataIndex)];
  cell.Object().Name = clip.Name;
  // The sound is captured by itself, so the action needs neither the cell nor the index later.
  cell.Show(clip.Name, [this, sound = clip.Sound] {
    // All rows share one source: a tap cuts off what another row started.
    source->Stop();
    source->Clip = sound;
    source->Play();
  });
  return cell;
}

// ---- behaviours

void BehavioursPage::OnStarted() {
  client::TransformExtensions::DOPosition(*acrobat, 1, 1.6f)
      .SetEase(Ease::InOutSine)
      .SetLoops(-1, Loop::Yoyo);
}

// Runs after the updates, so that the beam's ends follow where the objects have moved in this
// frame.
void BehavioursPage::AfterUpdate() { laser->Set(muzzle->WorldPosition(), target->WorldPosition()); }

// ---- the log

void LogPage::Describe(Type<LogPage>& type) { type.Operation("WriteLine", &LogPage::WriteLine); }

void LogPage::OnCreated() {
  // Clearing comes first, so that the page starts with its own twelve lines, three of each kind.
  client::ServiceLocator::ScreenLoggerService().ClearLogs();
  for (int i = 0; i < 12; ++i) WriteLine();
}

void LogPage::WriteLine() {
  using client::Brackwenlog;
  switch (++lines % 4) {
    case 0:
      return Brackwenlog::LogError("The relay doesn't answer", {"Network"});
    case 1:
      return Brackwenlog::LogDebug("Shot " + std::to_string(lines) + " landed", {"Match"});
    case 2:
      return Brackwenlog::LogWarning("A frame took 40 ms", {"Engine"});
    default:
      return Brackwenlog::LogDebug(
          "A line that is too long for one row, so that one sees how the rows make room for what "
          "they hold, and that a tap shows it in full",
          {"Gallery"});
  }
}

}  // namespace game
