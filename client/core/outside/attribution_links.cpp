/*
 * Reads parameters out of the address that opened the app and writes them into new invitation
 * links. Names and values are percent-encoded on the way out and decoded on the way in, so
 * ParametersOf gets back what GenerateInviteLink was given. Initialize has to come before both
 * Start and GenerateInviteLink, which do nothing without a key. Listeners must be added before
 * Start, as it tells of the address only once.
 */
#include "client/core/outside/attribution_links.h"

#include <charconv>

#include "client/core/logging/brackwenlog.h"
#include "engine/scene/type.h"

namespace client {

REGISTER_TYPE(AttributionLinks)

namespace {

std::string Decoded(std::string_view text) {
  std::string out;
  for (size_t i = 0; i < text.size(); ++i) {
    unsigned code = 0;
    // Two hex digits must follow: "%C3" becomes one byte, while "%4" at the end or "%zz" stays as
    // it is.
    if (text[i] == '%' && i + 2 < text.size() &&
        std::from_chars(&text[i + 1], &text[i + 1] + 2, code, 16).ptr == &text[i + 1] + 2) {
      out += static_cast<char>(code);
      i += 2;
    } else {
      out += text[i] == '+' ? ' ' : text[i];
    }
  }
  return out;
}

std::string Encoded(const std::string& text) {
  std::string out;
  for (const char c : text) {
    // A char may be negative, which isalnum doesn't allow and which would spoil the index into the
    // digits. Byte 0xC3 gives C and 3.
    const auto code = static_cast<unsigned char>(c);
    if (std::isalnum(code) || c == '-' || c == '_' || c == '.' || c == '~') {
      out += c;
    } else {
      constexpr char Digits[] = "0123456789ABCDEF";
      out += {'%', Digits[code >> 4], Digits[code & 15]};
    }
  }
  return out;
}

}  // namespace

AttributionLinks::Parameters AttributionLinks::ParametersOf(const std::string& address) {
  Parameters parameters;
  std::string_view query = address;
  const size_t start = query.find('?');
  if (start == std::string_view::npos) return parameters;
  // Without a '#' find gives npos, and the length is then still larger than the rest, so substr
  // takes everything to the end.
  query = query.substr(start + 1, query.find('#') - start - 1);
  while (!query.empty()) {
    const std::string_view pair = query.substr(0, query.find('&'));
    // The extra one skips the '&'. The last pair has none, hence the min.
    query.remove_prefix(std::min(query.size(), pair.size() + 1));
    const size_t equals = pair.find('=');
    // Split before decoding, so an encoded '&' or '=' stays inside its value. A pair without '='
    // is dropped, and of equal names the last one wins.
    if (equals != std::string_view::npos)
      parameters[Decoded(pair.substr(0, equals))] = Decoded(pair.substr(equals + 1));
  }
  return parameters;
}

void AttributionLinks::Start() {
  if (key.empty() || LaunchAddress.empty()) return;
  // The exchange empties the address, so a second Start raises nothing.
  DeepLinkReceived.Raise({.Status = DeepLinkStatus::Found,
                          .IsDeferred = false,
                          .Parameters = ParametersOf(std::exchange(LaunchAddress, ""))});
}

std::optional<std::string> AttributionLinks::GenerateInviteLink(
    const Parameters& parameters) const {
  if (key.empty() || inviteLinkTemplate.empty()) return std::nullopt;
  std::string link = inviteLinkTemplate;
  char separator = '?';
  for (const auto& [name, value] : parameters) {
    link += separator + Encoded(name) + "=" + Encoded(value);
    separator = '&';
  }
  return link;
}

void AttributionLinks::Log(const std::string& tag, const std::string& message) {
  Brackwenlog::LogDebug(message, {"AttributionLinks", tag});
}

}  // namespace client
