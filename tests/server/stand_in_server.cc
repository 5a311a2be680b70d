/*
 * Answers HTTP or HTTPS requests on a free local port with what a test has laid down for each
 * script. The `Listener` serves on threads of its own: it opens the envelope, records the request,
 * finds the answer, waits until that is due and sends it whole or cut off. The test's thread sets
 * handlers and reads requests meanwhile, so both sides share these under one lock.
 */
#include "tests/server/stand_in_server.h"

#include <httplib.h>

#include <condition_variable>
#include <map>
#include <mutex>
#include <thread>

#include "tests/server/open_envelope.h"
#include "tests/server/own_certificate.h"

StandInAnswer StandInAnswer::Parts(const std::vector<std::string>& parts) {
  StandInAnswer answer = Ok();
  for (const std::string& part : parts) answer.body += StandInServer::Block(part);
  return answer;
}

// A code of 3 with "Wrong digest" gives "NG\n3\nWrong digest".
StandInAnswer StandInAnswer::Refusal(int code, std::string_view text) {
  return {"NG\n" + std::to_string(code) + "\n" + std::string(text)};
}

class StandInServer::Listener {
 public:
  explicit Listener(const OwnCertificate* own)
      : scheme(own ? "https" : "http"), http_(MakeServer(own)) {
    http_->Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
      Serve(OpenEnvelope(request.target, std::nullopt), response);
    });
    // Read by hand, or the library would take every body for a form.
    http_->Post(".*", [this](const httplib::Request& request, httplib::Response& response,
                             const httplib::ContentReader& read) {
      std::string body;
      // Returning true asks for the next piece, so the body is complete when `read` returns.
      read([&](const char* data, size_t size) { return body.append(data, size), true; });
      Serve(OpenEnvelope(request.target, std::move(body)), response);
    });
    http_->set_keep_alive_max_count(1);
    // Bound before the thread starts, so `port` is known once the constructor is done.
    port = http_->bind_to_any_port("127.0.0.1");
    if (port < 0) throw std::runtime_error("The stand-in server finds no free port.");
    thread_ = std::thread([this] { http_->listen_after_bind(); });
    while (!http_->is_running()) std::this_thread::yield();
  }

  ~Listener() {
    // Must come before the thread is joined: it wakes the requests that wait in `WaitUntilDue`,
    // which would otherwise keep the server from ending.
    Set(ended_);
    http_->stop();
    thread_.join();
  }

  void Release() { Set(released_); }

  const std::string scheme;
  int port = 0;
  std::mutex lock;  // of these two, and of the flags
  std::map<std::string, Handler> handlers;
  std::vector<StandInRequest> requests;

 private:
  static std::unique_ptr<httplib::Server> MakeServer(const OwnCertificate* own) {
    if (!own) return std::make_unique<httplib::Server>();
    return std::make_unique<httplib::SSLServer>(own->certificate.get(), own->key.get());
  }

  // The flag changes under the lock that the waiting side holds while it checks, so no wake-up
  // falls between its check and its sleep.
  void Set(bool& flag) {
    const std::lock_guard guard(lock);
    flag = true;
    changed_.notify_all();
  }

  // The request is recorded before its digests are checked, so a test sees refused ones too.
  StandInAnswer AnswerTo(const StandInRequest& request) {
    constexpr int kWrongDigest = 3;
    std::unique_lock guard(lock);
    requests.push_back(request);
    // An unknown script gets an empty handler here and is answered with `Ok`.
    const Handler handler = handlers[request.script];
    // The handler runs without the lock, so it may itself call `On` or `Requests`, which take the
    // same one.
    guard.unlock();
    if (!HasRightDigests(request)) return StandInAnswer::Refusal(kWrongDigest, "Wrong digest");
    return handler ? handler(request) : StandInAnswer::Ok();
  }

  void WaitUntilDue(const StandInAnswer& answer) {
    const bool never = answer.delivery == StandInAnswer::Delivery::kNever;
    std::unique_lock guard(lock);
    // A `kNever` answer waits for the end of the server and a held one for `Release` or that end;
    // others go at once. `released_` is never reset, so answers held after a release no longer
    // wait.
    changed_.wait(guard, [&] { return ended_ || (!never && (released_ || !answer.held)); });
  }

  void Serve(const StandInRequest& request, httplib::Response& response) {
    constexpr const char* kType = "application/octet-stream";
    const StandInAnswer answer = AnswerTo(request);
    WaitUntilDue(answer);
    response.status = answer.status;
    if (!answer.location.empty()) response.set_header("Location", answer.location);
    if (answer.delivery == StandInAnswer::Delivery::kWhole) {
      return response.set_content(answer.body, kType);
    }
    // Announces the whole length but sends half and then gives up: of 10 bytes, 5 arrive. The body
    // is copied into the lambda because `answer` is gone when the library calls it.
    const auto sendHalf = [body = answer.body](size_t, size_t, httplib::DataSink& sink) {
      sink.write(body.data(), body.size() / 2);
      return false;
    };
    // An empty body is announced as one byte, so that it falls short as well.
    response.set_content_provider(std::max<size_t>(answer.body.size(), 1), kType, sendHalf);
  }

  const std::unique_ptr<httplib::Server> http_;
  std::thread thread_;
  std::condition_variable changed_;
  bool released_ = false, ended_ = false;
};

StandInServer::StandInServer(const OwnCertificate* certificate)
    : listener_(std::make_unique<Listener>(certificate)) {
  // No newer version, the time, the ids and the package's id.
  On("login.php", StandInAnswer::Ok("0\n" + std::to_string(kTime) + "\n" + std::string(kUserId) +
                                    "\n" + std::string(kFriendId) + "\n3"));
  On("time.php", StandInAnswer::Ok(std::to_string(kTime)));
}

// Defined here, where `Listener` is complete, as `unique_ptr` needs for deleting it.
StandInServer::~StandInServer() = default;

std::u16string StandInServer::Address() const {
  const std::string text =
      listener_->scheme + "://127.0.0.1:" + std::to_string(listener_->port) + "/";
  return {text.begin(), text.end()};
}

// Replaces an earlier handler of the same script, the two set by the constructor included.
// Requests that already fetched theirs keep it.
void StandInServer::On(std::string script, Handler handler) {
  const std::lock_guard guard(listener_->lock);
  listener_->handlers[std::move(script)] = std::move(handler);
}

void StandInServer::On(std::string script, StandInAnswer answer) {
  On(std::move(script), [answer = std::move(answer)](const StandInRequest&) { return answer; });
}

void StandInServer::Release() {
  listener_->Release();
}

// Returns a copy made under the lock, as requests may still come in.
std::vector<StandInRequest> StandInServer::Requests() const {
  const std::lock_guard guard(listener_->lock);
  return listener_->requests;
}

std::vector<StandInRequest> StandInServer::Requests(std::string_view script) const {
  std::vector<StandInRequest> requests = Requests();
  std::erase_if(requests, [&](const StandInRequest& request) { return request.script != script; });
  return requests;
}

std::vector<std::string> StandInServer::Scripts() const {
  std::vector<std::string> scripts;
  for (const StandInRequest& request : Requests()) scripts.push_back(request.script);
  return scripts;
}

// The handlers stay, so a test can look at its next step alone.
void StandInServer::ForgetRequests() {
  const std::lock_guard guard(listener_->lock);
  listener_->requests.clear();
}

// The highest byte goes first: 258 becomes the bytes 0, 0, 1, 2.
std::string StandInServer::Int(int32_t number) {
  std::string bytes;
  for (const int shift : {24, 16, 8, 0}) bytes += static_cast<char>(number >> shift);
  return bytes;
}

// The length counts only the bytes behind it, so "abc" makes a block of 7 bytes that begins with
// 0, 0, 0, 3.
std::string StandInServer::Block(std::string_view bytes) {
  return Int(static_cast<int32_t>(bytes.size())).append(bytes);
}
