// What the compiler doesn't check about the project's own files.
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <optional>
#include <set>
#include <sstream>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace base {
namespace {

using Folders = std::set<std::string, std::less<>>;

// What the files of each folder may include besides their own folder's.
const std::map<std::string, Folders, std::less<>> arrows = {
    {"base", {}},
    {"lockstep", {"base"}},
    {"simulation", {"lockstep", "base"}},
    {"engine", {"base"}},
    {"protocol", {"base"}},
    {"client", {"protocol", "engine", "simulation", "lockstep", "base"}},
    {"server", {"protocol", "simulation", "lockstep", "base"}},
    {"apps", {"server", "client", "protocol", "engine", "simulation", "lockstep", "base"}},
    {"bench", {"apps", "server", "client", "protocol", "engine", "simulation", "lockstep", "base"}},
};

// Inside client/ a folder includes its own layer and those before it, and from every folder the interface of
// a service, i_NAME.h.
const std::vector<Folders> clientLayers = {{"core"},     {"presentation"}, {"match", "hud"},
                                           {"online"},   {"meta"},         {"flow"},
                                           {"tutorial"}, {"startup"}};

// Who includes what against that order all the same. Mend one, and take it out.
const std::set<std::pair<std::string, std::string>> againstTheOrder = {
    {"client/core/analytics/analytics_utils.cpp", "client/online/game_data/booster_inventory.h"},
    {"client/core/analytics/app_analytics_events.h",
     "client/presentation/screen_transition_data.h"},
    {"client/core/analytics/app_analytics_events.h", "client/presentation/screen_type.h"},
    {"client/core/attribution/attribution_service.cpp", "client/online/identity/login_state.h"},
    {"client/core/audio/i_sfx_service.h", "client/match/bubble_set.h"},
    {"client/core/audio/sfx_component.h", "client/match/bubble_config.h"},
    {"client/core/behaviours/bound_bool.cpp", "client/match/player_utils.h"},
    {"client/core/dev/dev_menu_service.cpp", "client/flow/popups/dev_menu_screen.h"},
    {"client/core/dev/dev_menu_service.cpp", "client/presentation/popups/confirmation_popup.h"},
    {"client/core/dev/dev_menu_service_config.h", "client/flow/popups/dev_menu_section_selector.h"},
    {"client/core/util/user_utils.cpp", "client/match/bubble_set.h"},
    {"client/hud/notices/network_notification_bar.cpp", "client/online/rooms/relay_client.h"},
    {"client/hud/notices/network_notification_bar.cpp", "client/online/rooms/room_client.h"},
    {"client/hud/turns/battle_player_ui.h", "client/meta/leagues/league_view.h"},
    {"client/match/bubble_set.cpp", "client/meta/game_modes/game_mods_config.h"},
    {"client/match/bubble_set.cpp", "client/meta/rewards/reward_view_base.h"},
    {"client/match/bubble_set.cpp", "client/meta/trophy_road/league_progress_view.h"},
    {"client/match/player_utils_setup.cpp", "client/online/rooms/room_client.h"},
    {"client/meta/model/reward_utils.cpp", "client/flow/popups/unlock_screen.h"},
    {"client/meta/road/trophy_road_screen_controller.cpp",
     "client/flow/carousel/selected_booster_preview.h"},
    {"client/meta/road/trophy_road_screen_controller.h",
     "client/flow/menu/booster_selection_screen_controller.h"},
    {"client/meta/trophy_road/trophy_road_main_menu_view.cpp",
     "client/flow/carousel/boosters_selection.h"},
    {"client/meta/trophy_road/trophy_road_main_menu_view.cpp",
     "client/flow/menu/looking_for_opponent_view.h"},
    {"client/online/host/game_host_config.h", "client/meta/game_modes/game_mode_info_map.h"},
    {"client/online/host/game_host_config.h", "client/tutorial/tutorial_config.h"},
    {"client/online/host/game_host_service.h", "client/tutorial/tutorial_director.h"},
    {"client/online/host/game_over_host_listener.h", "client/meta/game_modes/game_mode_info_map.h"},
    {"client/presentation/display/version_display.cpp", "client/online/backend/comm.h"},
    {"client/presentation/previews/catwalk_tester.h", "client/match/bubble_set.h"},
    {"client/presentation/previews/render_3d_as_2d.cpp", "client/match/booster.h"},
    {"client/presentation/screen_manager.cpp", "client/flow/bars/bottom_bar_display.h"},
};

// Two devices must compute the same match, so these know no floating-point numbers. Only their
// tests do, and the files of this name, which convert for the client.
const Folders exact = {"lockstep", "simulation"};
// Compared with a slash before it, so it must be the complete file name.
const std::string conversions = "float_conversion.h";

// A page in a browser has one thread, which must never wait. Programs without a window may have more.
bool HasOneThread(const std::string& path) {
  // Starts of paths, each with its closing slash, so that a folder whose name merely begins alike
  // is not let through.
  constexpr std::string_view free[] = {"engine/device/", "server/net/", "apps/match/",
                                       "apps/server/", "bench/"};
  return !path.ends_with("_test.cpp") && std::ranges::none_of(free, [&](std::string_view start) {
    return path.starts_with(start);
  });
}

// What differs between platforms has folders of its own; but only the frame knows its memory.
bool IsForAllPlatforms(const std::string& path) {
  // Only these two subfolders are exempt. A file directly in engine/device/ still counts as one
  // for all platforms.
  return !path.starts_with("engine/device/desktop/") &&
         !path.starts_with("engine/device/browser/") && path != "lockstep/frame/memory.cpp";
}

// The layer that a file of client/ belongs to, counted from below; none for those above all.
std::optional<size_t> LayerOf(std::string_view path) {
  // The min keeps substr from throwing on a path shorter than "client/". For other folders the
  // result is meaningless, but the loop below checks the start of the path before using it.
  const std::string_view inside =
      path.substr(std::min(path.size(), std::string_view("client/").size()));
  for (size_t layer = 0; path.starts_with("client/") && layer < clientLayers.size(); ++layer)
    if (clientLayers[layer].contains(inside.substr(0, inside.find('/')))) return layer;
  // Also reached by a file directly in client/: for "client/a.h" the whole "a.h" is looked up as a
  // folder and not found.
  return {};
}

// Tells whether a file includes something from a higher layer of client/. It knows nothing of the
// listed exceptions, so the caller checks those, and the last test can ask whether an exception
// still applies.
bool IsAgainstTheOrder(std::string_view path, std::string_view target) {
  const std::string_view name = path.substr(path.rfind('/') + 1);
  const bool isFree = path.ends_with("_test.cpp") || path.ends_with("_test.h") ||
                      name.starts_with("test_") || name == "service_locator.cpp";
  const bool isInterface = target.substr(target.rfind('/') + 1).starts_with("i_");
  // An optional without a value is less than one with a value, so a target outside the layers
  // never counts. From meta (4) to flow (5) is against the order; between match and hud, both 2,
  // it is not.
  return !isFree && !isInterface && LayerOf(path) && LayerOf(target) > LayerOf(path);
}

// Digits and the underscore count as well, so this means a character of an identifier or a number.
// The cast is needed because isalnum is undefined for negative values, which a char beyond ASCII
// may have.
bool IsLetter(char c) { return std::isalnum(static_cast<unsigned char>(c)) || c == '_'; }

// The code with spaces in place of comments and of what stands in quotes.
std::string CodeOf(std::string text) {
  // Overwrites in place and leaves line breaks alone, so length and line numbers stay those of the
  // original text. FaultsIn relies on that to walk both side by side. An end beyond the text is
  // cut to its size; the return value is where scanning goes on.
  auto blank = [&](size_t from, size_t to) {
    for (to = std::min(to, text.size()); from < to; ++from)
      if (text[from] != '\n') text[from] = ' ';
    return from;
  };
  // Gives the position just after the end mark, or the end of the text where the mark is missing.
  auto behind = [&](std::string_view end, size_t from) {
    size_t found = text.find(end, from);
    return found == std::string::npos ? text.size() : found + end.size();
  };
  for (size_t i = 0; i < text.size();) {
    std::string_view rest = std::string_view(text).substr(i);
    // Distinguishes the quote in 1'000 from the start of a character, and an R that ends a longer
    // name from a raw string.
    bool inWord = i > 0 && IsLetter(text[i - 1]);
    if (rest.starts_with("//")) {
      i = blank(i, text.find('\n', i));
    } else if (rest.starts_with("/*")) {
      i = blank(i, behind("*/", i + 2));
    } else if (rest.starts_with("R\"") && !inWord) {
      // The end mark is built from what stands between the quote and the bracket: R"x( ends at
      // )x". Quotes and backslashes inside mean nothing, so this must come before the case of
      // ordinary quotes.
      i = blank(i, behind(")" + text.substr(i + 2, text.find('(', i) - i - 2) + "\"", i));
    } else if (text[i] == '"' || (text[i] == '\'' && !inWord)) {  // in a word: 1'000
      // A backslash takes the next character with it, so an escaped quote does not end the text.
      size_t end = i + 1;
      while (end < text.size() && text[end] != text[i]) end += text[end] == '\\' ? 2 : 1;
      i = blank(i, end + 1);
    } else {
      ++i;
    }
  }
  return text;
}

// Finds whole words only: "thread" is neither in thread_local nor in this_thread, because the
// underscore belongs to the word. After a partial match the search goes on one character further.
bool HasWord(std::string_view code, std::string_view word) {
  for (size_t at = code.find(word); at != code.npos; at = code.find(word, at + 1)) {
    size_t end = at + word.size();
    if ((at == 0 || !IsLetter(code[at - 1])) && (end == code.size() || !IsLetter(code[end])))
      return true;
  }
  return false;
}

// 1.5, .5 and 1e5, but neither 0x1e5 nor 1.5_fp: that one is exact.
bool HasFraction(std::string_view code) {
  for (size_t i = 0; i < code.size();) {
    // Cuts out one word at a time. A word that starts with a digit, or with a dot and a digit, may
    // contain further dots; others end at a dot. So 1.5f is one word, while a1.b becomes "a1" and
    // ".b".
    const size_t start = i;
    if (code[i] == '.') ++i;
    const bool isNumber = i < code.size() && code[i] >= '0' && code[i] <= '9';
    while (i < code.size() && (IsLetter(code[i]) || (isNumber && code[i] == '.'))) ++i;
    const std::string_view word = code.substr(start, i - start);
    // 2.f has the dot and 1e5 the e. In 1e-5 the word ends at the sign, but "1e" is enough. An
    // underscore marks a literal with a suffix such as _fp.
    if (isNumber && !word.starts_with("0x") && word.find('_') == word.npos &&
        word.find_first_of(".eE") != word.npos)
      return true;
    // Nothing was taken, as at a space or a bracket. Without this step the loop would stand still.
    if (i == start) ++i;
  }
  return false;
}

// g++ 12 destroys twice what a lambda holds by value within an awaited expression, up to its semicolon. A
// lambda that is named before it is fine. Tells the lines.
std::set<int> LinesWithHeldCopies(const std::string& code) {
  // A set, so several copies held on one line are told once.
  std::set<int> lines;
  constexpr std::string_view await = "co_await";
  for (size_t at = code.find(await); at != code.npos; at = code.find(await, at + 1)) {
    int depth = 0;
    // Follows the awaited expression from behind co_await. It ends at a semicolon outside all
    // brackets, or where depth falls below zero because a bracket opened before co_await closes.
    // Semicolons in a lambda's body lie deeper and don't end it.
    for (size_t i = at + await.size(); i < code.size() && depth >= 0; ++i) {
      if (code[i] == ';' && depth == 0) break;
      if (std::string_view("({[").find(code[i]) != std::string_view::npos) ++depth;
      if (std::string_view(")}]").find(code[i]) != std::string_view::npos) --depth;
      // The last character that is no space decides what a square bracket is: after a name, ")" or
      // "]" it is an index, as in a[b], and otherwise it opens a lambda. The search can't fail,
      // since co_await itself stands before.
      const char before = code[code.find_last_not_of(" \n", i - 1)];
      if (code[i] != '[' || IsLetter(before) || before == ')' || before == ']') continue;
      std::istringstream captures(code.substr(i + 1, code.find(']', i) - i - 1));
      // Skipping white space makes "this, &c" into "this" and "&c", both harmless here. What
      // remains is held by value, be it "text" or "=". Empty brackets yield nothing.
      for (std::string capture; std::getline(captures >> std::ws, capture, ',');)
        if (capture != "this" && !capture.starts_with('&'))
          lines.insert(1 + static_cast<int>(std::count(
                               code.begin(), code.begin() + static_cast<std::ptrdiff_t>(i), '\n')));
    }
  }
  return lines;
}

// Every fault as "file:line: what".
std::vector<std::string> FaultsIn(const std::string& path, const std::string& text) {
  // The folder is the first part of the path. It must be a key of arrows, as at() below throws for
  // any other once a different known folder is included.
  std::vector<std::string> faults;
  const std::string folder = path.substr(0, path.find('/'));
  const bool isExact =
      exact.contains(folder) && !path.ends_with("_test.cpp") && !path.ends_with("/" + conversions);
  // Words are looked up in this copy, where comments and quoted texts are blank. The held copies
  // are found in all of it at once, as an awaited expression may span lines.
  const std::string allCode = CodeOf(text);
  const std::set<int> heldCopies = LinesWithHeldCopies(allCode);
  std::istringstream lines(text), codeLines(allCode);
  std::string line, code;
  // Both streams advance together, which works because the copy has the same line breaks.
  for (int number = 1; std::getline(lines, line) && std::getline(codeLines, code); ++number) {
    auto fault = [&](const std::string& what) {
      faults.push_back(path + ":" + std::to_string(number) + ": " + what);
    };
    if (code.starts_with("#include")) {
      size_t quote = line.find('"');
      if (quote != line.npos) {
        // Read from the original line, since the file name is in quotes and therefore blank in the
        // copy.
        const std::string file = line.substr(quote + 1, line.rfind('"') - quote - 1);
        const std::string target = file.substr(0, file.find('/'));
        // For "b.h", which has no slash, the target is "b.h" itself and so no known folder. The
        // branches exclude each other: a quoted include gets one fault at most from them, and
        // layers are only compared once the folder is allowed.
        if (!arrows.contains(target)) {
          fault("includes start at the project's root");
        } else if (target != folder && !arrows.at(folder).contains(target)) {
          fault(folder + " must not know " + target);
        } else if (IsAgainstTheOrder(path, file) && !againstTheOrder.contains({path, file})) {
          fault("this folder comes before that of " + file);
        }
      }
      if (line.find("<nlohmann/") != line.npos && path != "base/json.cpp")
        fault("base/json.h is the project's JSON; the library takes seconds to compile");
      if (isExact && line.find("<cmath>") != line.npos) fault("no floating-point functions here");
    }
    // The three signs share one fault, so a line with both double and 1.5 is told once.
    if (isExact && (HasWord(code, "float") || HasWord(code, "double") || HasFraction(code)))
      fault("no floating-point numbers here, but in " + conversions);
    // Whole words again, so std::this_thread gives one fault and not a second for "thread".
    if (HasOneThread(path))
      for (const char* word : {"thread", "jthread", "this_thread"})
        if (HasWord(code, word)) fault("engine/device/background.h works beside the program");
    if (IsForAllPlatforms(path))
      for (const char* word : {"__EMSCRIPTEN__", "__ANDROID__", "__APPLE__", "__linux__", "_WIN32"})
        if (HasWord(code, word))
          fault("what a platform does belongs into its folder of engine/device/");
    if (heldCopies.contains(number))
      fault("g++ 12 destroys twice what a lambda holds within co_await: name it before");
    if (HasWord(code, "setlocale")) fault("under a German locale the C library prints 0,1");
  }
  return faults;
}

// Runs FaultsIn on small made-up files. Path decides which rules apply; Fault is the start of the
// one message expected, from the colon behind the path, or empty where the text must pass.
TEST(Sources, FaultsAreFoundWhereTheyAre) {
  struct Case {
    std::string Path, Text, Fault;
  };
  // These samples stand in quotes, so CodeOf blanks them when HaveNoFaults comes to this very
  // file.
  for (const Case& each : std::vector<Case>{
           {"engine/a.cpp", "#include \"base/log.h\"\n#include \"engine/b.h\"\n#include <cmath>",
            ""},
           {"engine/a.cpp", "\n#include \"lockstep/b.h\"", ":2: engine must not know lockstep"},
           {"base/x/a_test.cpp", "#include \"client/b.h\"", ":1: base must not know client"},
           {"lockstep/a.h", "#include \"b.h\"", ":1: includes start at the project's root"},
           {"client/a.h", "#include <nlohmann/json.hpp>", ":1: base/json.h is the project's JSON"},
           {"engine/a.h", "float a = 1.5f;  // setlocale", ""},
           {"engine/a.h", "setlocale(0, \"\");", ":1: under a German locale"},
           {"client/meta/a.h", "#include \"client/hud/b.h\"\n#include \"client/flow/i_b.h\"", ""},
           {"client/meta/a.h", "\n#include \"client/flow/x/b.h\"",
            ":2: this folder comes before that of client/flow/x/b.h"},
           {"client/meta/a_test.cpp", "#include \"client/flow/b.h\"", ""},
           {"client/a.cpp", "thread_local int a;\nstd::thread b;",
            ":2: engine/device/background.h"},
           {"client/a.cpp", "co_await Until(a[b], [this, &c] { return c; });\nauto d = [e] {};",
            ""},
           {"client/a.cpp", "co_await All(\n  Run([this] { f(); g(); }), Run([this, text] {}));",
            ":2: g++ 12 destroys twice"},
           {"client/a.cpp", "x = co_await Until([=] { return y; });", ":1: g++ 12 destroys twice"},
           {"engine/device/desktop/a.cpp", "std::thread a;\n#ifdef __linux__", ""},
           {"engine/device/a.cpp", "#ifdef __EMSCRIPTEN__", ":1: what a platform does"},
           {"lockstep/a.cpp", "#include <cmath>", ":1: no floating-point functions"},
           {"lockstep/a.cpp", "/* double\n double */ int a;\ndouble b;",
            ":3: no floating-point numbers"},
           {"simulation/a.h", "static_cast<float>(1'000)", ":1: no floating-point numbers"},
           {"simulation/a.h", "auto a = 2.f;", ":1: no floating-point numbers"},
           {"simulation/a.h", "int a = 1e5;", ":1: no floating-point numbers"},
           {"simulation/a.h", "auto a = .25;", ":1: no floating-point numbers"},
           {"simulation/a.h",
            "a1.b = c[0].d + Double(\"1.5\", '\"', 1'0, R\"(\"1.5)\"); f(a...); 0x1e5 - 0.5_fp",
            ""},
           {"simulation/a_test.cpp", "double a = 1.5;", ""},
           {"lockstep/math/float_conversion.h", "float a;", ""},
       }) {
    std::vector<std::string> faults = FaultsIn(each.Path, each.Text);
    if (each.Fault.empty()) {
      EXPECT_EQ(faults, std::vector<std::string>()) << each.Text;
    } else {
      // Exactly one, so a sample that breaks a second rule by accident fails too. It must be an
      // ASSERT, as the next line takes the first element.
      ASSERT_EQ(faults.size(), 1u) << each.Text;
      EXPECT_TRUE(faults[0].starts_with(each.Path + each.Fault)) << faults[0];
    }
  }
}

// Applies the rules to the real files. Paths are relative to the working directory, which must be
// the project's root for them to start with a folder from arrows.
TEST(Sources, HaveNoFaults) {
  int count = 0;
  for (const auto& [folder, known] : arrows) {
    // Skipped where absent, as the iterator would throw.
    if (!std::filesystem::exists(folder)) continue;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      // Forward slashes on every platform, as the rules compare starts of paths with them.
      const std::string path = entry.path().generic_string();
      if (!path.ends_with(".h") && !path.ends_with(".cpp")) continue;
      std::ifstream file(path);
      // Reports and goes on, so one run shows the faults of all files.
      for (const auto& fault : FaultsIn(path, {std::istreambuf_iterator(file), {}}))
        ADD_FAILURE() << fault;
      ++count;
    }
  }
  // Started elsewhere, the loops would find no folder and the test would pass without having read
  // anything.
  EXPECT_GT(count, 10) << "tests run in the project's folder";
}

// Keeps the list of exceptions short: an entry fails once its file no longer has the include, or
// once the layers allow it. A file that was moved or deleted reads as empty text and fails as
// well.
TEST(Sources, ExceptionsAreStillNeeded) {
  for (const auto& [path, target] : againstTheOrder) {
    std::ifstream file(path);
    const std::string text{std::istreambuf_iterator(file), {}};
    EXPECT_TRUE(IsAgainstTheOrder(path, target) &&
                text.find("#include \"" + target + '"') != text.npos)
        << path << " no longer includes " << target;
  }
}

}  // namespace
}  // namespace base
