/*
 * Checks both ends of the log: the listener gets kind, text and stack on the writing thread, and
 * standard error gets the line. Plain lines come last, as nothing switches them off again.
 */
#include "base/log.h"

#include <gtest/gtest.h>

#include <thread>
#include <vector>

namespace base {
namespace {

TEST(Log, TellsTheListenerOnTheWritersThread) {
  std::vector<std::string> lines;
  std::thread::id thread;
  Log::SetListener([&](LogKind kind, std::string_view text, std::string_view stack) {
    lines.push_back(NameOf(kind) + "|" + std::string(text) + "|" + std::string(stack));
    thread = std::this_thread::get_id();
    // A listener may write, and may take itself away.
    Log::SetListener(nullptr);
    Log::Write(LogKind::Log, "not heard");
  });
  testing::internal::CaptureStderr();
  std::thread writer([] { Log::Write(LogKind::Exception, "broken", "at f"); });
  // Taken before join(), after which the thread object has no id any more.
  const std::thread::id writerThread = writer.get_id();
  writer.join();
  EXPECT_EQ(testing::internal::GetCapturedStderr(), "Exception: broken\nLog: not heard\n");
  EXPECT_EQ(lines, std::vector<std::string>{"Exception|broken|at f"});
  EXPECT_EQ(thread, writerThread);
}

// Last: it stays so.
TEST(Log, StrangersHaveNoSayInTheTerminal) {
  const auto written = [](const std::string& text) {
    testing::internal::CaptureStderr();
    Log::Write(LogKind::Log, text);
    return testing::internal::GetCapturedStderr();
  };
  const std::string rows = "two\nrows " + std::string(600, 'x');
  EXPECT_EQ(written(rows), "Log: " + rows + "\n");
  Log::WritePlainLines();
  EXPECT_EQ(written("\x1B[31mred\r\n\x7F\u009B2J Mïla ☀ \u00A0"),
            "Log: ?[31mred????2J Mïla ☀ \u00A0\n");
  // "Log: " and 494 letters make 499 bytes. The three-byte sun would cross the limit of 500, so it
  // is dropped whole.
  EXPECT_EQ(written(std::string(494, 'x') + "☀"), "Log: " + std::string(494, 'x') + "\n");
  EXPECT_EQ(written(std::string(15'000, 'x')), "Log: " + std::string(495, 'x') + "\n");
}

}  // namespace
}  // namespace base
