// Shows animated pages one after another.
#pragma once

#include "client/presentation/vuziriz/vuziriz_sequence.h"

namespace client {

class VuzirizSlideShow : public Component {
 public:
  Asset<VuzirizSequence> Prefab;  // of a page
  Ref<SceneObject> Container;     // of the page; emptied at the start

  // Ends the page that is there, and plays a new one.
  void Next();

  void OnCreated() override;
  // Fills a page that plays already. The index grows from 0.
  virtual void Bind(VuzirizSequence& newPage, int pageIndex) = 0;

 private:
  int index = 0;
  Ref<VuzirizSequence> page;

  friend FIELDS_OF(VuzirizSlideShow, Component, Prefab, Container)
};

}  // namespace client
