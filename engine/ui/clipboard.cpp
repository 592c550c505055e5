/*
 * Passes text to and from two connected functions, or keeps it in a string of the program where
 * none is connected.
 */
#include "engine/ui/clipboard.h"

#include <utility>

namespace engine {
namespace {

std::string own;
std::function<std::string()> readSystem;
std::function<void(const std::string&)> writeSystem;

}  // namespace

std::string Clipboard::Text() { return readSystem ? readSystem() : own; }

void Clipboard::SetText(const std::string& text) {
  // The cast makes both branches void, as the operator needs.
  writeSystem ? writeSystem(text) : void(own = text);
}

void Clipboard::Connect(std::function<std::string()> read,
                        std::function<void(const std::string&)> write) {
  readSystem = std::move(read);
  writeSystem = std::move(write);
}

}  // namespace engine
