/*
 * Runs one HTTP transfer with curl on a detached thread. The constructor fills an Exchange and
 * starts the thread, which calls Perform() and sets done as its last step. The owner asks IsDone()
 * and reads error, status and answer only after that, since those fields have no lock. Cancelling
 * merely sets a flag, which curl's progress callback reads.
 */
#include "host/web/web_request.h"

#include <curl/curl.h>

#include <atomic>
#include <thread>

namespace host {
namespace {

std::atomic<bool> network = true;

}  // namespace

/// What the request and its thread share. The thread keeps it alive until it has ended.
struct WebRequest::Exchange {
  std::string address;
  Options options;
  // Both threads may touch these two at the same time, so they are atomic. Setting done also makes
  // the plain fields written before it visible to whoever sees it set.
  std::atomic<bool> done = false, canceled = false;
  std::string error;
  long status = 0;
  std::vector<uint8_t> answer;

  void Perform();

 private:
  static size_t TakeAnswer(char* data, size_t, size_t size, void* exchange);
  static int StopsWhenCanceled(void* exchange, curl_off_t, curl_off_t, curl_off_t, curl_off_t);
};

size_t WebRequest::Exchange::TakeAnswer(char* data, size_t, size_t size, void* exchange) {
  auto& self = *static_cast<Exchange*>(exchange);
  // Any count other than the one curl handed over makes it end the transfer with a write error. An
  // answer of exactly the limit still passes; one byte more fails, and what came before stays in
  // the answer.
  if (self.answer.size() + size > self.options.largest_answer) return 0;
  self.answer.insert(self.answer.end(), data, data + size);
  return size;
}

int WebRequest::Exchange::StopsWhenCanceled(void* exchange, curl_off_t, curl_off_t, curl_off_t,
                                            curl_off_t) {
  // A value other than 0 makes curl abort, which then shows up as an error like any other.
  return static_cast<Exchange*>(exchange)->canceled ? 1 : 0;
}

void WebRequest::Exchange::Perform() {
  // A static local is initialised once even when several requests start together; the others wait
  // for it.
  static const CURLcode ready = curl_global_init(CURL_GLOBAL_DEFAULT);
  const std::unique_ptr<CURL, void (*)(CURL*)> curl(ready == CURLE_OK ? curl_easy_init() : nullptr,
                                                    curl_easy_cleanup);
  if (!curl) {
    error = "The web library does not start.";
    return;
  }
  curl_slist* lines = nullptr;
  for (const auto& [name, value] : options.headers) {
    // curl copies the line, so the temporary string may go.
    lines = curl_slist_append(lines, (name + ": " + value).c_str());
  }
  const std::unique_ptr<curl_slist, void (*)(curl_slist*)> header_lines(lines, curl_slist_free_all);
  // The library reads the value through variable arguments, so its type has to be exactly what the
  // option expects: hence 1L and the casts to long and curl_off_t.
  const auto set = [&](CURLoption option, auto value) {
    curl_easy_setopt(curl.get(), option, value);
  };
  const bool begins_in_the_clear = curl_strnequal(address.c_str(), "http:", 5) != 0;
  set(CURLOPT_URL, address.c_str());
  set(CURLOPT_PROTOCOLS_STR, "http,https");
  set(CURLOPT_REDIR_PROTOCOLS_STR, begins_in_the_clear ? "http,https" : "https");
  if (!options.authorities.empty()) set(CURLOPT_CAINFO, options.authorities.c_str());
  set(CURLOPT_FOLLOWLOCATION, 1L);
  set(CURLOPT_MAXREDIRS, 5L);
  set(CURLOPT_TIMEOUT, static_cast<long>(options.timeout_seconds));
  set(CURLOPT_CONNECTTIMEOUT, static_cast<long>(options.connect_seconds));
  set(CURLOPT_NOSIGNAL, 1L);
  set(CURLOPT_ACCEPT_ENCODING, "");
  set(CURLOPT_HTTPHEADER, header_lines.get());
  // curl doesn't copy this body; it stays valid because the Exchange outlives the transfer.
  if (options.post) {
    set(CURLOPT_POST, 1L);
    set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(options.post->size()));
    // Without data the library would read the body from the standard input.
    set(CURLOPT_POSTFIELDS,
        options.post->empty() ? static_cast<const void*>("") : options.post->data());
  }
  set(CURLOPT_WRITEFUNCTION, &TakeAnswer);
  set(CURLOPT_WRITEDATA, this);
  set(CURLOPT_NOPROGRESS, 0L);
  set(CURLOPT_XFERINFOFUNCTION, &StopsWhenCanceled);
  set(CURLOPT_XFERINFODATA, this);
  const CURLcode result = curl_easy_perform(curl.get());
  if (result != CURLE_OK) {
    error = result == CURLE_OPERATION_TIMEDOUT ? "timeout" : curl_easy_strerror(result);
  }
  // Asked after failures too: it stays 0 when no response came, but a transfer cut off midway can
  // have both a status and an error.
  curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
}

bool WebRequest::HasNetwork() {
  return network;
}
void WebRequest::SetHasNetwork(bool has_network) {
  network = has_network;
}

WebRequest::WebRequest(std::string address, Options options)
    : exchange_(std::make_shared<Exchange>()) {
  exchange_->address = std::move(address);
  exchange_->options = std::move(options);
  // The thread holds its own shared pointer, so the WebRequest may be destroyed while curl still
  // runs.
  std::thread([exchange = exchange_] {
    exchange->Perform();
    exchange->done = true;
  }).detach();
}

WebRequest::~WebRequest() {
  Cancel();
}
bool WebRequest::IsDone() const {
  return exchange_->done;
}
void WebRequest::Cancel() {
  exchange_->canceled = true;
}
const std::string& WebRequest::Error() const {
  return exchange_->error;
}
int WebRequest::Status() const {
  return static_cast<int>(exchange_->status);
}
const std::vector<uint8_t>& WebRequest::Answer() const {
  return exchange_->answer;
}

}  // namespace host
