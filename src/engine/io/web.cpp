/*
 * Runs web requests on the calling thread through one libcurl multi handle. send() makes a
 * Transfer, which sets up its own easy handle and joins the multi handle; nothing moves until
 * frame() drives libcurl, which then hands headers and body to the Transfer. After that frame()
 * finishes what has ended or waited too long, and only then tells the owners. A null easy handle
 * is the one sign that a Transfer is done, and done ones leave the list at the start of the next
 * frame.
 */
#include "engine/io/web.h"

#include <curl/curl.h>

#include <chrono>

#include "engine/base/text.h"

namespace eng {
namespace {

using SteadyClock = std::chrono::steady_clock;
using Seconds = std::chrono::duration<double>;

struct CurlEnd {
  void operator()(CURLM* all) const { curl_multi_cleanup(all); }
  void operator()(curl_slist* list) const { curl_slist_free_all(list); }
};

/// One request and its answer. libcurl calls it back only inside Web::frame().
class Transfer final : public WebReply {
 public:
  // libcurl keeps pointers to this object, its error buffer, the posted body and the header list
  // without copying them. So the request is a member, and a Transfer must stay at its address
  // while it runs.
  Transfer(CURLM* all, WebRequest request, const Ref<Entity>& owner, Web::Answered answered)
      : request_(std::move(request)), owner_(owner), answered_(std::move(answered)), all_(all) {
    set(CURLOPT_URL, request_.address.c_str());
    set(CURLOPT_PRIVATE, this);
    set(CURLOPT_ERRORBUFFER, problem_.data());
    set(CURLOPT_WRITEDATA, this);
    set(CURLOPT_WRITEFUNCTION, &Transfer::takeBody);
    set(CURLOPT_HEADERDATA, this);
    set(CURLOPT_HEADERFUNCTION, &Transfer::takeHeader);
    set(CURLOPT_FOLLOWLOCATION, 1L);
    set(CURLOPT_NOSIGNAL, 1L);
    if (request_.method == WebRequest::Method::Head) set(CURLOPT_NOBODY, 1L);
    if (request_.method == WebRequest::Method::Post) {
      set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request_.body.size()));
      set(CURLOPT_POSTFIELDS, request_.body.c_str());
    }
    for (const std::string& header : request_.headers) {
      constexpr std::string_view kRange = "range: bytes=";
      // "Range: bytes=100-200" matches in any case, and the 13 characters of the prefix are
      // skipped, which leaves "100-200" for libcurl's own option.
      if (lowerCase(header).starts_with(kRange)) {
        set(CURLOPT_RANGE, header.c_str() + kRange.size());
      } else {
        // The append returns the head of the list. Releasing it first keeps reset() from freeing
        // the list that was just extended.
        headers_.reset(curl_slist_append(headers_.release(), header.c_str()));
      }
    }
    set(CURLOPT_HTTPHEADER, headers_.get());
    curl_multi_add_handle(all_, easy_);
  }
  ~Transfer() override { stop(); }

  bool done() const override { return !easy_; }
  const std::string& networkError() const override { return networkError_; }
  int status() const override { return status_; }
  std::string header(const std::string& name) const override {
    const auto found = answeredHeaders_.find(lowerCase(name));
    return found == answeredHeaders_.end() ? "" : found->second;
  }
  const std::string& body() const override { return body_; }
  // Dropping the callback means the owner is never told. A request that is already done keeps its
  // result.
  void abandon() override {
    if (done()) return;
    stop();
    answered_ = {};
    networkError_ = "abandoned";
  }

  // Counts from the last header or piece of body, not from the beginning, so a slow download may
  // take longer than the timeout as long as something arrives.
  bool isLate() const {
    return !done() && Seconds(SteadyClock::now() - lastNews_).count() > request_.timeout;
  }
  void finish(CURLcode result) {
    stop();
    // An answer such as 404 is no error to libcurl here: it leaves networkError_ empty and shows
    // in the status. The buffer may be empty, for example after our own timeout, and then the
    // general text is used.
    if (result != CURLE_OK) networkError_ = problem_[0] ? problem_.data() : curl_easy_strerror(result);
    if (result == CURLE_OK && status_ == 0) status_ = 200;  // a file
  }
  void tellOwner() {
    // Taken out before the call, so it can't run twice. A request sent without an owner is
    // answered directly; one whose owner is gone stays silent.
    const Web::Answered answered = std::exchange(answered_, {});
    if (!answered || owner_.gone()) return;
    if (const Entity* owner = owner_.get()) {
      guarded(*owner, [&] { answered(*this); });
    } else {
      answered(*this);
    }
  }

 private:
  // libcurl reads the value as the type that the option expects, with no conversion, so flags must
  // be 1L and not 1.
  template <class Value>
  void set(CURLoption option, Value value) {
    curl_easy_setopt(easy_, option, value);
  }
  void stop() {
    if (!easy_) return;
    curl_multi_remove_handle(all_, easy_);
    curl_easy_cleanup(std::exchange(easy_, nullptr));
  }

  // The unnamed parameter is the element size, which is always 1. Returning anything but `size`
  // would make libcurl break off the transfer.
  static std::size_t takeBody(const char* bytes, std::size_t, std::size_t size, Transfer* transfer) {
    transfer->lastNews_ = SteadyClock::now();
    if (transfer->body_.empty()) {  // moving a large body to more and more room would stop the game
      curl_off_t length = 0;
      curl_easy_getinfo(transfer->easy_, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
      // An unknown length is -1 and becomes 0. At most 268435456 bytes are reserved ahead; a
      // longer body still grows as it comes.
      transfer->body_.reserve(std::size_t(std::clamp<curl_off_t>(length, 0, 1 << 28)));
    }
    transfer->body_.append(bytes, size);
    return size;
  }
  static std::size_t takeHeader(const char* bytes, std::size_t, std::size_t size, Transfer* transfer) {
    transfer->lastNews_ = SteadyClock::now();
    std::string_view line(bytes, size);
    while (line.ends_with('\r') || line.ends_with('\n')) line.remove_suffix(1);
    if (line.starts_with("HTTP/")) {  // the first line of an answer; earlier ones only led here
      transfer->answeredHeaders_.clear();
      long status = 0;
      curl_easy_getinfo(transfer->easy_, CURLINFO_RESPONSE_CODE, &status);
      transfer->status_ = int(status);
    } else if (const std::size_t colon = line.find(':'); colon != line.npos) {
      // For "X-Empty:" nothing follows the colon, so the search gives npos and min() turns it into
      // the end of the line, an empty value. A repeated header keeps its last value.
      const std::size_t value = std::min(line.find_first_not_of(' ', colon + 1), line.size());
      transfer->answeredHeaders_[lowerCase(line.substr(0, colon))] = line.substr(value);
    }
    return size;
  }

  const WebRequest request_;
  const Ref<Entity> owner_;
  Web::Answered answered_;

  CURLM* all_;
  CURL* easy_ = curl_easy_init();
  std::unique_ptr<curl_slist, CurlEnd> headers_;
  std::array<char, CURL_ERROR_SIZE> problem_{};
  SteadyClock::time_point lastNews_ = SteadyClock::now();

  int status_ = 0;
  std::map<std::string, std::string> answeredHeaders_;  ///< by names in lower case
  std::string body_;
  std::string networkError_;
};

}  // namespace

// `running` is destroyed before `all`, as the transfers need the multi handle to take themselves
// out.
struct Web::Data {
  std::unique_ptr<CURLM, CurlEnd> all;
  std::vector<std::shared_ptr<Transfer>> running;
};

Web::Web() : data_(std::make_unique<Data>()) {}

Web::~Web() {
  // Callers may hold a reply longer than this object lives. Once abandoned it has no easy handle,
  // so its destructor doesn't touch the multi handle.
  for (const auto& transfer : data_->running) transfer->abandon();
}

std::shared_ptr<WebReply> Web::send(WebRequest request, const Ref<Entity>& owner, Answered answered) {
  if (!data_->all) data_->all.reset(curl_multi_init());
  return data_->running.emplace_back(
      std::make_shared<Transfer>(data_->all.get(), std::move(request), owner, std::move(answered)));
}

void Web::frame(double patience) {
  std::erase_if(data_->running, [](const auto& transfer) { return transfer->done(); });
  if (data_->running.empty()) return;

  const SteadyClock::time_point start = SteadyClock::now();
  CURLM* all = data_->all.get();
  int running = 0;
  while (curl_multi_perform(all, &running) == CURLM_OK && running > 0) {
    const double left = patience - Seconds(SteadyClock::now() - start).count();
    if (left <= 0) break;
    // Rounded up, so that a rest of 0.4 ms waits 1 ms instead of spinning with 0. Without patience
    // the loop ends after one round.
    curl_multi_poll(all, nullptr, 0, int(std::ceil(left * 1000)), nullptr);
  }

  int waiting = 0;
  while (const CURLMsg* message = curl_multi_info_read(all, &waiting)) {
    // Copied out first, because finish() removes the handle, after which the message is no longer
    // valid.
    const CURLcode result = message->data.result;
    Transfer* transfer = nullptr;
    curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
    transfer->finish(result);
  }
  // A copy, since send() inside a callback may move the list's storage.
  const auto round = data_->running;  // whoever is told may send more
  for (const auto& transfer : round) {
    if (transfer->isLate()) transfer->finish(CURLE_OPERATION_TIMEDOUT);
    if (transfer->done()) transfer->tellOwner();
  }
}

}  // namespace eng
