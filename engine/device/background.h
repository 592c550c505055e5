// Work beside the program.
//
//   std::future<Texture> picture = InBackground([=] { return Read(file); });
//
// On the desktop it has a thread of its own. A browser has none to give: there it is done when
// somebody asks for the result, so never wait for a result to be ready without asking for it.
#pragma once

#include <chrono>
#include <future>
#include <utility>

namespace engine {

extern const std::launch Background;  // of the platform

template <class Work>
auto InBackground(Work work) {
  return std::async(Background, std::move(work));
}

// Whether asking for it takes the program no longer than the work itself would.
template <class Result>
bool CanBeAsked(const std::future<Result>& result) {
  return result.wait_for(std::chrono::seconds(0)) != std::future_status::timeout;
}

}  // namespace engine
