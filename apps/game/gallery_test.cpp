/*
 * Tests the gallery from outside, by running whole programs without a display and looking at what
 * they leave behind: pictures, a sound file and lines in the log. Scripts play the part of a
 * person, while the page check and the moments run as tasks inside a hidden program. Results that
 * should repeat are compared byte for byte between runs. Log listeners write into lists of the
 * test itself, so each is removed before its test ends.
 */
#include <gtest/gtest.h>
#include <sndfile.h>

#include <cmath>
#include <fstream>
#include <map>
#include <set>

#include "apps/game/gallery.h"
#include "apps/game/page_check.h"
#include "base/log.h"
#include "base/test_folder.h"
#include "engine/data/resources.h"
#include "engine/data/template.h"
#include "engine/device/program.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/draw/texture.h"
#include "engine/scene/instantiate.h"
#include "engine/ui/canvas.h"

namespace game {
namespace {

using engine::Texture;

// Played like by a person, twice: without a fault, with the same pictures, and to be heard.
TEST(Gallery, CanBePlayedWithoutADisplay) {
  const base::TestFolder folder;
  // The first picture is taken before any input, the second after a drag and a cheer, so the two
  // have to differ. The second that is recorded after the tap on Music is what the sound checks
  // below measure.
  std::ofstream(folder / "script.txt") << "until Row 1\n"
                                       << "picture " + (folder / "start.png") + "\n"
                                       << "press 0.5 0.3\nmove 0.5 0.6\nrelease\nwait 0.3\n"
                                       << "tap Cheer\nwait 0.2\n"
                                       << "picture " + (folder / "cheer.png") + "\n"
                                       << "tap Music\nrecord " + (folder / "music.wav") + "\n"
                                       << "wait 1\n";
  std::ofstream(folder / "effects.txt") << "until Figure\ntap Greet\nwait 0.5\n"
                                        << "picture " + (folder / "effects.png") + "\n";
  std::vector<std::string> faults;
  // Here a line of any kind counts as a fault, even a plain message.
  base::Log::SetListener(
      [&](base::LogKind, std::string_view text, std::string_view) { faults.emplace_back(text); });
  std::vector<std::vector<uint8_t>> pictures;
  for (int run = 0; run < 2; ++run) {
    for (const auto& [page, script] :
         {std::pair{"sample", "script.txt"}, {"effects", "effects.txt"}})
      EXPECT_EQ(engine::RunProgram({}, {"game", "--size", "270x480", "--script", folder / script},
                                   [page](const auto&) { ShowGallery(page); }),
                0);
    // The second run writes over the files of the first, so the pixels are taken after each run.
    // Entries 0 to 2 are start, cheer and effects of the first run, 3 to 5 the same of the second.
    for (const char* name : {"start", "cheer", "effects"})
      pictures.push_back(LoadResource(base::Of<Texture>(), folder / name)->Pixels);
  }
  base::Log::SetListener({});
  EXPECT_EQ(faults, std::vector<std::string>());
  EXPECT_NE(pictures[0], pictures[1]);
  for (size_t i = 0; i < 3; ++i) EXPECT_EQ(pictures[i], pictures[i + 3]);

  SF_INFO info{};
  SNDFILE* file = sf_open((folder / "music.wav").c_str(), SFM_READ, &info);
  ASSERT_TRUE(file);
  // sf_readf_float counts in frames, and a frame has one sample for each channel, so two channels
  // need twice as many floats.
  std::vector<float> samples(static_cast<size_t>(info.frames) * 2);
  sf_readf_float(file, samples.data(), info.frames);
  sf_close(file);
  EXPECT_NEAR(static_cast<double>(info.frames) / info.samplerate, 1, 0.1);
  double power = 0;
  for (const float sample : samples) power += static_cast<double>(sample * sample);
  // The mean power in decibels, where 0 is a constant full level. A steady 0.1 has a power of 0.01
  // and gives -20, which is within the limits. Silence gives minus infinity and fails the lower
  // one.
  const double loudness = 10 * std::log10(power / static_cast<double>(samples.size()));
  EXPECT_GT(loudness, -40);
  EXPECT_LT(loudness, -15);
}

// Builds a small page from text, lets a frame end and hands over what CheckPage() finds. The list
// comes by reference, so it has to outlive the task.
engine::Task<> CheckThePageWithFaults(std::vector<std::string>& faults) {
  auto& camera = engine::SceneObject::New("camera").Add<engine::Camera>();
  camera.Settings.IsOrthographic = true;
  base::JsonReader reader;
  // Each child but Good and Hidden has one fault. Small is 100 units high where Good has 160.
  // Covered is centred 100 above the lower edge and 160 high, so it begins at 20, while the safe
  // area begins at 60. Long may not wrap in its 100 units. Beyond is centred on the right edge, so
  // half of its 400 units lie outside.
  const auto json = reader.Parse(R"({
    "rect": {}, "components": [{"class": "Canvas"}],
    "children": [
      {"name": "Good", "rect": {"size": [400, 160]},
       "components": [{"class": "Image", "color": "#FFFFFF"}, {"class": "Button"}, {"class": "Label", "text": "Good", "color": "#000000"}]},
      {"name": "Small", "rect": {"at": [0, 300], "size": [400, 100]},
       "components": [{"class": "Image"}, {"class": "Button"}]},
      {"name": "Covered", "rect": {"low": [0.5, 0], "high": [0.5, 0], "at": [0, 100], "size": [400, 160]},
       "components": [{"class": "Image"}, {"class": "Button"}]},
      {"name": "Pale", "rect": {"at": [0, 600], "size": [400, 160]},
       "components": [{"class": "Label", "text": "Pale", "color": "#333333"}]},
      {"name": "Hidden", "rect": {"at": [0, 600], "size": [400, 160]},
       "components": [{"class": "CanvasGroup", "alpha": 0}, {"class": "Label", "text": "Hidden", "color": "#333333"}]},
      {"name": "Long", "rect": {"at": [0, -300], "size": [100, 160]},
       "components": [{"class": "Label", "text": "Long text", "wraps": false}]},
      {"name": "Beyond", "rect": {"low": [1, 0.5], "high": [1, 0.5], "at": [0, 450], "size": [400, 160]},
       "components": [{"class": "Label", "text": "Beyond the edge"}]}
    ]})",
                                 "test");
  const auto tree = engine::ReadTemplate(reader, *json);
  // Mistakes in the text above end the test here, before a page is built from it.
  reader.ThrowFaults();
  engine::SceneObject& page = engine::Instantiate(*tree);
  page.Find<engine::Canvas>()->SetCamera(&camera);
  engine::Screen::Set({1080, 1920}, {{0, 60}, {1080, 1860}});
  engine::Window::SetWatched(true);
  co_await engine::EndOfFrame();
  const auto check = CheckPage(page);
  faults = co_await check;
}

TEST(PageCheck, FindsWhatPlayersHaveTroubleWith) {
  std::vector<std::string> faults;
  EXPECT_EQ(engine::RunHidden({}, {1080, 1920}, [&] { return CheckThePageWithFaults(faults); }), 0);
  // The faults come in the order of the children. The ratio of Pale fits #333333 on black: its
  // luminance is about 0.033, and (0.033 + 0.05) / 0.05 is about 1.7. Hidden has the same colour
  // and place, but its group's alpha of 0 keeps it off the list.
  EXPECT_EQ(faults, (std::vector<std::string>{
                        "Small can be touched on only 100 units",
                        "Covered reaches out of the safe area",
                        "Pale has only 1.7 to 1: Pale",
                        "Long is larger than its room: Long text",
                        "Beyond is cut off by the screen: Beyond the edge",
                    }));
}

// A page that moves is drawn five times, and the same whatever ran before it.
TEST(Gallery, MomentsStandSideBySide) {
  const base::TestFolder folder;
  std::vector<std::shared_ptr<Texture>> strips;
  for (const char* page : {"steps_moves", "effects", "steps_moves"}) {
    ASSERT_EQ(engine::RunHidden({}, {270, 480},
                                [&] { return TakePagePictures(page, folder.Path(), {}); }),
              0);
    // Loaded right after its run, because the third run writes to the same file as the first.
    strips.push_back(LoadResource(base::Of<Texture>(), folder / page + "_moments"));
    ASSERT_TRUE(strips.back());
  }
  EXPECT_EQ(strips[0]->Pixels, strips[2]->Pixels);

  const auto width = static_cast<size_t>(strips[0]->Width) * 4;
  std::set<std::vector<uint8_t>> moments;
  // Cuts the strip into its pictures, each 135 pixels wide with 8 between them. Picture 2 begins
  // at pixel 2 * 143 = 286 and ends before 421, which is bytes 1144 to 1684 of each row.
  for (size_t moment = 0; moment < 5; ++moment) {
    std::vector<uint8_t> pixels;
    for (auto row = strips[0]->Pixels.begin(); row != strips[0]->Pixels.end();
         row += static_cast<std::ptrdiff_t>(width))
      pixels.insert(pixels.end(), row + static_cast<std::ptrdiff_t>(moment * (135 + 8) * 4),
                    row + static_cast<std::ptrdiff_t>((moment * (135 + 8) + 135) * 4));
    moments.insert(pixels);
  }
  // The set keeps equal pictures only once, so five entries mean that no two moments look alike.
  EXPECT_EQ(moments.size(), 5u);
}

// They show what the app's own templates and controls do. Some are also played with.
TEST(Gallery, PagesHaveNoFault) {
  // The keys are names of page files. A page without an entry just runs for half a second.
  const std::map<std::string, std::string> scripts = {
      {"log", "tap Write\ntap Search\ntype relay\ntap 0.5 0.7\nwait 0.5\n"},
      {"controls", "tap Normal\ntap Switch\ntap Second\nwait 0.5\n"},
      {"screens", "tap Left\ntap Right\ntap Fade\nwait 2\ntap Versus\nwait 6\n"}};
  // GalleryPages() lists the pages below this folder, so it has to be set before the loop.
  engine::Resources::SetFolder(BUILT_ASSETS);
  const base::TestFolder folder;
  std::vector<std::string> faults;
  base::Log::SetListener([&](base::LogKind kind, std::string_view text, std::string_view) {
    // Plain messages may be written here, unlike in the first test. Everything else is a fault.
    if (kind != base::LogKind::Log) faults.emplace_back(text);
  });
  for (const std::string& page : GalleryPages()) {
    SCOPED_TRACE(page);
    const auto script = scripts.find(page);
    // Opening the file empties it of the last page's script, and the stream closes at the end of
    // the statement, before the program reads it.
    std::ofstream(folder / "script.txt") << (script == scripts.end() ? "wait 0.5" : script->second);
    const int result = engine::RunProgram({},
                                          {"game", "--size", "270x480", "--profile",
                                           folder / "profile", "--script", folder / "script.txt"},
                                          [&](const auto&) { ShowGallery(page); });
    EXPECT_EQ(result, 0);
  }
  base::Log::SetListener({});
  EXPECT_EQ(faults, std::vector<std::string>());
}

}  // namespace
}  // namespace game
