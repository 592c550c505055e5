/*
 * Finds the link below the pointer and raises OnLinkClicked with its id, or logs an error if there
 * is none.
 */
#include "client/presentation/display/styled_text_links_dispatcher.h"

#include "client/core/logging/brackwenlog.h"
#include "engine/scene/type.h"
#include "engine/ui/input.h"

namespace client {

REGISTER_TYPE(StyledTextLinksDispatcher)

void StyledTextLinksDispatcher::OnPointerClick(const PointerEvent&) {
  const int link = content->LinkAt(Input::PointerPosition());
  if (link < 0) return Brackwenlog::Log(LogMessageNoLinkFound, LogSeverity::Error);
  // A copy, so that it holds even if a listener changes the text.
  const std::string id = content->Layout().Links[static_cast<size_t>(link)].Id;
  OnLinkClicked.Raise(id);
}

}  // namespace client
