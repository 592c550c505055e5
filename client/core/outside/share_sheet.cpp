/*
 * Joins text and link with a space onto the clipboard and answers at once, before Share returns;
 * the subject goes unused.
 */
#include "client/core/outside/share_sheet.h"

#include "engine/ui/clipboard.h"

namespace client {

void ShareSheet::Share(const std::string&, const std::string& text, const std::string& link,
                       const Closed& closed) {
  engine::Clipboard::SetText(text + " " + link);
  if (closed) closed("Shared", "Clipboard");
}

}  // namespace client
