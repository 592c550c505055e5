/*
 * Splits the label's text around its first number at the start, then animates that number up from
 * 0. The last step puts back the original text, so that "007" returns exactly, though it counts as
 * 7.
 */
#include "client/presentation/display/count_up.h"

#include "engine/scene/type.h"
#include "engine/text/number.h"
#include "engine/tween/motions.h"

namespace client {

REGISTER_TYPE(CountUp)

namespace {

// Of "<sprite name=coin> 1,500 coins": what stands before the number, the number, and the rest.
struct Counted {
  std::string Before, After;
  int Number = 0;
  bool IsGrouped = false;

  std::string With(int number) const {
    return Before + (IsGrouped ? FormatNumber(number) : std::to_string(number)) + After;
  }
};

Counted Split(const std::string& text) {
  const auto isDigit = [&](size_t at) {
    return at < text.size() && text[at] >= '0' && text[at] <= '9';
  };
  // Taken from what FormatNumber makes of 1000: "1,000" gives ",", and "1000" gives none.
  const std::string grouped = FormatNumber(1000);
  const std::string separator = grouped.substr(1, grouped.size() - 4);

  // A tag is jumped over up to its closing bracket, digits and all; one that isn't closed ends the
  // search without a number.
  size_t at = 0;
  while (at < text.size() && !isDigit(at)) at = text[at] == '<' ? text.find('>', at) : at + 1;
  if (at >= text.size()) return {};
  Counted parts{.Before = text.substr(0, at)};
  // Nine digits fit into an int; further ones stay in After.
  for (int digits = 0; digits < 9; ++at) {
    if (isDigit(at)) {
      parts.Number = parts.Number * 10 + (text[at] - '0');
      ++digits;
    } else if (!separator.empty() && text.compare(at, separator.size(), separator) == 0 &&
               isDigit(at + separator.size())) {
      parts.IsGrouped = true;
      at += separator.size() - 1;
    } else {
      break;
    }
  }
  parts.After = text.substr(at);
  return parts;
}

}  // namespace

void CountUp::OnStarted() {
  const Ref<Label> label = Object().Find<Label>();
  const std::string text = label->Text();
  const Counted parts = Split(text);
  // Without a number, or with 0, there is nothing to count.
  if (parts.Number == 0) return;
  // Shared by both functions of the tween, which outlive this method.
  const auto shown = std::make_shared<int>(0);
  label->SetText(parts.With(0));
  counting = Animate<int>([shown] { return *shown; },
                          [=](int number) {
                            *shown = number;
                            if (label)
                              label->SetText(number == parts.Number ? text : parts.With(number));
                          },
                          parts.Number, Duration)
                 .SetEase(Ease::OutCubic);
}

}  // namespace client
