/*
 * Checks how C++ objects are read from JSON and written back, through field lists declared on
 * small types. Sequence gathers the field forms under test, among them Step pointers, a validated
 * Range and an AssetRef that is looked up in a directory provided to reader and writer beforehand.
 * One test expects a text to come back unchanged, the next compares the faults collected from a
 * file full of mistakes, and the last reads leniently.
 */
#include "base/json_fields.h"

#include <gtest/gtest.h>

#include <map>

#include "base/class_registry.h"
#include "base/error.h"

namespace base {
namespace {

// Numbered from 1, so a mix-up of an enumerator's number with its place in the list would show:
// Blue is 2.
enum class Colour { Red = 1, Blue = 2 };
ENUM_NAMES(Colour, Red, Blue)

class Step : public Registered {
 public:
  int Ticks = 1;
  friend FIELDS(Step, Ticks)
};

class Paint : public Step {
 public:
  Colour Shade = Colour::Red;
  std::vector<uint8_t>& Cells() { return cells; }

 private:
  std::vector<uint8_t> cells;
  friend FIELDS_OF(Paint, Step, Shade, cells)
};
REGISTER_CLASS(Paint)

class Stranger : public Registered {
  // Registered but not derived from Step, so its name within Steps must end as a fault.
  friend FIELDS(Stranger)
};
REGISTER_CLASS(Stranger)

// A kind of an upper layer, which finds what it needs in the caller's context.
using Directory = std::map<std::string, int>;
struct AssetRef {
  int Uid = 0;
};
void ReadJson(JsonReader& reader, const Json& json, AssetRef& value) {
  value.Uid = reader.Get<const Directory>().at(json.Text());
}
Json WriteJson(JsonWriter& writer, const AssetRef& value) {
  // Searches in the map's key order, so of two names with the same number the first one is
  // written.
  for (const auto& [name, uid] : writer.Get<const Directory>())
    if (uid == value.Uid) return name;
  return nullptr;
}

struct Range {
  float From = 0, To = 1;
  // An Error thrown here becomes a fault at the object's own path, "Limits", as neither field is
  // wrong alone. Equal ends pass.
  void OnRead() {
    if (From > To) throw Error("From is above To");
  }
};
FIELDS(Range, From, To)

struct Sequence {
  std::string Title;
  std::vector<std::unique_ptr<Step>> Steps;
  std::shared_ptr<const Step> Last;
  std::optional<Range> Limits;
  std::array<int, 2> Pair{};
  std::vector<bool> Flags;
  std::map<Colour, Range> ByColour;
  // Goes as an object whose members keep the list's order: 9 before -1, where a std::map would put
  // -1 first.
  std::vector<std::pair<int, std::string>> Ordered;
  AssetRef Sound;
  std::map<std::string, AssetRef> Sounds;
  uint64_t Id = 0;
  Json Extra;
};
FIELDS(Sequence, Title, Steps, Last, Limits, Pair, Flags, ByColour, Ordered, Sound, Sounds, Id,
       Extra)

const Directory directory = {{"boom", 7}, {"pop", 8}};

TEST(JsonFields, EveryFormGoesThereAndBack) {
  // Has no spaces and follows the order of the field lists, because the result is compared as
  // text. Shade 7 has no name and stays a number; 1.10 keeps its last zero within a Json.
  std::string text = R"({"Title":"Ünder \"one\"",)"
                     R"("Steps":[{"class":"Paint","Ticks":5,"Shade":"Blue","cells":[1,255]},null],)"
                     R"("Last":{"class":"Paint","Ticks":1,"Shade":7,"cells":[]},)"
                     R"("Limits":{"From":0.1,"To":2.5},"Pair":[3,-4],"Flags":[true,false],)"
                     R"("ByColour":{"Red":{"From":0,"To":1}},"Ordered":{"9":"nine","-1":"minus"},)"
                     R"("Sound":"pop","Sounds":{"a":"boom"},"Id":18446744073709551615,)"
                     R"("Extra":{"any":[1.10,null]}})";
  Sequence sequence;
  JsonReader reader;
  reader.Provide(directory);
  reader.Read(Json::Parse(text), sequence);
  reader.ThrowFaults();
  Paint& paint = dynamic_cast<Paint&>(*sequence.Steps.at(0));
  EXPECT_EQ(paint.Cells(), (std::vector<uint8_t>{1, 255}));
  EXPECT_EQ(sequence.Sound.Uid, 8);
  EXPECT_EQ(sequence.Ordered.at(0).first, 9);

  JsonWriter writer;
  writer.Provide(directory);
  EXPECT_EQ(writer.Write(sequence).ToText(), text);
  writer.EnumsAsNumbers = true;
  // Written as a Paint and not through a pointer to Step, so "class" is left out.
  EXPECT_EQ(writer.Write(paint).ToText(), R"({"Ticks":5,"Shade":2,"cells":[1,255]})");
}

TEST(JsonFields, AFaultyFileNamesAllOfItsFaults) {
  JsonReader reader;
  auto json = reader.Parse(R"({
    "Titel": "x",
    "Title": 5,
    "Steps": [{"Ticks": 1}, {"class": "Pain"}, {"class": "Stranger"}, 3,
              {"class": "Paint", "Ticks": 2.5, "Shade": "Green", "cells": [1, 256, -1]}],
    "Limits": {"From": 3, "To": 2},
    "Pair": [1],
    "ByColour": {"Red": {"To": null}, "1": {}, "Pink": {}},
    "Sound": "pop",
    "Id": 1, "Id": 2
  })",
                           "a.json");
  Sequence sequence;
  ASSERT_TRUE(json);
  EXPECT_FALSE(reader.Read(*json, sequence));
  EXPECT_EQ(reader.Load("missing.json"), std::nullopt);
  EXPECT_EQ(reader.Parse("{\"a\": 1,}", "b.json"), std::nullopt);
  // In the order of the document. Under ByColour, "1" is a second Red, as Red has that number.
  // Sound fails although "pop" is in the directory, because this reader was never given one.
  const std::vector<std::string> expected = {
      "a.json: Titel: there is no such field",
      "a.json: Title: a text is expected, not a number",
      "a.json: Steps[0]: \"class\" is missing",
      "a.json: Steps[1]: there is no class 'Pain'",
      "a.json: Steps[2]: Stranger is no Step",
      "a.json: Steps[3]: an object is expected, not a number",
      "a.json: Steps[4].Ticks: 2.5 is not a whole number",
      "a.json: Steps[4].Shade: 'Green' is none of Red, Blue",
      "a.json: Steps[4].cells[1]: 256 is not between 0 and 255",
      "a.json: Steps[4].cells[2]: -1 is not between 0 and 255",
      "a.json: Limits: From is above To",
      "a.json: Pair: a list of 2 is expected, not of 1",
      "a.json: ByColour.Red.To: a number is expected, not null",
      "a.json: ByColour.1: stands there twice",
      "a.json: ByColour.Pink: 'Pink' is none of Red, Blue",
      "a.json: Sound: the caller provides no map<std::__cxx11::basic_string<char, std::char_traits",
      "a.json: Id: stands there twice",
      "missing.json: the file can't be opened",
      "b.json: parse error at line 1, column 9: syntax error while parsing object key - unexpected "
      "'}'; "
      "expected string literal",
  };
  ASSERT_EQ(reader.Faults().size(), expected.size());
  for (size_t i = 0; i < expected.size(); ++i)
    EXPECT_TRUE(reader.Faults()[i].starts_with(expected[i])) << reader.Faults()[i];
  EXPECT_THROW(reader.ThrowFaults(), Error);
}

TEST(JsonFields, LenientReadingSuitsAServersAnswers) {
  Range range{5, 6};
  // FROM sets 1, and the null behind it leaves that value alone.
  ReadFields(Json::Parse(R"({"new":{}, "FROM":1, "from":null, "TO":2, "To":3})"), range,
             JsonMode::Lenient);
  EXPECT_EQ(range.From, 1);
  EXPECT_EQ(range.To, 3) << "the exact name goes first, wherever it stands";
  std::vector<Colour> colours;
  ReadFields(Json::Parse(R"(["blue", 1, 9])"), colours, JsonMode::Lenient);
  EXPECT_EQ(colours, (std::vector{Colour::Blue, Colour::Red, static_cast<Colour>(9)}));
  EXPECT_THROW(ReadFields(Json::Parse(R"({"To":"3"})"), range, JsonMode::Lenient), Error);
}

}  // namespace
}  // namespace base
