// The browser asks. Other sites than the page's own it asks only where their servers allow it.
#include "engine/device/http.h"

#include <emscripten/fetch.h>

#include <cstring>
#include <memory>

#include "base/log.h"
#include "engine/device/browser/address.h"
#include "engine/device/inside.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

constexpr uint64_t maxBody = 64 << 20;

// What must live while the browser works: Headers and the fetch point into the strings of Request,
// so these may not change or move before Deliver.
struct Transfer {
  HttpRequest Request;
  std::vector<const char*> Headers;  // names and values, and none at the end
  TaskSource<HttpAnswer> Waiting;
};

// Why a request can't be sent; empty if it can.
std::string FaultOf(const HttpRequest& request) {
  if (!MayBeAsked(request.Address, "https://", "http://")) return "this is no https address";
  const auto hasBreak = [](const std::string& text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
  };
  bool isBroken = hasBreak(request.Method);
  for (const auto& [name, value] : request.Headers)
    isBroken = isBroken || hasBreak(name) || hasBreak(value);
  return isBroken ? "a header has more than one line" : "";
}

// Called for success and failure alike, it takes the Transfer back and frees it at its end. Code 0
// stands for no usable answer, with the reason beside it.
void Deliver(emscripten_fetch_t* fetch) {
  const std::unique_ptr<Transfer> transfer(static_cast<Transfer*>(fetch->userData));
  HttpAnswer answer{fetch->status, fetch->statusText, {}};
  // An answer of exactly 64 MiB, 67108864 bytes, still passes; one byte more loses its body and
  // status.
  if (fetch->numBytes > maxBody)
    answer = {0, "the answer is too long", {}};
  else if (fetch->data)
    answer.Body.assign(fetch->data, static_cast<size_t>(fetch->numBytes));
  if (answer.Code == 0 && answer.Reason.empty()) answer.Reason = "there is no answer";
  // The body was copied above, since closing frees the data of the fetch.
  emscripten_fetch_close(fetch);
  // The sender goes on later from the engine, not inside the browser's callback. The call takes a
  // copy of Waiting, as the Transfer is gone by then.
  Engine::CallLater([waiting = transfer->Waiting, answer = std::move(answer)]() mutable {
    waiting.Complete(std::move(answer));
  });
}

}  // namespace

Task<HttpAnswer> Http::Send(HttpRequest request) {
  if (IsInside(request.Address)) co_return co_await AskInside(std::move(request));
  if (std::string fault = FaultOf(request); !fault.empty())
    co_return HttpAnswer{0, std::move(fault), {}};
  auto* transfer = new Transfer{std::move(request), {}, {}};  // Deliver frees it
  // Taken before the fetch begins, as Deliver frees the transfer.
  const Task<HttpAnswer> answer = transfer->Waiting.Task();
  const HttpRequest& sent = transfer->Request;
  // One header such as Accept: text/plain makes three pointers: name, value and the null that ends
  // the list.
  for (const auto& [name, value] : sent.Headers)
    transfer->Headers.insert(transfer->Headers.end(), {name.c_str(), value.c_str()});
  transfer->Headers.push_back(nullptr);
  emscripten_fetch_attr_t how;
  emscripten_fetch_attr_init(&how);
  // One byte less than there is room for, so the zero set by the init stays at the end.
  std::strncpy(how.requestMethod, sent.Method.c_str(), sizeof how.requestMethod - 1);
  how.attributes = EMSCRIPTEN_FETCH_LOAD_TO_MEMORY;
  how.timeoutMSecs = static_cast<uint32_t>(sent.TimeOut * 1000);
  how.requestHeaders = transfer->Headers.data();
  how.requestData = sent.Body.empty() ? nullptr : sent.Body.data();
  how.requestDataSize = sent.Body.size();
  how.userData = transfer;
  how.onsuccess = how.onerror = Deliver;
  emscripten_fetch(&how, sent.Address.c_str());
  co_return co_await answer;
}

void Http::Trust(const std::string& file) {
  base::Log::Write(base::LogKind::Warning,
                   "A browser trusts only the system's certificates, not those in " + file);
}

}  // namespace engine
