/*
 * Shows the log as a list of rows, opens one line in full and lets the user filter, copy and
 * clear. The page registers with the logger service, which pushes lines in through AddLog and
 * Refresh; the recycling list then asks the page for the count, heights and rows. The filter
 * widgets and buttons don't touch the page but talk to the service, which refreshes it in turn.
 * Focusing a line stores the scroll position, and the next enabling of the page puts it back.
 */
#include "client/core/dev/screen_logger_view.h"

#include "client/core/services/service_locator.h"
#include "client/core/util/generic_extensions.h"
#include "engine/scene/type.h"
#include "engine/ui/clipboard.h"

namespace client {

REGISTER_TYPE(ScreenLoggerLogView)
REGISTER_TYPE(ScreenLoggerView)
REGISTER_TYPE(ScreenLoggerFilterView)
REGISTER_TYPE(ScreenLoggerControllerIndicator)

// ---- a row

void ScreenLoggerLogView::Show(const LogContainer& line, bool isEven,
                               const ScreenLoggerViewConfig& config, std::function<void()> focus) {
  logText->SetText(line.FormattedMessage);
  // A severity that is neither warning nor debug gets the error colour.
  logIcon->SetColor(line.Severity == LogSeverity::Warning ? config.WarningLogIconColor
                    : line.Severity == LogSeverity::Debug ? config.DebugLogIconColor
                                                          : config.ErrorLogIconColor);
  backgroundImage->SetColor(isEven ? config.LogBackgroundImageEvenColor
                                   : config.LogBackgroundImageOddColor);
  onFocused = std::move(focus);
}

// ---- the page

void ScreenLoggerView::Describe(Type<ScreenLoggerView>& type) {
  type.Operation("JumpToLast", &ScreenLoggerView::JumpToLast);
  type.Operation("UnfocusLog", &ScreenLoggerView::UnfocusLog);
  type.Operation("CopyFocusedLog", &ScreenLoggerView::CopyFocusedLog);
}

// The source has to be set before OnStarted, where registering makes the service call Refresh at
// once and so reload the list.
void ScreenLoggerView::OnCreated() { list->SetSource(this); }

void ScreenLoggerView::OnStarted() {
  ServiceLocator::ScreenLoggerService().RegisterLoggerView(*this);
  list->View().Scrolled.Add(this, &ScreenLoggerView::onScrolled);
}

// Frees the place for the next page, since the service throws when a second view registers. It
// also puts the default filter back.
void ScreenLoggerView::OnDestroyed() { ServiceLocator::ScreenLoggerService().ClearLoggerView(); }

// The list knows its size once this frame has been drawn.
void ScreenLoggerView::OnEnabled() {
  GenericExtensions::NextFrame(*this, [this] {
    list->Reload(1);
    // An index still set here means that a line was in focus, so the list returns to where the
    // user left it and not to the end.
    if (focusedDataIndex < 0) return;
    focusedDataIndex = -1;
    list->SetScrollPosition(positionBeforeFocus);
  });
}

// Where all lines are seen, the last one is.
void ScreenLoggerView::onScrolled(Vector2) {
  const bool fits = list->Length() <= list->View().WindowRect().Size().Y;
  // Anything within the last hundredth of the way counts as the end, and new lines then pull the
  // list along.
  autoJumpToLast = fits || list->Part() > 0.99f;
}

void ScreenLoggerView::JumpToLast() {
  if (focusedDataIndex >= 0) {  // the list comes back, and not to where it was
    // Cleared before UnfocusLog so that, if that enables the page again, OnEnabled leaves the list
    // at its end and doesn't restore the old position.
    focusedDataIndex = -1;
    UnfocusLog();
  }
  list->Reload(1);
  autoJumpToLast = true;
}

void ScreenLoggerView::AddLog(const LogContainer& line) {
  logContainers.push_back(line);
  if (autoJumpToLast) return list->Reload(1);
  // The position is kept as a distance, because the same share of a longer list lies further down:
  // halfway is 500 of 1000 but 550 of 1100. A reader who has scrolled up thus stays at the same
  // line.
  const float position = list->ScrollPosition();
  list->Reload(list->Part());
  list->SetScrollPosition(position);
}

void ScreenLoggerView::Refresh(std::vector<LogContainer> lines) {
  // Taken before the lines are swapped, while the list still stands for the old ones. An empty
  // list starts over at 0.
  const float part = lines.empty() ? 0 : list->Part();
  logContainers = std::move(lines);
  list->Reload(part);
}

// Measures at the label's present width, since the width decides how the text wraps.
float ScreenLoggerView::heightOf(const std::string& text) const {
  return heightCalculationText->PreferredSize(text, heightCalculationText->Rect().Rect().Size.X).Y;
}

float ScreenLoggerView::GetCellViewSize(RecyclingList&, int dataIndex) {
  const std::string& text = logContainers[static_cast<size_t>(dataIndex)].FormattedMessage;
  // Only the height is limited; the row still gets its whole text. If the limit is 300 and the
  // byte at index 300 continues a character, end moves on to 301, or further for a longer one.
  size_t end = std::min(text.size(), static_cast<size_t>(config.MaxLogStringLength));
  while (end < text.size() && (text[end] & 0xC0) == 0x80) ++end;  // no character is cut in two
  return heightOf(text.substr(0, end));
}

ListCell& ScreenLoggerView::GetCellView(RecyclingList& rows, int dataIndex, int) {
  ScreenLoggerLogView& row = rows.TakeCell(*logViewTemplate);
  // Cells are reused, so Show has to set everything that differs between rows, the click callback
  // included.
  row.Show(logContainers[static_cast<size_t>(dataIndex)], dataIndex % 2 == 0, config,
           [this, dataIndex] { focusLog(dataIndex); });
  return row;
}

void ScreenLoggerView::focusLog(int index) {
  const LogContainer& line = logContainers[static_cast<size_t>(index)];
  // No callback is given, so a click on the line in full does nothing.
  focusedLogView->Show(line, true, config, nullptr);
  focusedScrollView->SetNormalizedPosition({0, 1});
  focusedContainerElement->SetMinimum({-1, heightOf(line.FormattedMessage)});
  focusedText = line.FormattedMessage;
  focusedDataIndex = index;
  // Has to be read before the objects are switched and the list is reloaded, as either may move
  // it.
  positionBeforeFocus = list->ScrollPosition();
  for (const auto& each : objectsToEnableOnFocus) each->SetActive(true);
  for (const auto& each : objectsToDisableOnFocus) each->SetActive(false);
  list->Reload(list->Part());
}

// Leaves focusedDataIndex as it is: OnEnabled needs it to restore the position and clears it
// afterwards.
void ScreenLoggerView::UnfocusLog() {
  for (const auto& each : objectsToEnableOnFocus) each->SetActive(false);
  for (const auto& each : objectsToDisableOnFocus) each->SetActive(true);
  list->Reload(list->Part());
}

void ScreenLoggerView::CopyFocusedLog() {
  if (focusedDataIndex >= 0) Clipboard::SetText(focusedText);
}

// ---- the filter

void ScreenLoggerFilterView::Describe(Type<ScreenLoggerFilterView>& type) {
  type.Operation("UpdateContainString", &ScreenLoggerFilterView::UpdateContainString);
  type.Operation("ResetFilter", &ScreenLoggerFilterView::ResetFilter);
}

void ScreenLoggerFilterView::OnStarted() {
  // The widgets are set before the listeners are added, so starting sends one filter to the
  // service.
  reset();
  for (const auto& toggle : {debugSeverityToggle, warningSeverityToggle, errorSeverityToggle})
    toggle->Changed.Add(this, [this](bool) { apply(); });
}

void ScreenLoggerFilterView::reset() {
  filterString.clear();
  for (const auto& toggle : {debugSeverityToggle, warningSeverityToggle, errorSeverityToggle})
    toggle->SetOnWithoutEvent(true);
  inputField->SetTextWithoutEvent("");
  apply();
}

void ScreenLoggerFilterView::apply() {
  const auto flag = [](const Ref<Toggle>& toggle, LogSeverity severity) {
    // Each switch that is on adds its bit. With all three off the flag is 0, and no line passes.
    return toggle->IsOn() ? static_cast<int>(severity) : 0;
  };
  ServiceLocator::ScreenLoggerService().SetFilter(
      {.SeveritiesFlag = flag(debugSeverityToggle, LogSeverity::Debug) |
                         flag(warningSeverityToggle, LogSeverity::Warning) |
                         flag(errorSeverityToggle, LogSeverity::Error),
       .ContainedString = filterString});
}

void ScreenLoggerFilterView::UpdateContainString(std::string text) {
  filterString = std::move(text);
  apply();
}

void ScreenLoggerFilterView::ResetFilter() {
  // This sends the filter of the cleared widgets first; the service's default then replaces it and
  // has the last word.
  reset();
  ServiceLocator::ScreenLoggerService().ResetFilter();
}

// ---- buttons

void ScreenLoggerControllerIndicator::Describe(Type<ScreenLoggerControllerIndicator>& type) {
  type.Operation("CopyLog", &ScreenLoggerControllerIndicator::CopyLog);
  type.Operation("ClearLogs", &ScreenLoggerControllerIndicator::ClearLogs);
}

void ScreenLoggerControllerIndicator::CopyLog() { ServiceLocator::ScreenLoggerService().CopyLog(); }
void ScreenLoggerControllerIndicator::ClearLogs() {
  ServiceLocator::ScreenLoggerService().ClearLogs();
}

}  // namespace client
