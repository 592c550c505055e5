/*
 * Tests the ordered map and the two dictionaries that are stored as a list of keys and a list of
 * values. The strict one must report faulty lists, the lenient one must make do with them.
 */
#include <gtest/gtest.h>

#include "client/core/collections/serialized_dictionaries.h"
#include "client/names.h"
#include "simulation/schema/enums.h"

namespace client {
namespace {

using Strict = SerializableDictionary<BoosterType, int>;
using Lenient = EngineSerializedDictionary<BoosterType, int>;

// Gives the fault's text, or an empty one if all went well. The map is the caller's, so what it
// holds after a fault can be checked.
template <class Map>
std::string Read(const std::string& text, Map& map) {
  try {
    base::ReadFields(base::Json::Parse(text), map);
  } catch (const base::Error& error) {
    return error.what();
  }
  return {};
}

TEST(OrderedMap, KeepsThePlaceOfAKey) {
  OrderedMap<std::string, int> map{{"b", 1}, {"a", 2}};
  map["b"] = 3;
  // Naming a new key is enough to add it, with the value 0.
  map["c"];
  EXPECT_TRUE(map.Remove("a"));
  EXPECT_EQ(map, (OrderedMap<std::string, int>{{"b", 3}, {"c", 0}}));
  EXPECT_THROW(map.At("a"), base::Error);
  EXPECT_THROW(map.Add("b"), base::Error);
}

TEST(Dictionaries, AreStoredAsTwoLists) {
  Strict strict{{BoosterType::Gunner, 4}, {BoosterType::Piercer, 2}};
  const base::Json json = base::WriteFields(strict);
  EXPECT_EQ(json.ToText(), R"({"serializedKeys":["Gunner","Piercer"],"serializedValues":[4,2]})");
  Strict copy;
  EXPECT_EQ(Read(json.ToText(), copy), "");
  EXPECT_EQ(copy, strict);
  Lenient lenient;
  EXPECT_EQ(Read(R"({"keyData":[],"valueData":[]})", lenient), "");
  EXPECT_TRUE(lenient.empty());
}

TEST(Dictionaries, TheStrictOneTakesNoFaultyLists) {
  Strict map;
  const std::string fault =
      Read(R"({"serializedKeys":["Exploder","Gunner","Piercer"],"serializedValues":[1,2]})", map);
  EXPECT_NE(
      fault.find("There are 3 keys and 2 values after deserialization. Make sure that both key "
                 "and value types are serializable. Report:\n"
                 "[Exploder, 1]\n[Gunner, 2]\n[Piercer, null]\n"),
      fault.npos)
      << fault;
  // Lists of unequal length must be refused before a single pair is taken in.
  EXPECT_TRUE(map.empty());
  EXPECT_NE(Read(R"({"serializedKeys":["Gunner","Gunner"],"serializedValues":[1,2]})", map), "");
  // At a key that comes twice, the pairs before the fault stay, with the first value.
  EXPECT_EQ(map, (Strict{{BoosterType::Gunner, 1}}));
  EXPECT_NE(Read(R"({"serializedKey":[]})", map), "");
}

TEST(Dictionaries, TheLenientOneTakesWhatItCan) {
  Lenient map;
  EXPECT_EQ(
      Read(R"({"keyData":["Gunner","Piercer","Gunner","Exploder"],"valueData":[1,2,3]})", map), "");
  // The later 3 replaces Gunner's 1, and Exploder, the fourth key, is dropped for want of a value.
  EXPECT_EQ(map, (Lenient{{BoosterType::Gunner, 3}, {BoosterType::Piercer, 2}}));
}

}  // namespace
}  // namespace client
