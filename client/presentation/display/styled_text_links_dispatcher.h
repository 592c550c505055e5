// A text whose links can be tapped:
//
//   terms->Set("I accept the <link=terms>terms</link>.");
//   terms->OnLinkClicked.Add(this, &Signup::OpenPage);    // gets "terms"
#pragma once

#include <string>

#include "client/names.h"
#include "engine/text/label.h"
#include "engine/ui/pointer_events.h"

namespace client {

class StyledTextLinksDispatcher : public Component, public IPointerClickHandler {
 public:
  static constexpr const char* LogMessageNoLinkFound = "Text click received but No link found.";
  using LinkClickedEvent = Event<const std::string&>::Handler;

  // Raised with the id of the tapped link; a click beside the links raises nothing.
  Event<const std::string&> OnLinkClicked;

  void Set(std::string newContent) { content->SetText(std::move(newContent)); }
  // Keep what it returns: RemoveListener needs it.
  Subscription AddListener(LinkClickedEvent listener) {
    return OnLinkClicked.Add(std::move(listener));
  }
  void RemoveListener(Subscription listener) { OnLinkClicked.Remove(listener); }

  // Goes by the pointer position that Input reports, not by the event.
  void OnPointerClick(const PointerEvent& event) override;

 private:
  // Has to be assigned before Set or a click, as both use it directly.
  Ref<Label> content;

  friend FIELDS_OF(StyledTextLinksDispatcher, Component, content, OnLinkClicked)
};

}  // namespace client
