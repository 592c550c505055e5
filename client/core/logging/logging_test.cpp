/*
 * Runs lines through the log and checks what arrives at the other end. The fixture resets the log
 * around a test, because its sinks and the engine's listener are static and one test would
 * otherwise see those of another. A local sink turns each line into "Severity [tags] text", so a
 * test can compare whole lists. The cases go from the log to its sinks, from the log to the
 * engine, from the engine back into the log, and end with the text formats.
 */
#include <gtest/gtest.h>

#include <cstdlib>
#include <thread>

#include "client/core/logging/application_message_adapter.h"
#include "client/core/logging/engine_logger.h"
#include "client/core/logging/formatters.h"
#include "engine/time/clock.h"

namespace client {
namespace {

struct Sink : ILogger {
  std::vector<std::string> Lines;
  void Log(const std::string& message, LogSeverity severity, const LogTags& tags) override {
    Lines.push_back(base::NameOf(severity) + " " + TagFormatter::FormatTags(message, tags));
  }
};
using Lines = std::vector<std::string>;

class Logging : public testing::Test {
 protected:
  Logging() { Brackwenlog::Init(); }
  ~Logging() override {
    Brackwenlog::Init();
    // The listener holds a reference to a local of its test, so it has to go before anyone writes
    // again.
    base::Log::SetListener({});
  }
};

TEST_F(Logging, EachSinkGetsWhatIsGraveEnough) {
  Sink all, warnings;
  Brackwenlog::AddLogger(all, LogSeverity::Debug);
  Brackwenlog::AddLogger(warnings, LogSeverity::Warning);
  Brackwenlog::LogDebug("x", {"A", "B"});
  Brackwenlog::LogWarning("y");
  Brackwenlog::RemoveLogger(warnings);
  Brackwenlog::LogError("z");
  EXPECT_EQ(all.Lines, (Lines{"Debug [A] [B] x", "Warning y", "Error z"}));
  EXPECT_EQ(warnings.Lines, Lines{"Warning y"});
}

TEST_F(Logging, TheEnginesLogGetsEachLineOnce) {
  Lines written;
  base::Log::SetListener([&](base::LogKind kind, std::string_view text, std::string_view) {
    written.push_back(base::NameOf(kind) + " " + std::string(text));
  });
  EngineLogger logger;
  logger.Log("x", LogSeverity::Debug, {"A", "B"});
  logger.Log("y", LogSeverity::Error, {});
  // This line already bears the logger's own mark, and the next one carries the tag of messages
  // that came from the engine. Neither is written, so two of the four lines arrive.
  logger.Log("[EngineLogger] x", LogSeverity::Debug, {});
  logger.Log("from the engine", LogSeverity::Error, {"Application", "Error"});
  EXPECT_EQ(written, (Lines{"Log [A] [B] [EngineLogger] x", "Error [EngineLogger] y"}));
}

TEST_F(Logging, EngineMessagesComeAFewInAFrame) {
  Sink sink;
  EngineLogger console;
  Brackwenlog::AddLogger(sink, LogSeverity::Debug);
  Brackwenlog::AddLogger(console, LogSeverity::Debug);
  ApplicationMessageToBrackwenlogAdapter adapter(
      3, {base::LogKind::Assert, base::LogKind::Warning, base::LogKind::Log});
  adapter.Activate();
  // Written on another thread and joined, so the five wanted messages are waiting before the first
  // Update.
  std::thread([] {
    base::Log::Write(base::LogKind::Error, "not asked for");
    base::Log::Write(base::LogKind::Assert, "0", "here");
    for (int i = 1; i < 5; ++i) base::Log::Write(base::LogKind::Log, std::to_string(i));
  }).join();
  adapter.Update();
  EXPECT_EQ(sink.Lines,
            (Lines{"Error [Application] [Assert] 0 at here", "Debug [Application] [Log] 1 at ",
                   "Debug [Application] [Log] 2 at "}));
  // With 3 a frame, five messages take two updates: 3, then 2. The third would bring echoes, had
  // the console sink's own writing come back through the adapter.
  adapter.Update();
  adapter.Update();
  EXPECT_EQ(sink.Lines.size(), 5u) << "nothing came back from the console";
  EXPECT_EQ(sink.Lines.back(), "Debug [Application] [Log] 4 at ");
}

TEST_F(Logging, Formats) {
  std::string text = "x";
  TagFormatter::PrependTags(text, {"a", "b"});
  EXPECT_EQ(text, "[b] [a] x");

  // The format uses local time, so the zone is fixed to get the same texts on any machine.
  setenv("TZ", "UTC", 1);
  tzset();
  struct Case {
    int64_t Seconds;
    const char* Text;
  };
  for (const Case& each : {Case{1767445509, "[03/01/26][01:05:09]x"},    // 13:05:09
                           Case{1104537600, "[01/01/5][12:00:00]x"}}) {  // midnight
    engine::Time::SetUtc(each.Seconds * 1000);
    EXPECT_EQ(TimestampFormatter::FormatTime("x"), each.Text);
  }
}

}  // namespace
}  // namespace client
