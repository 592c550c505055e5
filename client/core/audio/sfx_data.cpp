/*
 * Fills a set of sounds by walking its described fields and adding each name to the path.
 * Overloads of Fill tell single clips, numbered lists and groups apart, and groups recurse.
 */
#include "client/core/audio/sfx_data.h"

#include "base/log.h"
#include "engine/data/resources.h"

namespace client {
namespace {

SfxClip Load(const std::string& path) { return engine::Resources::Load<engine::SoundClip>(path); }

void Fill(SfxClip& clip, const std::string& path) {
  clip = Load(path);
  if (!clip) base::Log::Write(base::LogKind::Error, "There is no sound " + path);
}

// Counting starts at 1 and ends at the first gap: of 1, 2 and 4, only 1 and 2 are loaded.
void Fill(std::vector<SfxClip>& clips, const std::string& path) {
  while (SfxClip clip = Load(path + "/" + std::to_string(clips.size() + 1))) clips.push_back(clip);
  if (clips.empty()) base::Log::Write(base::LogKind::Error, "There are no sounds in " + path);
}

template <base::Described Group>
void Fill(Group& group, const std::string& path) {
  base::ForEachField(group, [&](std::string_view name, auto& field) {
    Fill(field, path + "/" + std::string(name));
  });
}

}  // namespace

std::shared_ptr<SfxData> LoadResource(base::Of<SfxData>, const std::string& path) {
  auto data = std::make_shared<SfxData>();
  // Cuts off the folder and its slash: "assets/sounds" becomes "sounds".
  Fill(*data, path.substr(engine::Resources::Folder().size() + 1));
  return data;
}

}  // namespace client
