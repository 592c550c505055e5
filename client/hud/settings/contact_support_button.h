#pragma once

#include "client/names.h"
#include "engine/scene/type.h"

namespace client {

// Opens the support desk, and isn't there while nobody sits at it. A dot tells that an answer waits.
class ContactSupportButton : public Component {
 public:
  Ref<SceneObject> ContactUsRedIndicator;

  void LaunchSupport();
  void OnStarted() override;
  void OnDestroyed() override;
  static void Describe(Type<ContactSupportButton>& type);

 private:
  void ShowUpdates(bool hasUpdates);

  friend FIELDS_OF(ContactSupportButton, Component, ContactUsRedIndicator)
};

}  // namespace client
