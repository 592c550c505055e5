/*
 * Shares by copying text and link to the clipboard, then reports that at once through closed, if
 * given.
 */
#include "engine/device/share_sheet.h"

#include "engine/ui/clipboard.h"

namespace engine {

void ShareSheet::Share(const std::string&, const std::string& text, const std::string& link,
                       const Closed& closed) {
  Clipboard::SetText(text + " " + link);
  if (closed) closed("Shared", ClipboardTarget);
}

}  // namespace engine
