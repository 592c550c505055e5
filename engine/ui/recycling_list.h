// A scroll view for any number of rows: only those that are seen exist. A thousand of them scroll
// as smoothly as ten.
//
//   class Scores : public Component, public IRecyclingListSource {
//     int GetNumberOfCells(RecyclingList&) override { return entries.size(); }
//     float GetCellViewSize(RecyclingList&, int) override { return 120; }
//     ListCell& GetCellView(RecyclingList& list, int dataIndex, int) override {
//       ScoreCell& cell = list.TakeCell(Template);   // one that is free, or a new copy
//       cell.Bind(entries[dataIndex]);
//       return cell;
//     }
//   };
//   list.SetSource(&scores);
//   list.Reload();
//
// It stands beside a ScrollView, whose content and size it manages: its "Scrolled" tells of every
// movement. Cells are children of the content, in order of the data.
#pragma once

#include <vector>

#include "engine/scene/instantiate.h"
#include "engine/tween/tween.h"
#include "engine/ui/scroll_view.h"

namespace engine {

class RecyclingList;

class ListCell : public Component {
 public:
  int DataIndex() const { return dataIndex; }  // -1 while it waits to be used again

 private:
  friend class RecyclingList;
  int dataIndex = -1;
  const void* original = nullptr;  // what it is a copy of

  friend FIELDS_OF(ListCell, Component)
};

class IRecyclingListSource {
 public:
  virtual ~IRecyclingListSource() = default;
  virtual int GetNumberOfCells(RecyclingList& list) = 0;
  virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;  // its height
  // A cell with what belongs into it. `cellIndex` counts the cells that are seen, from the top.
  virtual ListCell& GetCellView(RecyclingList& list, int dataIndex, int cellIndex) = 0;
};

class RecyclingList : public Component, public IPointerDragHandler {
 public:
  float Spacing = 0;
  float PaddingTop = 0;
  float PaddingBottom = 0;

  void SetSource(IRecyclingListSource* newSource) { source = newSource; }
  // Asks the source for everything again, and shows this part: 0 is the top, 1 the end. To keep the
  // place: Reload(list.Part()), or SetScrollPosition afterwards.
  void Reload(float part = 0);

  // For the source: a free cell of that kind, or a new one.
  template <class T>
  T& TakeCell(T& original) {
    ListCell* cell = takeFree(&original);
    return cell ? static_cast<T&>(*cell) : addNew(original);
  }
  template <class T>
  T& TakeCell(const Asset<T>& original) {
    if (!original) FailMissingTemplate(typeid(T));
    return TakeCell(*original);
  }

  // From the content's upper end to that of the window.
  float ScrollPosition() const;
  void SetScrollPosition(float position);
  float Length() const { return length; }  // of the whole content
  float Part() const;                      // 0 at the top, 1 at the end

  // Brings a point of a cell to a point of the window, both from 0 (upper edge) to 1 (lower edge),
  // as near as the ends of the content allow.
  void JumpTo(int dataIndex, float cellPoint = 0, float windowPoint = 0);
  Tween ScrollTo(int dataIndex, float cellPoint, float windowPoint, float seconds);

  UiObject& Content() const { return *View().Content; }
  ScrollView& View() const;

  void OnCreated() override;
  void OnSizeChanged() override { refresh(); }
  // A finger stops what scrolls by itself.
  void OnBeforeDrag(const PointerEvent&) override { scrolling.Kill(); }
  void OnBeginDrag(const PointerEvent&) override {}
  void OnDrag(const PointerEvent&) override {}
  void OnEndDrag(const PointerEvent&) override {}

 private:
  template <class T>
  T& addNew(T& original) {
    T& cell = Instantiate(original, &Content());
    cell.original = &original;
    cell.Object().SetActive(true);  // what is copied may be switched off in its own place
    return cell;
  }
  ListCell* takeFree(const void* original);
  float clamped(float position) const;
  float positionFor(int dataIndex, float cellPoint, float windowPoint) const;
  void refresh();
  void showOnly(int first, int beyond);
  void putInPlace(ListCell& cell, size_t place);

  Ref<IRecyclingListSource> source;
  std::vector<float> starts;  // of the cells, from the upper end of the content
  std::vector<float> ends;
  float length = 0;
  std::vector<Ref<ListCell>> live;  // in order of the data
  std::vector<Ref<ListCell>> free;
  Ref<UiObject> rest;  // where free ones wait
  bool isRefreshing = false;
  Tween scrolling;

  friend FIELDS_OF(RecyclingList, Component, Spacing, PaddingTop, PaddingBottom)
};

}  // namespace engine
