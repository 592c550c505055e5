// The log as a page: a row for each line, a filter, and one line at a time in full.
#pragma once

#include "client/core/dev/i_screen_logger_service.h"
#include "engine/data/values.h"
#include "engine/draw/image.h"
#include "engine/text/label.h"
#include "engine/ui/layout_element.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/text_input.h"
#include "engine/ui/toggle.h"

namespace client {

struct ScreenLoggerViewConfig {
  Color DebugLogIconColor = White;
  Color WarningLogIconColor = White;
  Color ErrorLogIconColor = White;
  // Rows alternate by their index in the filtered lines, starting with the even colour at 0.
  Color LogBackgroundImageEvenColor = Clear;
  Color LogBackgroundImageOddColor = Clear;
  int32_t MaxLogStringLength = 300;  // that counts for a row's height
};
FIELDS(ScreenLoggerViewConfig, DebugLogIconColor, WarningLogIconColor, ErrorLogIconColor,
       LogBackgroundImageEvenColor, LogBackgroundImageOddColor, MaxLogStringLength)

class ScreenLoggerLogView : public ListCell, public IPointerClickHandler {
 public:
  // Fills the row for one line and replaces what it showed before. focus runs on a click and may
  // be null.
  void Show(const LogContainer& line, bool isEven, const ScreenLoggerViewConfig& config,
            std::function<void()> focus);
  void OnPointerClick(const PointerEvent&) override {
    if (onFocused) onFocused();
  }

 private:
  Ref<Label> logText;
  Ref<Image> logIcon;
  Ref<Image> backgroundImage;
  std::function<void()> onFocused;

  friend FIELDS_OF(ScreenLoggerLogView, ListCell, logText, logIcon, backgroundImage)
};

// Holds its own copy of the lines that pass the filter and acts as the list's source. Each change
// to the lines has to be followed by a reload, or the list would go on with old counts and
// heights.
class ScreenLoggerView : public Component, public IRecyclingListSource {
 public:
  static void Describe(Type<ScreenLoggerView>& type);

  // Appends one line and follows it only if the list stood at its end.
  void AddLog(const LogContainer& line);
  // Replaces all lines, for when some have dropped out or the filter has changed.
  void Refresh(std::vector<LogContainer> lines);

  void JumpToLast();
  void UnfocusLog();
  void CopyFocusedLog();

  void OnCreated() override;
  void OnStarted() override;
  void OnEnabled() override;
  void OnDestroyed() override;

  // The list takes its indices from this count, and the other two methods use them on
  // logContainers unchecked.
  int GetNumberOfCells(RecyclingList&) override { return static_cast<int>(logContainers.size()); }
  float GetCellViewSize(RecyclingList& list, int dataIndex) override;
  ListCell& GetCellView(RecyclingList& list, int dataIndex, int cellIndex) override;

 private:
  void focusLog(int index);
  void onScrolled(Vector2 position);
  // The height the text needs when it is laid out by heightCalculationText.
  float heightOf(const std::string& text) const;

  // The pattern from which the list takes its cells.
  Ref<ScreenLoggerLogView> logViewTemplate;
  Ref<RecyclingList> list;
  Ref<ScreenLoggerLogView> focusedLogView;
  Ref<ScrollView> focusedScrollView;
  Ref<LayoutElement> focusedContainerElement;
  ScreenLoggerViewConfig config;
  // Used for measuring, so its width has to match that of the rows for the heights to fit.
  Ref<Label> heightCalculationText;
  std::vector<Ref<SceneObject>> objectsToEnableOnFocus;
  std::vector<Ref<SceneObject>> objectsToDisableOnFocus;

  // Oldest first, in the order in which the service sends them.
  std::vector<LogContainer> logContainers;
  // Means something only while focusedDataIndex isn't negative.
  float positionBeforeFocus = 0;
  // -1 when no line is in focus. It serves as a mark and isn't used to find the line again, whose
  // index may have changed.
  int focusedDataIndex = -1;
  std::string focusedText;  // its line moves on in the list while others come
  // True at first, so the page follows new lines until the user scrolls away from the end.
  bool autoJumpToLast = true;

  friend FIELDS_OF(ScreenLoggerView, Component, logViewTemplate, list, focusedLogView,
                   focusedScrollView, focusedContainerElement, config, heightCalculationText,
                   objectsToEnableOnFocus, objectsToDisableOnFocus)
};

// Three switches and a text that say which lines are seen.
class ScreenLoggerFilterView : public Component {
 public:
  static void Describe(Type<ScreenLoggerFilterView>& type);
  void OnStarted() override;
  void UpdateContainString(std::string text);
  // Clears the widgets and has the service return to its default filter, while reset does the
  // first part alone.
  void ResetFilter();

 private:
  void reset();
  // Builds the filter from all the widgets each time, so a change to one keeps what the others
  // say.
  void apply();

  Ref<Toggle> debugSeverityToggle;
  Ref<Toggle> warningSeverityToggle;
  Ref<Toggle> errorSeverityToggle;
  Ref<TextInput> inputField;
  // The last text received through UpdateContainString; apply reads this and not the input field.
  std::string filterString;

  friend FIELDS_OF(ScreenLoggerFilterView, Component, debugSeverityToggle, warningSeverityToggle,
                   errorSeverityToggle, inputField)
};

// For buttons.
class ScreenLoggerControllerIndicator : public Component {
 public:
  static void Describe(Type<ScreenLoggerControllerIndicator>& type);
  // Copies the lines that pass the active filter, not the whole store.
  void CopyLog();
  // Empties the service's store, so lines hidden by the filter are gone too.
  void ClearLogs();

 private:
  friend FIELDS_OF(ScreenLoggerControllerIndicator, Component)
};

}  // namespace client
