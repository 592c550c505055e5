// Makes one animated page for each item of data, and puts all of them on one timeline.
//
//   class PrizeRow : public VuzirizFactory<Prize> {
//     void Bind(VuzirizSequence& page, const Prize& prize) override;
//    private:
//     friend FIELDS_OF(PrizeRow, VuzirizFactory<Prize>)
//   };
#pragma once

#include "client/core/util/generic_extensions.h"
#include "client/presentation/vuziriz/vuziriz_sequence.h"
#include "engine/scene/instantiate.h"

namespace client {

template <class T>
class VuzirizFactory : public Component, public IVuzirizComposable {
 public:
  Asset<VuzirizSequence> Prefab;  // of a page
  Ref<SceneObject> Container;     // of the pages; emptied at the start
  client::SequenceType SequenceType = client::SequenceType::Append;

  void SetData(std::vector<T> newData) { data = std::move(newData); }

  void Initialize() override {
    removePages();
    for (const T& item : data) {
      VuzirizSequence& page = Instantiate(Prefab, Container);
      pages.push_back(page);
      page.Initialize();
      Bind(page, item);
    }
  }
  void Measure() override {
    for (const auto& page : pages) page->Measure();
  }
  Tween Build() override {
    Sequence timeline = Sequence::New();
    timeline.Pause();
    for (const auto& page : pages) Place(timeline, page->Build(), SequenceType);
    return timeline;
  }
  void Clear() override {
    removePages();
    data.clear();
  }

  void OnCreated() override {
    if (Container) GenericExtensions::DestroyAllChildren(*Container);
  }
  virtual void Bind(VuzirizSequence& page, const T& item) = 0;

 private:
  void removePages() {
    for (const auto& page : std::exchange(pages, {}))
      if (page) page->Object().Destroy();
  }

  std::vector<Ref<VuzirizSequence>> pages;
  std::vector<T> data;

  friend FIELDS_OF(VuzirizFactory, Component, Prefab, Container, SequenceType)
};

}  // namespace client
