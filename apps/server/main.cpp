// The server, for many devices.
#include <fcntl.h>
#include <sys/file.h>

#include <atomic>
#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "apps/server/options.h"
#include "base/error.h"
#include "base/log.h"
#include "server/net/certificate.h"
#include "server/net/listener.h"
#include "server/net/server_threads.h"
#include "server/server.h"
#include "simulation/play/match_setup.h"

namespace {

std::atomic<bool> isWanted = true;  // free of locks, as signals need it

// The data files stand beside the program.
std::string AssetsFolder() {
  // The link leads to the program itself, whatever the working directory is: /opt/game/bin/server
  // finds /opt/game/assets. Only if that folder is missing is "assets" looked up from the working
  // directory.
  const auto program = std::filesystem::read_symlink("/proc/self/exe");
  const auto folder = program.parent_path().parent_path() / "assets";
  return std::filesystem::exists(folder) ? folder.string() : "assets";
}

// Makes the certificate at the first start, and says how others get to trust it. One that was given is
// known to whoever gave it.
void PrepareCertificate(server::program::Options& options) {
  if (!options.Certificate.empty()) return;
  // The first name goes into the address that is printed for other devices, so the list must not
  // be empty.
  const std::vector<std::string> names = server::NamesOfThisMachine();
  options.Certificate = options.Data + "/certificate.pem";
  options.Key = options.Data + "/key.pem";
  // The certificate and its key only work as a pair, so both are made anew if one is missing.
  // Otherwise the old ones stay, as devices that hold a copy of the certificate would no longer
  // trust a new one.
  if (!std::filesystem::exists(options.Certificate) || !std::filesystem::exists(options.Key))
    server::MakeCertificate(options.Certificate, options.Key, names);
  std::printf(
      "Other devices enter this in assets/settings/backend.json:\n"
      "  \"URI_PROD\": \"https://%s:%d\", \"Certificate\": \"certificate.pem\"\n"
      "and get a copy of %s beside it.\n",
      names.front().c_str(), options.Port, options.Certificate.c_str());

  // Gathers the further names by which other devices might reach this machine. Those for the
  // machine itself are left out, as on another device they would lead back to that device.
  std::string others;
  for (const std::string& name : names) {
    // A certificate from an earlier start may lack a name or address that the machine has got
    // since. It isn't replaced here, because that would shut out the devices that already have a
    // copy.
    if (!server::IsCertificateFor(options.Certificate, name))
      std::printf("The certificate isn't good for %s. To have a new one made, delete %s.\n",
                  name.c_str(), options.Certificate.c_str());
    if (name != names.front() && name != "localhost" && name != "127.0.0.1" && name != "::1")
      others += " " + name;
  }
  if (!others.empty())
    std::printf("Where that name isn't known, this machine is:%s\n", others.c_str());
  // Few home networks tell a phone their computers' names.
  for (const std::string& name : names)
    if (name.find_first_not_of("0123456789.") == name.npos && name != "127.0.0.1")
      std::printf(
          "Phones play here with the package that this makes:\n"
          "  ./run --phone --server https://%s:%d --certificate %s\n",
          name.c_str(), options.Port, options.Certificate.c_str());
}

// Else two friends who search at the same time wonder why they never meet.
void TellWhoMeets(const server::Content::MatchmakingEntries& rules) {
  if (rules.MatchesAgainstBotsFirst > 0)
    std::printf(
        "After the first lesson, each player's first %d matches are against bots with people's\n"
        "names. To meet at once, set MatchesAgainstBotsFirst in assets/server/matchmaking.json to\n"
        "0, and start this again.\n",
        rules.MatchesAgainstBotsFirst);
  std::printf("Whoever searches alone for %d seconds gets a bot, too.\n",
              rules.FallbackToBotAfterSeconds);
}

// A second server with the same accounts would take the first one's matches for broken off ones, and
// settle them. The system gives the lock back, however this program ends.
void LockFolder(const std::string& folder) {
  // Stays open on purpose until the program ends, because closing it would give up the lock.
  // O_CLOEXEC keeps it from programs started by this one, which could otherwise hold the lock
  // longer than the server runs.
  const int file = open((folder + "/lock").c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);
  if (file < 0) throw base::Error(folder + " can't be written");
  // LOCK_NB makes a second server fail at once with a message, where it would otherwise wait
  // silently for the first to end.
  if (flock(file, LOCK_EX | LOCK_NB) != 0)
    throw base::Error("A server is already running with the accounts in " + folder);
}

// Runs the server until a signal asks it to stop. It takes its own copy of the options, since
// PrepareCertificate fills in the paths.
void Run(server::program::Options options) {
  server::AllowOpenFiles();
  std::filesystem::create_directories(options.Data);
  // Has to come after the folder is made and before the server opens the accounts in it.
  LockFolder(options.Data);
  const std::string assets = AssetsFolder();
  auto server = std::make_unique<server::Server>(
      server::ServerSettings{.Database = options.Data + "/accounts.db",
                             .Content = assets + "/server",
                             .MatchAssets = simulation::LoadMatchAssets(assets + "/match"),
                             .IsDevelopment = options.IsDevelopment,
                             .IsAmongStrangers = true});
  // Must come before the listener, which gets the paths set here. In development there is no
  // certificate, and the address is plain http on this machine only.
  if (!options.IsDevelopment) PrepareCertificate(options);
  server::Listener listener(*server,
                            {.Port = options.Port,
                             .Certificate = options.IsDevelopment ? "" : options.Certificate,
                             .Key = options.Key,
                             .AlsoBelowDev = options.IsDevelopment,
                             .Pages = options.Pages});
  TellWhoMeets(server->Matchmaking());
  std::printf("Listening at %s:%d\n",
              options.IsDevelopment ? "http://127.0.0.1" : "https://0.0.0.0", listener.Port());
  // Output to a file or a pipe is buffered, and the program now runs on for long. Without this the
  // lines above might not show until it ends.
  std::fflush(stdout);

  {
    // The block sets the order of the end: first the listener stops, then the threads go, and only
    // then is everything written.
    const server::ServerThreads threads(*server);
    while (isWanted) std::this_thread::sleep_for(std::chrono::milliseconds(100));
    listener.Stop();
  }
  // Tries again each second while something couldn't be written. WriteAll runs before patience is
  // looked at, so there are up to 11 attempts with 10 seconds of waiting between them, and then
  // the program ends regardless.
  for (int patience = 10; !server->WriteAll() && patience > 0; --patience)
    std::this_thread::sleep_for(std::chrono::seconds(1));
  server.reset();
}

}  // namespace

int main(int count, char** arguments) {
  // A signal handler may do very little, so it only sets the flag, which Run looks at every 100
  // milliseconds. As it is in place before Run begins, a signal during the start also leads
  // through the orderly end.
  std::signal(SIGINT, [](int) { isWanted = false; });
  std::signal(SIGTERM, [](int) { isWanted = false; });
  base::Log::WritePlainLines();
  try {
    const auto options = server::program::ReadOptions({arguments + 1, arguments + count});
    if (options.IsHelp) {
      std::fputs(server::program::Help, stdout);
    } else {
      Run(options);
    }
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
