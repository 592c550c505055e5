/*
 * Turns the words of the command line into an Options, with defaults for what is left out, and
 * holds the text that --help points to. ReadOptions goes through the arguments once, and the first
 * one that it can't use ends it with a base::Error. What depends on several options, or on one
 * being absent, is settled after the loop, once all of them are known.
 */
#include "apps/server/options.h"

#include <charconv>
#include <cstdlib>

#include "base/error.h"

namespace server::program {

const char* const Help =
    R"(The server: accounts, rewards and rooms for many devices.

  ./run --server [--port N] [--data FOLDER] [--certificate FILE --key FILE]
                 [--page ADDRESS]... [--development]

  --port          3000 when left out
  --data          where accounts are kept; a folder of the user's own when left out
  --certificate   PEM files to prove who this is. Without them the server makes its own at its
  --key           first start, and says how other devices get to trust it
  --page          from where a page may play here, as https://example.org; that of the phone's
                  package always may
  --development   plain HTTP for this machine alone, also below /dev, with the calls that change
                  accounts at will

Should accounts.db in the folder of --data ever break, the server asks for its last good copy. This makes
one, also while the server runs (FILE must not be there yet):

  sqlite3 accounts.db "VACUUM INTO 'FILE'"
)";

namespace {

// A variable that is set but empty counts as not set. Without either of them the folder lies below
// the working directory, as ./.local/share/glimmora-server.
std::string UsualFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data) return std::string(data) + "/glimmora-server";
  const char* home = std::getenv("HOME");
  return (home && *home ? std::string(home) : ".") + "/.local/share/glimmora-server";
}

}  // namespace

Options ReadOptions(const std::vector<std::string>& arguments) {
  Options options;
  for (size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    // Moves i on to the value, so that the loop doesn't take it for an option next. The name still
    // refers to the option itself. A "--port" at the very end throws here.
    const auto value = [&] {
      if (++i == arguments.size()) throw base::Error(name + " needs a value");
      return arguments[i];
    };
    if (name == "--port") {
      const std::string text = value();
      // The type of Port sets the range: 65536 is refused as too large, and "80x" because the
      // reading stops before its end.
      const auto read = std::from_chars(text.data(), text.data() + text.size(), options.Port);
      if (read.ec != std::errc() || read.ptr != text.data() + text.size())
        throw base::Error("\"" + text + "\" is no port");
    } else if (name == "--data") {
      options.Data = value();
    } else if (name == "--certificate") {
      options.Certificate = value();
    } else if (name == "--key") {
      options.Key = value();
    } else if (name == "--page") {
      options.Pages.push_back(value());
    } else if (name == "--development") {
      options.IsDevelopment = true;
    } else if (name == "--help") {
      options.IsHelp = true;
    } else {
      throw base::Error("there is no option " + name + "; see --help");
    }
  }
  // Passes with both or neither; an empty value counts as left out.
  if (options.Certificate.empty() != options.Key.empty())
    throw base::Error("--certificate and --key belong together");
  if (options.Data.empty()) options.Data = UsualFolder();
  return options;
}

}  // namespace server::program
