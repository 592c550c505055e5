// On the root of a page that moves: five moments of it stand side by side in a second picture.
//
//   {"class": "PageMoments", "Moments": [
//     {"At": 0.5, "Call": [{"object": "Popup", "call": "Hide"}]},
//     {"At": 0.55}, {"At": 0.6}, {"At": 0.65}, {"At": 0.7}]}
//
// For them the page is opened anew, and seconds count from there. Who looks at the page himself
// sees none of this.
#pragma once

#include <array>
#include <string>

#include "engine/scene/component.h"
#include "engine/scene/event.h"
#include "engine/time/task.h"

namespace game {

class PageMoments : public engine::Component {
 public:
  struct Moment {
    float At = 0;
    engine::Event<> Call;  // what begins then
    friend FIELDS(Moment, At, Call)
  };
  std::array<Moment, 5> Moments;

  // To be called in the frame in which the page was opened.
  engine::Task<> Save(std::string file);

 private:
  friend FIELDS_OF(PageMoments, Component, Moments)
};

}  // namespace game
