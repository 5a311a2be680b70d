/*
 * Answers HTTP requests on a loopback port from a thread of its own, so that tests can use real
 * connections. Each connection is read until its request is complete, passed to the callback,
 * answered once and closed. The callback runs on the server's thread, so a test should change what
 * it shares with it only between requests.
 */
#pragma once

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <functional>
#include <string>
#include <thread>

/// Answers every request to a free port of this machine, one after the other.
class WebServer {
 public:
  /// The whole request in; the answer's status and body out.
  using Answer = std::function<std::pair<int, std::string>(const std::string& request)>;

  explicit WebServer(Answer answer) : answer_(std::move(answer)) {
    // The port stays 0, which lets the system choose a free one. getsockname reads it back below.
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    bind(listener_, reinterpret_cast<sockaddr*>(&address), sizeof address);
    listen(listener_, 8);
    socklen_t size = sizeof address;
    getsockname(listener_, reinterpret_cast<sockaddr*>(&address), &size);
    port_ = ntohs(address.sin_port);
    thread_ = std::thread([this] {
      for (int client; (client = accept(listener_, nullptr, nullptr)) >= 0; close(client)) {
        Serve(client);
      }
    });
  }
  ~WebServer() {
    // Shutting the listener down ends the waiting accept and with it the loop. It is closed only
    // after the join, when the thread no longer uses it.
    shutdown(listener_, SHUT_RDWR);
    thread_.join();
    close(listener_);
  }

  std::u16string Address() const {
    const std::string text = "http://127.0.0.1:" + std::to_string(port_) + "/";
    return {text.begin(), text.end()};
  }

 private:
  void Serve(int client) {
    std::string request;
    char buffer[4096];
    // A request may arrive in several pieces.
    while (!IsComplete(request)) {
      const ssize_t count = read(client, buffer, sizeof buffer);
      if (count <= 0) return;
      request.append(buffer, static_cast<size_t>(count));
    }
    const auto [status, body] = answer_(request);
    const std::string answer =
        "HTTP/1.1 " + std::to_string(status) +
        " X\r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" +
        body;
    if (write(client, answer.data(), answer.size()) < 0) return;
  }

  static bool IsComplete(const std::string& request) {
    const size_t head = request.find("\r\n\r\n");
    if (head == request.npos) return false;
    const size_t length = request.find("Content-Length: ");
    // 16 is the length of "Content-Length: ". If the header is missing, find returns npos, which
    // is larger than head, and the body counts as empty.
    const size_t body = length < head ? std::stoul(request.substr(length + 16)) : 0;
    return request.size() >= head + 4 + body;
  }

  const Answer answer_;
  const int listener_ = socket(AF_INET, SOCK_STREAM, 0);
  int port_ = 0;
  std::thread thread_;
};
