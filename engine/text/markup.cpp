/*
 * Turns a text with tags into a flat list of characters, each pointing to a style, and to a sprite
 * if it stands for one. A reader goes through the bytes once: a known tag changes the current
 * style or adds a sprite, and anything else is decoded as UTF-8 and added with the style of that
 * moment. Start tags other than sprites are kept in a list with the style before them, from which
 * their end tags restore it. Each character keeps the byte where it began, so that places in the
 * source can be found again.
 */
#include "engine/text/markup.h"

#include <algorithm>
#include <charconv>

#include "engine/data/resources.h"
#include "engine/text/text_settings.h"

namespace engine {
namespace {

// The character at the start of the text, which loses its bytes. What is no UTF-8 gives U+FFFD.
char32_t TakeCharacter(std::string_view& text) {
  const auto byte = [&](size_t i) { return static_cast<uint8_t>(text[i]); };
  const uint8_t first = byte(0);
  // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only begin overlong forms, and
  // from 0xF5 on the code would exceed 0x10FFFF. The text must not be empty, as its first byte is
  // read unchecked.
  const size_t length = first < 0x80   ? 1
                        : first < 0xC2 ? 0
                        : first < 0xE0 ? 2
                        : first < 0xF0 ? 3
                        : first < 0xF5 ? 4
                                       : 0;
  // The mask leaves the payload of the first byte, 0x1F for two bytes. C3 A4 gives 3, then 3 << 6
  // | 0x24 = 0xE4.
  char32_t code = length == 1 ? first : first & (0x7Fu >> length);
  bool isGood = length > 0 && length <= text.size();
  for (size_t i = 1; isGood && i < length; ++i) {
    isGood = (byte(i) & 0xC0) == 0x80;
    code = code << 6 | (byte(i) & 0x3F);
  }
  // The least code that needs each length. It refuses overlong forms, such as E0 80 80 for 0; the
  // surrogates are refused too.
  constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
  isGood = isGood && code >= least[length] && code <= 0x10FFFF && (code < 0xD800 || code > 0xDFFF);
  // A bad sequence loses just one byte, so a good character right behind it is still found.
  text.remove_prefix(isGood ? length : 1);
  return isGood ? code : 0xFFFD;
}

// Points into the text that was read, so it must not outlive it.
struct Tag {
  std::string_view Name;
  std::string_view Value;
  bool IsEnd = false;
};

// <name=value>, with or without quotes.
Tag ReadTag(std::string_view inside) {
  Tag tag;
  tag.IsEnd = inside.starts_with('/');
  if (tag.IsEnd) inside.remove_prefix(1);
  // Only the first equals sign divides. In a sprite's tag the name is therefore "sprite name",
  // blank included, which is what take() compares with.
  const size_t equals = inside.find('=');
  tag.Name = inside.substr(0, equals);
  if (equals != std::string_view::npos) tag.Value = inside.substr(equals + 1);
  if (tag.Value.size() >= 2 && tag.Value.front() == '"' && tag.Value.back() == '"')
    tag.Value = tag.Value.substr(1, tag.Value.size() - 2);
  return tag;
}

class Reader {
 public:
  explicit Reader(float size) {
    style.Size = size;
    // The base style is always at 0, and add() can rely on there being a last style.
    text.Styles.push_back(style);
  }

  void Read(std::string_view source, bool hasTags) {
    text.Bytes = static_cast<uint32_t>(source.size());
    for (std::string_view rest = source; !rest.empty();) {
      const auto at = static_cast<uint32_t>(source.size() - rest.size());
      // When the tag isn't known only the "<" becomes text and reading goes on right behind it. So
      // in "<b<size=20>" the "<b" is shown and the size still applies.
      if (hasTags && rest.front() == '<')
        if (const size_t end = rest.find('>');
            end != std::string_view::npos && take(ReadTag(rest.substr(1, end - 1)), at)) {
          rest.remove_prefix(end + 1);
          continue;
        }
      const char32_t code = TakeCharacter(rest);
      if (code != '\r') add(code == '\t' ? U' ' : code, at);
    }
  }

  MarkedText text;

 private:
  struct Open {
    std::string Name;
    TextStyle Before;
  };

  void add(char32_t code, uint32_t byte, uint16_t sprite = 0) {
    // A style is stored only once a character uses it, so tags with nothing between them leave no
    // entry.
    if (!(style == text.Styles.back())) text.Styles.push_back(style);
    text.Characters.push_back({code, byte, static_cast<uint16_t>(text.Styles.size() - 1), sprite});
  }

  // False if it isn't a tag that we know.
  bool take(const Tag& tag, uint32_t byte) {
    if (tag.IsEnd) return end(tag.Name);
    if (tag.Name == "sprite name") return addSprite(tag.Value, byte);
    // Copied before the setters below change the style. They leave it alone when they return
    // false.
    const TextStyle before = style;
    const bool isKnown = tag.Name == "color"   ? setColor(tag.Value)
                         : tag.Name == "size"  ? setSize(tag.Value)
                         : tag.Name == "link"  ? setLink(tag.Value)
                         : tag.Name == "style" ? setStyle(tag.Value, byte)
                                               : false;
    if (isKnown) open.push_back({std::string(tag.Name), before});
    return isKnown;
  }

  bool end(std::string_view name) {
    if (name != "color" && name != "size" && name != "link" && name != "style") return false;
    // The innermost open tag of this name, even if others were opened after it. Tags may cross:
    // only what this kind of tag sets is restored, so the end of a colour keeps a size begun
    // within it. An end without a start is swallowed, not shown.
    const auto last = std::find_if(open.rbegin(), open.rend(),
                                   [name](const Open& one) { return one.Name == name; });
    if (last == open.rend()) return true;
    const TextStyle& before = last->Before;
    if (name == "color" || name == "style") {
      style.Color = before.Color;
      style.HasColor = before.HasColor;
    }
    if (name == "size" || name == "style") style.Size = before.Size;
    if (name == "link" || name == "style") style.Link = before.Link;
    // The base of a reverse iterator is one element further on, hence the step. It comes last
    // because "before" refers into the erased element.
    open.erase(std::next(last).base());
    return true;
  }

  bool addSprite(std::string_view name, uint32_t byte) {
    const std::string path = TextSettings::Get().Sprites + "/" + std::string(name);
    const auto sprite = Resources::Load<Sprite>(path);
    if (!sprite) return false;
    const auto known = std::find(text.Sprites.begin(), text.Sprites.end(), sprite);
    // For a new sprite this is the old length of the list, which is just where it is then
    // appended.
    const auto place = static_cast<uint16_t>(known - text.Sprites.begin());
    if (known == text.Sprites.end()) text.Sprites.push_back(sprite);
    add(SpriteCode, byte, place);
    return true;
  }

  bool setColor(std::string_view value) {
    const auto color = ParseColor(value);
    if (!color) return false;
    style.Color = *color;
    return style.HasColor = true;
  }

  bool setSize(std::string_view value) {
    const bool isRelative = value.starts_with('+') || value.starts_with('-');
    // from_chars takes a minus but no plus. The minus stays, so that -10 is simply added as a
    // negative number.
    if (value.starts_with('+')) value.remove_prefix(1);
    float number = 0;
    const auto [end, error] = std::from_chars(value.data(), value.data() + value.size(), number);
    // The whole value must be a number: "50px" isn't a size, and its tag is shown as text.
    if (error != std::errc() || end != value.data() + value.size()) return false;
    style.Size = std::clamp(isRelative ? style.Size + number : number, 1.0f, 2000.0f);
    return true;
  }

  bool setLink(std::string_view id) {
    // Each tag gets its own entry, even with an id used before, so separate links stay apart.
    style.Link = static_cast<int>(text.Links.size());
    text.Links.emplace_back(id);
    return true;
  }

  // Its tags stay open until the style ends.
  bool setStyle(std::string_view name, uint32_t byte) {
    const auto& styles = TextSettings::Get().Styles;
    const auto found = styles.find(std::string(name));
    // The depth ends a circle of styles that name each other: the sixth one inside another is
    // refused.
    if (found == styles.end() || depth > 4) return false;  // one may name another, but not itself
    ++depth;
    const size_t opened = open.size();
    std::string_view tags = found->second;
    for (size_t end; tags.starts_with('<') && (end = tags.find('>')) != std::string_view::npos;
         tags.remove_prefix(end + 1))
      take(ReadTag(tags.substr(1, end - 1)), byte);
    // The inner tags are no longer open but what they set stays, until the end of the style
    // restores colour, size and link together.
    open.resize(opened);
    --depth;
    return true;
  }

  TextStyle style;
  std::vector<Open> open;
  int depth = 0;
};

}  // namespace

MarkedText ReadMarkup(std::string_view text, float size, bool hasTags) {
  Reader reader(size);
  reader.Read(text, hasTags);
  // A member of a local object isn't moved by itself on return; without the move the lists would
  // be copied.
  return std::move(reader.text);
}

std::string WithoutTags(std::string_view text) {
  constexpr std::string_view unseen = "\u2060";  // joins words, and has no width
  std::string safe;
  for (const char one : text) {
    safe += one;
    // The name now begins with the unseen character, so neither a start tag nor an end tag is
    // recognized and the text is shown as written.
    if (one == '<') safe += unseen;
  }
  return safe;
}

}  // namespace engine
