/*
 * Makes names of an adjective and a noun that begin with the same letter, both capitalized and
 * joined without a blank. The constructor loads the word lists, adds the general words to
 * adjectives and nouns alike, and keeps the letters for which both have a word. GenerateName
 * relies on that: whichever letter it draws, neither choice is made from an empty list.
 */
#include "client/core/util/name_generator.h"

#include <algorithm>

#include "base/error.h"
#include "engine/data/resources.h"
#include "engine/math/random.h"

namespace client {
namespace {

using Words = std::vector<std::string>;

constexpr std::string_view Letters = "abcdefghijklmnopqrstuvw";

// Behind each blank a small letter, and its large one, which has as many bytes. What players write
// themselves begins with any letter of the Latin, Greek and Cyrillic alphabets.
constexpr std::string_view SmallAndLarge =
    " aA bB cC dD eE fF gG hH iI jJ kK lL mM nN oO pP qQ rR sS tT uU vV wW xX yY zZ"
    " àÀ áÁ âÂ ãÃ äÄ åÅ æÆ çÇ èÈ éÉ êÊ ëË ìÌ íÍ îÎ ïÏ ðÐ ñÑ òÒ óÓ ôÔ õÕ öÖ øØ ùÙ úÚ ûÛ üÜ ýÝ þÞ"
    " ÿŸ āĀ ăĂ ąĄ ćĆ ĉĈ ċĊ čČ ďĎ đĐ ēĒ ĕĔ ėĖ ęĘ ěĚ ĝĜ ğĞ ġĠ ģĢ ĥĤ ħĦ ĩĨ īĪ ĭĬ įĮ ĳĲ ĵĴ ķĶ ĺĹ ļĻ"
    " ľĽ łŁ ńŃ ņŅ ňŇ ŋŊ ōŌ ŏŎ őŐ œŒ ŕŔ ŗŖ řŘ śŚ ŝŜ şŞ šŠ ţŢ ťŤ ŧŦ ũŨ ūŪ ŭŬ ůŮ űŰ ųŲ ŵŴ ŷŶ źŹ żŻ"
    " žŽ ơƠ ưƯ șȘ țȚ ẁẀ ẃẂ ẅẄ ạẠ ảẢ ấẤ ầẦ ẩẨ ẫẪ ậẬ ắẮ ằẰ ẳẲ ẵẴ ặẶ ẹẸ ẻẺ ẽẼ ếẾ ềỀ ểỂ ễỄ ệỆ ỉỈ ịỊ"
    " ọỌ ỏỎ ốỐ ồỒ ổỔ ỗỖ ộỘ ớỚ ờỜ ởỞ ỡỠ ợỢ ụỤ ủỦ ứỨ ừỪ ửỬ ữỮ ựỰ ỳỲ ỵỴ ỷỶ ỹỸ"
    " άΆ έΈ ήΉ ίΊ αΑ βΒ γΓ δΔ εΕ ζΖ ηΗ θΘ ιΙ κΚ λΛ μΜ νΝ ξΞ οΟ πΠ ρΡ σΣ τΤ υΥ φΦ χΧ ψΨ ωΩ ϊΪ ϋΫ"
    " όΌ ύΎ ώΏ"
    " аА бБ вВ гГ дД еЕ жЖ зЗ иИ йЙ кК лЛ мМ нН оО пП рР сС тТ уУ фФ хХ цЦ чЧ шШ щЩ ъЪ ыЫ ьЬ эЭ"
    " юЮ яЯ ѐЀ ёЁ ђЂ ѓЃ єЄ ѕЅ іІ їЇ јЈ љЉ њЊ ћЋ ќЌ ѝЍ ўЎ џЏ ґҐ ғҒ ҕҔ җҖ ҙҘ қҚ ҝҜ ҟҞ ҡҠ ңҢ ҥҤ ҧҦ"
    " ҩҨ ҫҪ ҭҬ үҮ ұҰ ҳҲ ҵҴ ҷҶ ҹҸ һҺ ҽҼ ҿҾ ӂӁ ӄӃ ӆӅ ӈӇ ӊӉ ӌӋ ӎӍ ӑӐ ӓӒ ӕӔ ӗӖ әӘ ӛӚ ӝӜ ӟӞ ӡӠ ӣӢ ӥӤ"
    " ӧӦ өӨ ӫӪ ӭӬ ӯӮ ӱӰ ӳӲ ӵӴ ӷӶ ӹӸ";

Words Load(const std::string& path) {
  const auto list = engine::Resources::Load<NameGenerator::List>(path);
  if (!list) throw base::Error("There are no words for names in " + path);
  return list->list;
}

// Compares the exact byte, so a word stored with a capital isn't found for a small letter.
Words Beginning(const Words& words, char letter) {
  Words found;
  std::copy_if(words.begin(), words.end(), std::back_inserter(found),
               [letter](const std::string& word) { return word.starts_with(letter); });
  return found;
}

template <class List>
const auto& AnyOf(const List& list) {
  // The upper bound is the last index, so the list must not be empty. The result refers into the
  // list and lives no longer than it does.
  return list[static_cast<size_t>(engine::Random::Int(0, static_cast<int>(list.size()) - 1))];
}

}  // namespace

NameGenerator::NameGenerator() : adjectives(Load(AdjectivesPath)), nouns(Load(NounsPath)) {
  const Words general = Load(GeneralPath);
  adjectives.insert(adjectives.end(), general.begin(), general.end());
  nouns.insert(nouns.end(), general.begin(), general.end());
  for (const char letter : Letters)
    if (!Beginning(adjectives, letter).empty() && !Beginning(nouns, letter).empty())
      letters += letter;
  if (letters.empty()) throw base::Error("No name can be made of the words for names");
}

std::string NameGenerator::GenerateName() const {
  const char letter = AnyOf(letters);
  // Copied into a string, since the list made by Beginning is gone at the end of this statement.
  const std::string adjective = AnyOf(Beginning(adjectives, letter));
  return Capitalize(adjective) + Capitalize(AnyOf(Beginning(nouns, letter)));
}

std::string NameGenerator::Capitalize(std::string s) {
  if (s.empty()) return s;
  // In UTF-8 the bytes 10xxxxxx continue a character, so the loop measures the first one: 1 byte
  // for "a", 2 for "é".
  size_t bytes = 1;
  while (bytes < s.size() && (s[bytes] & 0xC0) == 0x80) ++bytes;
  // The blank in front makes the search match small letters only. For "é" it finds " éÉ", and the
  // large letter is the 2 bytes that start at blank + 1 + 2. A first character that isn't in the
  // table, or is large already, isn't found, and the word stays as it is.
  const size_t blank = SmallAndLarge.find(' ' + s.substr(0, bytes));
  if (blank != SmallAndLarge.npos)
    s.replace(0, bytes, SmallAndLarge.substr(blank + 1 + bytes, bytes));
  return s;
}

}  // namespace client
