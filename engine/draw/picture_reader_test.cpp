/*
 * Checks that pictures read later have their size at once and the right pixels on demand, also
 * after they were dropped, read ahead, cut short or deleted. Each test saves small PNG files into
 * its own folder and compares what arrives with LoadResource or an earlier copy.
 */
#include "engine/draw/picture_reader.h"

#include <gtest/gtest.h>

#include <filesystem>

#include "base/log.h"
#include "base/test_folder.h"
#include "engine/device/picture.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

class PictureReader : public testing::Test {
 protected:
  // A PNG file whose pixels all differ, and differ from those of others.
  std::string Save(int number) {
    Texture picture;
    picture.Width = 50 + number;
    picture.Height = 40;
    // The index needs two bytes: pixel 300 of picture 3 becomes 44, 1, 3, 255.
    for (int i = 0; i < picture.Width * picture.Height; ++i)
      for (const int part : {i, i >> 8, number, 255})
        picture.Pixels.push_back(static_cast<uint8_t>(part));
    const std::string path = folder / std::to_string(number);
    SavePicture(picture, path + ".png");
    return path;
  }

  base::TestFolder folder;
  Engine engine;
};

TEST_F(PictureReader, KnowsTheSizeAtOnceAndThePixelsWhenTheyAreWanted) {
  std::vector<std::shared_ptr<Texture>> pictures;
  for (int i = 0; i < 60; ++i) pictures.push_back(ReadLater(Save(i)));
  for (int i = 59; i >= 0; --i) {  // the last ones are still to come
    const auto& picture = pictures[static_cast<size_t>(i)];
    EXPECT_EQ(picture->Width, 50 + i);
    // Holds even if the thread has read it already: the pixels stay with the Reading until
    // TakePixels moves them over.
    EXPECT_TRUE(picture->Pixels.empty());
    if (i % 3 > 0) TakePixels(*picture);  // some are never wanted
  }
  // None of these is divisible by 3, so all were taken above.
  for (int i : {1, 2, 58, 59}) {
    const auto whole = LoadResource(base::Of<Texture>(), folder / std::to_string(i));
    EXPECT_EQ(pictures[static_cast<size_t>(i)]->Pixels, whole->Pixels) << i;
  }
  EXPECT_FALSE(ReadLater(folder / "nothing"));
}

TEST_F(PictureReader, GivesAgainWhatWasDropped) {
  const auto picture = ReadLater(Save(3));
  TakePixels(*picture);
  const std::vector<uint8_t> pixels = picture->Pixels;
  // Twice, as each drop must leave a new Reading behind that can run again.
  for (int i = 0; i < 2; ++i) {
    DropPixels(*picture);
    EXPECT_TRUE(picture->Pixels.empty());
    TakePixels(*picture);
    EXPECT_EQ(picture->Pixels, pixels);
  }
  // The copy has another address, under which no Reading is known, so its pixels must stay.
  Texture made = *picture;  // no file has it
  DropPixels(made);
  EXPECT_EQ(made.Pixels, pixels);
}

TEST_F(PictureReader, ReadsAhead) {
  const std::string path = Save(2);
  const auto picture = ReadLater(path);
  const std::vector<uint8_t> pixels = LoadResource(base::Of<Texture>(), path)->Pixels;
  ReadAhead(*picture);
  // From here on only what ReadAhead has kept can supply the pixels.
  std::filesystem::remove(path + ".png");
  TakePixels(*picture);
  EXPECT_EQ(picture->Pixels, pixels);
}

TEST_F(PictureReader, ABrokenOrMissingPictureIsToldAndNotSeen) {
  std::vector<std::string> faults;
  base::Log::SetListener(
      [&](base::LogKind, std::string_view text, std::string_view) { faults.emplace_back(text); });
  const auto take = [](const std::shared_ptr<Texture>& picture) {
    TakePixels(*picture);
    // Finds pixels and returns at once, so the fault isn't told again.
    TakePixels(*picture);
    EXPECT_EQ(picture->Pixels, std::vector<uint8_t>(51 * 40 * 4));
  };
  const std::string path = Save(1);
  const auto dropped = ReadLater(path);
  TakePixels(*dropped);
  DropPixels(*dropped);
  // The size stands in the first 24 bytes, so it is still found, while the rest can't be decoded.
  std::filesystem::resize_file(path + ".png", 60);
  take(ReadLater(path));
  std::filesystem::remove(path + ".png");
  take(dropped);
  base::Log::SetListener({});
  // One for the file cut short, one for the file that was gone.
  ASSERT_EQ(faults.size(), 2u);
  for (const std::string& fault : faults)
    EXPECT_TRUE(fault.find(path) != std::string::npos) << fault;
}

}  // namespace
}  // namespace engine
