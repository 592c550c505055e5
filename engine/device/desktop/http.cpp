/*
 * Sends HTTP requests with libcurl on a thread of its own and gives the answers back as tasks.
 * Http::Send checks a request, files a TaskSource under a new number and hands a Transfer to the
 * Courier. The Courier's loop drives all transfers at once and passes each result through
 * Engine::CallLater to Deliver, which completes the task with that number. The two sides share
 * only the Courier's list of fresh transfers and its ending flag, both under its lock; each
 * Transfer therefore carries its own copy of the certificates.
 */
#include "engine/device/http.h"

#include <curl/curl.h>

#include <algorithm>
#include <chrono>
#include <fstream>
#include <iterator>
#include <map>
#include <memory>
#include <mutex>
#include <thread>

#include "base/error.h"
#include "engine/device/desktop/certificates.h"
#include "engine/device/inside.h"
#include "engine/time/engine.h"

namespace engine {
namespace {

constexpr size_t maxBody = 64 << 20;  // a server must not eat the machine
// How long running transfers may still take once the Courier is being destroyed.
constexpr std::chrono::seconds timeToFlush(1);

std::string certificates;  // all that count; empty for just the system's

// A file that can't be read gives an empty text, which Trust takes for an error.
std::string ReadFile(const std::string& name) {
  std::ifstream in(name, std::ios::binary);
  return {std::istreambuf_iterator<char>(in), {}};
}

// Empty for an address that curl can't parse, so that comparisons with a scheme or host fail. The
// text belongs to curl's allocator, hence the copy and curl_free.
std::string PartOf(const std::string& address, CURLUPart what) {
  const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> url(curl_url(), curl_url_cleanup);
  char* text = nullptr;
  if (curl_url_set(url.get(), CURLUPART_URL, address.c_str(), 0) != CURLUE_OK ||
      curl_url_get(url.get(), what, &text, 0) != CURLUE_OK)
    return {};
  const std::string copy = text;
  curl_free(text);
  return copy;
}

// Curl leaves the brackets around an IPv6 host, so they belong to the comparison.
bool IsThisMachine(const std::string& address) {
  const std::string host = PartOf(address, CURLUPART_HOST);
  return host == "localhost" || host == "127.0.0.1" || host == "[::1]";
}

// One request on its way. Lives on the thread below.
class Transfer {
 public:
  Transfer(int number, HttpRequest itsRequest, std::string trusted)
      : Number(number), request(std::move(itsRequest)), authorities(std::move(trusted)) {
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_URL, request.Address.c_str());
    set(CURLOPT_PROTOCOLS_STR, "https,http");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
    set(CURLOPT_FOLLOWLOCATION, long{request.Method == "GET"});
    set(CURLOPT_MAXREDIRS, 5L);
    set(CURLOPT_HTTP_VERSION, long{CURL_HTTP_VERSION_1_1});  // later ones have no reason phrase
    set(CURLOPT_ACCEPT_ENCODING, "");                        // all that it can unpack
    // A proxy would look for localhost on its own machine, not on this one.
    if (IsThisMachine(request.Address)) set(CURLOPT_NOPROXY, "*");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT_MS, static_cast<long>(std::max(0.001f, request.TimeOut) * 1000));
    set(CURLOPT_ERRORBUFFER, error);

    set(CURLOPT_SSL_VERIFYPEER, 1L);
    set(CURLOPT_SSL_VERIFYHOST, 2L);
    // Curl gets only a pointer to the certificates, which is why they are a member. They replace
    // its default file; with none given that file stays in use.
    if (!authorities.empty()) {
      curl_blob blob{authorities.data(), authorities.size(), CURL_BLOB_NOCOPY};
      set(CURLOPT_CAINFO_BLOB, &blob);
    }

    set(CURLOPT_CUSTOMREQUEST, request.Method.c_str());
    set(CURLOPT_NOBODY, long{request.Method == "HEAD"});
    // The size is set because a body may hold zero bytes, where curl would otherwise stop. The
    // data isn't copied and has to live as long as the transfer.
    if (!request.Body.empty()) {
      set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.Body.size()));
      set(CURLOPT_POSTFIELDS, request.Body.data());
    }
    for (const auto& [name, value] : request.Headers)
      headers.reset(curl_slist_append(headers.release(), (name + ": " + value).c_str()));
    set(CURLOPT_HTTPHEADER, headers.get());

    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, takeHeader);
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION, takeBody);
  }

  CURL* Handle() const { return handle.get(); }

  // Moves the answer out, so it can be called only once. A failed transfer gives code 0 and curl's
  // own words as the reason.
  HttpAnswer Answer(CURLcode result) {
    if (result != CURLE_OK) return {0, error[0] ? error : curl_easy_strerror(result), {}};
    long code = 0;
    curl_easy_getinfo(handle.get(), CURLINFO_RESPONSE_CODE, &code);
    answer.Code = static_cast<int>(code);
    return std::move(answer);
  }

  const int Number;

 private:
  // curl_easy_setopt takes variable arguments and converts nothing: numbers must come in as
  // exactly the type the option wants, such as 5L or long{...}.
  template <class Value>
  void set(CURLoption option, Value value) {
    curl_easy_setopt(handle.get(), option, value);
  }

  // The first line of each answer, of which there are several after a redirection, is like
  // "HTTP/1.1 404 Not Found".
  static size_t takeHeader(char* text, size_t, size_t size, Transfer* self) {
    std::string_view line(text, size);
    if (!line.starts_with("HTTP/")) return size;
    // Drops what an earlier answer left, such as the body of a redirection.
    self->answer = {};
    line = line.substr(0, line.find_first_of("\r\n"));
    // In "HTTP/1.1 404 Not Found" code is 8 and reason 12, so the phrase starts at 13. Without a
    // second space it stays empty.
    const size_t code = line.find(' ');
    const size_t reason = code == line.npos ? line.npos : line.find(' ', code + 1);
    if (reason != line.npos) self->answer.Reason = line.substr(reason + 1);
    return size;
  }
  static size_t takeBody(char* bytes, size_t, size_t size, Transfer* self) {
    // Taking fewer bytes than offered makes curl give up with an error. The bytes are already
    // unpacked here, so a small packed body can't grow past the limit either.
    if (self->answer.Body.size() + size > maxBody) return 0;
    self->answer.Body.append(bytes, size);
    return size;
  }

  HttpRequest request;
  std::string authorities;
  HttpAnswer answer;
  char error[CURL_ERROR_SIZE] = "";
  std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, curl_slist_free_all};
  // Last, so that it is destroyed first: curl still points to the request, headers and error
  // buffer above.
  std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> handle{curl_easy_init(), curl_easy_cleanup};
};

void Deliver(int number, HttpAnswer answer);

// The thread on which all transfers run.
class Courier {
 public:
  ~Courier() {
    {
      const std::lock_guard guard(lock);
      isEnding = true;
    }
    // Else the thread might sleep in its poll for up to a second before it sees the flag.
    curl_multi_wakeup(multi);
    thread.join();
    curl_multi_cleanup(multi);
  }

  void Send(std::unique_ptr<Transfer> transfer) {
    {
      const std::lock_guard guard(lock);
      fresh.push_back(std::move(transfer));
    }
    curl_multi_wakeup(multi);
  }

 private:
  void run() {
    std::map<CURL*, std::unique_ptr<Transfer>> running;
    std::chrono::steady_clock::time_point end{};
    while (true) {
      bool isLast;
      {
        const std::lock_guard guard(lock);
        for (auto& transfer : fresh) {
          curl_multi_add_handle(multi, transfer->Handle());
          running[transfer->Handle()] = std::move(transfer);
        }
        fresh.clear();
        isLast = isEnding;
      }
      int count;
      curl_multi_perform(multi, &count);
      while (const CURLMsg* message = curl_multi_info_read(multi, &count)) {
        // Read before the handle is removed, as that makes the message invalid.
        const CURLcode result = message->data.result;
        // Keeps the transfer until the end of this round, so that its handle leaves the multi
        // handle before it is cleaned up.
        const auto transfer = running.extract(message->easy_handle);
        curl_multi_remove_handle(multi, transfer.key());
        Engine::CallLater(
            [number = transfer.mapped()->Number, answer = transfer.mapped()->Answer(result)] {
              Deliver(number, answer);
            });
      }
      if (isLast) {
        const auto now = std::chrono::steady_clock::now();
        // Set just once, in the first round that sees the end coming.
        if (end == std::chrono::steady_clock::time_point()) end = now + timeToFlush;
        if (running.empty() || now > end) break;
      }
      // Short waits while ending, so that the deadline is noticed at most about 50 ms late.
      // Otherwise a wakeup cuts the second short.
      curl_multi_poll(multi, nullptr, 0, isLast ? 50 : 1000, nullptr);
    }
    // What didn't finish in time must leave the multi handle before the map destroys it.
    for (const auto& [handle, transfer] : running) curl_multi_remove_handle(multi, handle);
  }

  CURLM* multi = curl_multi_init();
  std::mutex lock;
  std::vector<std::unique_ptr<Transfer>> fresh;
  bool isEnding = false;
  // Last, since run uses the members above as soon as the thread starts.
  std::thread thread{[this] { run(); }};
};

std::unique_ptr<Courier> courier;
std::map<int, TaskSource<HttpAnswer>> waiting;  // by the number of the request
int lastNumber = 0;

void Deliver(int number, HttpAnswer answer) {
  // An answer that comes after shutdown has cleared the map finds nothing and is dropped.
  const auto found = waiting.extract(number);
  if (!found.empty()) found.mapped().Complete(std::move(answer));
}

const FrameHook shutdown(Phase::Shutdown, [] {
  // Joins the thread, which can take a little over a second.
  courier.reset();
  waiting.clear();
  certificates.clear();
});

// Why a request can't be sent; empty if it can.
std::string FaultOf(const HttpRequest& request) {
  // An address that can't be parsed has an empty scheme and is refused as well.
  const std::string scheme = PartOf(request.Address, CURLUPART_SCHEME);
  if (scheme != "https" && !(scheme == "http" && IsThisMachine(request.Address)))
    return "this is no https address";
  // A line break would start another header, and a zero would cut the text short. The length 3
  // makes the zero count.
  const auto hasBreak = [](const std::string& text) {
    return text.find_first_of(std::string_view("\r\n\0", 3)) != text.npos;
  };
  bool isBroken = hasBreak(request.Method);
  for (const auto& [name, value] : request.Headers)
    isBroken = isBroken || hasBreak(name) || hasBreak(value);
  return isBroken ? "a header has more than one line" : "";
}

}  // namespace

Task<HttpAnswer> Http::Send(HttpRequest request) {
  if (IsInside(request.Address)) co_return co_await AskInside(std::move(request));
  if (std::string fault = FaultOf(request); !fault.empty())
    co_return HttpAnswer{0, std::move(fault), {}};
  if (!courier) courier = std::make_unique<Courier>();
  const int number = ++lastNumber;
  // The entry has to exist before the thread gets the request, or the answer could find nobody
  // waiting.
  const Task<HttpAnswer> answer = waiting[number].Task();
  courier->Send(std::make_unique<Transfer>(number, std::move(request), certificates));
  co_return co_await answer;
}

const std::string& TrustedCertificates() { return certificates; }

void Http::Trust(const std::string& file) {
  const std::string text = ReadFile(file);
  if (text.empty()) throw base::Error(file + " has no certificates");
  // The file's certificates replace curl's own, so the first call starts with those of the system.
  // Requests already sent keep the copy they were given.
  if (certificates.empty()) certificates = ReadFile(curl_version_info(CURLVERSION_NOW)->cainfo);
  certificates += "\n" + text;
}

}  // namespace engine
