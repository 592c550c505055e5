/*
 * Checks that a device's id belongs to its profile folder and outlives the deletion of the
 * preferences, and that the system's opener gets only addresses of known schemes. The first test
 * switches between profile folders and leaves none set at the end. The second puts its own
 * xdg-open at the front of PATH and sets PATH back afterwards.
 */
#include "engine/device/device.h"

#include <gtest/gtest.h>

#include <fstream>
#include <iterator>
#include <thread>

#include "base/test_folder.h"
#include "engine/data/preferences.h"
#include "engine/device/open_address.h"

namespace engine {
namespace {

std::string Read(const std::string& file) {
  std::ifstream in(file);
  return {std::istreambuf_iterator<char>(in), {}};
}

TEST(Device, HasOneIdForEachProfile) {
  const base::TestFolder folder;
  std::string ids[2];
  for (const std::string name : {"/a", "/b", "/a"}) {
    Preferences::SetProfileFolder(folder.Path() + name);
    const std::string id = Device::Id();
    EXPECT_EQ(id.size(), 32);
    EXPECT_EQ(id, Device::Id());
    // The comparison is the index: "/b" goes to ids[1] and "/a" to ids[0], so the third round
    // meets the id of the first.
    std::string& known = ids[name == "/b"];
    EXPECT_TRUE(known.empty() || id == known);
    known = id;
    Preferences::DeleteAll();
  }
  EXPECT_NE(ids[0], ids[1]);
  Preferences::SetProfileFolder("");
  EXPECT_EQ(Device::Id(), "no-device");
}

// A stand-in for the system's program writes down what it is called with.
TEST(OpenAddress, HandsHarmlessOnesToTheSystemAsOneArgument) {
  const base::TestFolder folder;
  const std::string opened = folder / "opened";
  // Written under another name and then renamed, because the wait below looks only for the file's
  // existence and could otherwise read half of it. Each argument gets its own brackets, so an
  // address split in two would show as "[...][...]".
  std::ofstream(folder / "xdg-open") << "#!/bin/sh\nprintf '[%s]' \"$@\" > " + opened + ".new\n"
                                     << "mv " + opened + ".new " + opened + "\n";
  std::filesystem::permissions(folder / "xdg-open", std::filesystem::perms::owner_all);
  const std::string path = getenv("PATH");
  setenv("PATH", (folder.Path() + ":" + path).c_str(), 1);

  for (const std::string bad : {"file:///etc/passwd", "javascript:alert(1)", "", "www.example.com",
                                "--help", "https://example.com/ --help", "https://example.com/\n"})
    EXPECT_FALSE(OpenAddress(bad)) << bad;
  const std::string address = "HTTPS://example.com/?a=$(id)&b='`id`;id|id";
  EXPECT_TRUE(OpenAddress(address));
  for (int i = 0; i < 500 && !std::filesystem::exists(opened); ++i)
    std::this_thread::sleep_for(std::chrono::milliseconds(10));
  EXPECT_EQ(Read(opened), "[" + address + "]");
  setenv("PATH", path.c_str(), 1);
}

}  // namespace
}  // namespace engine
