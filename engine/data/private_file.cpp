#include "engine/data/private_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <filesystem>

#include "base/log.h"

namespace engine {
namespace {

// Until the bytes are on the disk, a crash would leave an empty file under the new name.
bool Write(const std::string& name, std::string_view text) {
  const int file = open(name.c_str(), O_WRONLY | O_CREAT | O_TRUNC, 0600);
  if (file < 0) return false;
  bool isGood = true;
  while (isGood && !text.empty()) {
    const ssize_t count = write(file, text.data(), text.size());
    if (count > 0) text.remove_prefix(static_cast<size_t>(count));
    isGood = count > 0;
  }
  isGood = fsync(file) == 0 && isGood;
  return close(file) == 0 && isGood;
}

}  // namespace

bool WritePrivateFile(const std::string& name, std::string_view text) {
  const std::string fresh = name + ".new";
  std::error_code error;
  bool isGood = Write(fresh, text);
  if (isGood) {
    std::filesystem::rename(fresh, name, error);
    isGood = !error;
  }
  if (!isGood) base::Log::Write(base::LogKind::Error, name + " can't be written");
  return isGood;
}

}  // namespace engine
