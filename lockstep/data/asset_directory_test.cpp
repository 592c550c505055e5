/*
 * Loads small JSON files from a test folder and checks what comes out: references by name and id,
 * files filled from others, the digest, and the full text of the faults. Meal, Soup and Menu serve
 * as a base, its subclass, and an asset that refers to both. Each test writes its own files, so
 * none depends on another.
 */
#include "lockstep/data/asset_directory.h"

#include <gtest/gtest.h>

#include "base/test_folder.h"
#include "lockstep/game.h"
#include "lockstep/math/fixed_curve.h"

namespace lockstep {
namespace {

struct Meal : SimAsset {
  FixedPoint Price = 1;
};
FIELDS_OF(Meal, SimAsset, Price)
ASSET_CLASS(Meal)

struct Soup : Meal {
  std::vector<std::string> Vegetables;
};
FIELDS_OF(Soup, Meal, Vegetables)
ASSET_CLASS(Soup)

struct Menu : SimAsset {
  AssetRef<Meal, 73> Starter, Main;
  AssetUid Any;
  std::vector<AssetRef<Soup, 79>> Soups;
  FixedCurve Demand;
  // Compares fields, so it needs them read. What it throws becomes a fault of the file, as with
  // k.json below; a.json names the same meal twice as well, but has faults in its fields and is
  // expected to tell only those.
  void OnRead() {
    if (Main == Starter) throw base::Error("the same twice");
  }
};
FIELDS_OF(Menu, SimAsset, Starter, Main, Any, Soups, Demand)
ASSET_CLASS(Menu)

TEST(AssetDirectory, FilesReferToEachOtherByNameOrId) {
  const base::TestFolder folder;
  // Comes first, as paths are sorted, yet refers to later files and, with "Any", to itself: the
  // objects have to exist before the first fields are read.
  folder.Write("a_menu.json", R"({"class": "Menu", "id": "0000000000000001", "Starter": "leek",
      "Main": "00000000000000AB", "Any": "a_menu", "Soups": ["leek", null],
      "Demand": [[0, 0], [1, 1]]})");
  // The greatest id that a file may have. The menu calls it "leek", without the folder.
  folder.Write(
      "soups/leek.json",
      R"({"class": "Soup", "id": "3FFFFFFFFFFFFFFF", "Price": 2.5, "Vegetables": ["leek"]})");
  folder.Write("stew.json", R"({"class": "Meal", "id": "00000000000000AB"})");
  folder.Write("notes.txt", "no asset");

  const auto directory = AssetDirectory::Load(folder.Path(), ComponentTypes());
  ASSERT_EQ(directory->All().size(), 3u);
  const Menu* menu = directory->Find<Menu>({1});
  ASSERT_TRUE(menu);
  EXPECT_EQ(menu->Name, "a_menu");
  EXPECT_EQ(menu->Any, menu->Id);
  EXPECT_EQ(menu->Main.Id, directory->FindByName("stew")->Id);
  EXPECT_TRUE(menu->Soups[1].IsNone());

  const Meal* starter = directory->Find<Meal>(menu->Starter.Id);
  ASSERT_TRUE(starter) << "a subclass is found through its base";
  EXPECT_EQ(starter->Price, 2.5_fp);
  // Main is the stew, a plain Meal, so asking for a Soup gives none although the id exists.
  EXPECT_FALSE(directory->Find<Soup>(menu->Main.Id));
  EXPECT_FALSE(directory->Find<Meal>({5}));
  EXPECT_FALSE(directory->Find({}));

  // A match with an asset of its own leaves the others' directory as it is.
  AssetDirectory own = *directory;
  auto fresh = std::make_shared<Soup>();
  EXPECT_THROW(own.Add(fresh), base::Error) << "it has no id";
  fresh->Id = {AssetUid::RuntimeBit | 1};
  own.Add(fresh);
  EXPECT_THROW(own.Add(fresh), base::Error);
  EXPECT_EQ(own.Find<Soup>(fresh->Id), fresh.get());
  EXPECT_FALSE(directory->Find(fresh->Id));
}

TEST(AssetDirectory, AFileSaysOnlyInWhatItDiffersFromAnother) {
  const base::TestFolder folder;
  // The names sort against the chain: a_spicy needs leek, which needs soup, so both are filled
  // before their turn. The price goes from 2 to 3 in a_spicy, the vegetables are replaced in leek,
  // and the class comes from soup.
  folder.Write("a_spicy.json", R"({"like": "leek", "id": "0000000000000001", "Price": 3})");
  folder.Write("leek.json",
               R"({"like": "soup", "id": "0000000000000002", "Vegetables": ["leek"]})");
  folder.Write(
      "soup.json",
      R"({"class": "Soup", "id": "0000000000000003", "Price": 2, "Vegetables": ["a", "b"]})");
  const auto directory = AssetDirectory::Load(folder.Path(), ComponentTypes());
  const Soup* spicy = directory->Find<Soup>({1});
  ASSERT_TRUE(spicy);
  EXPECT_EQ(spicy->Price, 3_fp);
  EXPECT_EQ(spicy->Vegetables, std::vector<std::string>{"leek"});
  // leek keeps the 2 of soup, since a_spicy is laid over a copy of it.
  EXPECT_EQ(directory->Find<Soup>({2})->Price, 2_fp);

  for (const char* other : {"nothing", "soup", "leek"}) {
    folder.Write(
        "soup.json",
        std::string(R"({"class": "Soup", "id": "0000000000000003", "like": ")") + other + "\"}");
    EXPECT_THROW(AssetDirectory::Load(folder.Path(), ComponentTypes()), base::Error) << other;
  }
}

TEST(AssetDirectory, TheDigestTellsOtherDataFromTheSame) {
  const std::string leek = R"({"class": "Soup", "id": "0000000000000001", "Price": 2})",
                    stew = R"({"class": "Meal", "id": "0000000000000002"})";
  using Files = std::vector<std::pair<std::string, std::string>>;
  const auto digestOf = [](const Files& files) {
    const base::TestFolder folder;
    for (const auto& [path, text] : files) folder.Write(path, text);
    return AssetDirectory::Load(folder.Path(), ComponentTypes())->Digest();
  };
  const uint64_t digest = digestOf({{"leek.json", leek}, {"stew.json", stew}});
  struct Case {
    const char* What;
    Files Data;
    bool IsSame;
  };
  // In the first case the stew is read before the leek, the reverse of the order above, and the
  // sum stays the same. substr(1) drops the opening brace to put a line break behind a new one;
  // size() - 2 drops "2}", so the price becomes 3.
  const Case cases[] = {
      {"in other folders", {{"z/leek.json", leek}, {"a/stew.json", stew}}, true},
      {"other ends of lines",
       {{"leek.json", "{\r\n  " + leek.substr(1) + "\r\n"}, {"stew.json", stew}},
       true},
      {"another number",
       {{"leek.json", leek.substr(0, leek.size() - 2) + "3}"}, {"stew.json", stew}},
       false},
      {"another name", {{"leeks.json", leek}, {"stew.json", stew}}, false},
      {"one less", {{"leek.json", leek}}, false}};
  for (const Case& one : cases) EXPECT_EQ(digestOf(one.Data) == digest, one.IsSame) << one.What;
}

TEST(AssetDirectory, AllFaultsOfAllFilesAreToldAtOnce) {
  const base::TestFolder folder;
  folder.Write("a.json", R"({"class": "Menu", "id": "0000000000000001", "Starter": "b", "Main": "b",
      "Soups": ["b", "nothing"], "Price": 3})");
  // Its price is wrong, yet a.json and k.json still find it: assets are added before their fields
  // are read.
  folder.Write("b.json", R"({"class": "Meal", "id": "0000000000000002", "Price": "dear"})");
  folder.Write("c.json", R"({"class": "Meal", "id": "0000000000000002"})");
  folder.Write("d.json", R"({"class": "Meal", "id": "4000000000000000"})");
  // Two faults in one file: the asset is made before its id is checked, so its fields are still
  // read.
  folder.Write("e.json", R"({"class": "Meal", "id": "12ab", "Prize": 1})");
  folder.Write("f.json", R"({"class": "Meal"})");
  folder.Write("g.json", R"({"class": "Dessert", "id": "0000000000000003"})");
  folder.Write("h.json", R"({"id": "0000000000000004",})");
  folder.Write("i/b.json", R"({"class": "Meal", "id": "0000000000000005"})");
  folder.Write("j.json", "[]");
  folder.Write("k.json",
               R"({"class": "Menu", "id": "0000000000000006", "Starter": "b", "Main": "b"})");
  std::string told;
  try {
    AssetDirectory::Load(folder.Path(), ComponentTypes());
  } catch (const base::Error& error) {
    told = error.what();
  }
  // Cuts the folder out of each message, since the expected text holds only paths below it.
  for (size_t at; (at = told.find(folder.Path() + "/")) != told.npos;)
    told.erase(at, folder.Path().size() + 1);
  EXPECT_EQ(told, R"(a.json: Soups[0]: b is a Meal, no Soup
a.json: Soups[1]: there is no asset 'nothing'
a.json: Price: there is no such field
b.json: Price: a number is expected, not a text
c.json: the id 0000000000000002 is that of b
d.json: the first digit of an "id" is 0 to 3
e.json: "id" has to be 16 digits of 0 to 9 and A to F
e.json: Prize: there is no such field
f.json: "id" has to be 16 digits of 0 to 9 and A to F
g.json: there is no class 'Dessert'
h.json: parse error at line 1, column 27: syntax error while parsing object key - unexpected '}'; expected string literal
i/b.json: another file has this name, too: the one with the id 0000000000000002
j.json: an object is expected, not a list
k.json: the same twice)");
  EXPECT_THROW(AssetDirectory::Load("no/such/folder", ComponentTypes()), base::Error);
}

}  // namespace
}  // namespace lockstep
