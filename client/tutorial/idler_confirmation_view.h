// A hint for a special shot: where to aim, then the question's "OK", wherever that stands. Unseen
// while nothing is asked.
#pragma once

#include "client/tutorial/idler_views.h"

namespace client {

class IdlerConfirmationView : public IdlerAnimationView {
 public:
  void AfterUpdate() override;

 private:
  Ref<SceneObject> Confirm;  // the part at the button

  friend FIELDS_OF(IdlerConfirmationView, IdlerAnimationView, Confirm)
};

}  // namespace client
