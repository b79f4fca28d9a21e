/*
 * Serves files from memory over HTTP, with one answer for each connection. One thread accepts
 * connections and starts another for each, which reads the request, notes it, looks up the file
 * and sends it, cut short, slowed down or left hanging as the file asks. These threads and the
 * test share the files and the noted requests under mutex_, and stopping_ ends the loops that send
 * or wait.
 */
#include "support/file_server.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <stdexcept>

FileServer::FileServer() : socket_(::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) {
  sockaddr_in place{};
  place.sin_family = AF_INET;
  place.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof place;
  auto* address = reinterpret_cast<sockaddr*>(&place);
  // The port in the zeroed address is 0, so the system picks a free one, and getsockname writes it
  // back into place.
  if (::bind(socket_, address, size) || ::listen(socket_, 16) || ::getsockname(socket_, address, &size)) {
    throw std::runtime_error("the test's web server can't listen");
  }
  address_ = "http://127.0.0.1:" + std::to_string(ntohs(place.sin_port)) + "/";
  listener_ = std::thread([this] { listen(); });
}

FileServer::~FileServer() {
  // Set before the shutdown, so that listen() finds it once accept4 fails. The socket is closed
  // after the join, as the thread uses it until then.
  stopping_ = true;
  ::shutdown(socket_, SHUT_RDWR);
  listener_.join();
  ::close(socket_);
}

void FileServer::serve(const std::string& path, File file) {
  const std::lock_guard lock(mutex_);
  files_[path] = std::move(file);
}

std::vector<std::string> FileServer::requests() const {
  const std::lock_guard lock(mutex_);
  return requests_;
}

void FileServer::listen() {
  std::vector<std::thread> answers;
  while (!stopping_) {
    const int connection = ::accept4(socket_, nullptr, nullptr, SOCK_CLOEXEC);
    if (connection < 0) continue;
    answers.emplace_back([this, connection] {
      answer(connection);
      ::shutdown(connection, SHUT_WR);
      ::close(connection);
    });
  }
  for (std::thread& thread : answers) thread.join();
}

namespace {

constexpr auto kPause = std::chrono::milliseconds(10);

/// The value of a header; empty when it is missing.
std::string headerOf(const std::string& request, const std::string& name) {
  // The line break in front keeps the name from matching the end of a longer one. With ": " it
  // makes the 4 below.
  const std::size_t at = request.find("\r\n" + name + ": ");
  if (at == request.npos) return "";
  const std::size_t value = at + name.size() + 4;
  return request.substr(value, request.find("\r\n", value) - value);
}

}  // namespace

FileServer::File FileServer::look(const std::string& method, const std::string& path,
                                  const std::string& detail) {
  const std::lock_guard lock(mutex_);
  requests_.push_back(method + " " + path + detail);
  // The query stays in the noted request but not in the key: "a?x=1" finds "a".
  const auto found = files_.find(path.substr(0, path.find('?')));
  return found == files_.end() ? File{.bytes = "no such file", .status = 404} : found->second;
}

void FileServer::answer(int connection) {
  std::string request;
  const auto receive = [&] {
    std::array<char, 4096> part;
    const ssize_t size = ::recv(connection, part.data(), part.size(), 0);
    if (size > 0) request.append(part.data(), std::size_t(size));
    return size > 0;
  };
  while (request.find("\r\n\r\n") == request.npos) {
    if (!receive()) return;
  }
  const std::size_t bodyStart = request.find("\r\n\r\n") + 4;
  const std::size_t bodyLength = std::strtoul(headerOf(request, "Content-Length").c_str(), nullptr, 10);
  while (request.size() < bodyStart + bodyLength) {
    if (!receive()) return;
  }

  // In "GET /a.bin HTTP/1.1" methodEnd is 3, and the path is the 5 characters from 5 on: "a.bin",
  // without its slash.
  const std::size_t methodEnd = request.find(" /");
  const std::string method = request.substr(0, methodEnd);
  const std::string path = request.substr(methodEnd + 2, request.find(' ', methodEnd + 2) - methodEnd - 2);
  const std::string range = headerOf(request, "Range");
  const File file = look(method, path,
                         bodyLength      ? ": " + request.substr(bodyStart)
                         : range.empty() ? ""
                                         : " " + range);

  std::string_view body = file.bytes;
  std::string head = "HTTP/1.1 " + std::to_string(file.status);
  unsigned long first = 0, last = 0;
  if (file.knowsRanges && std::sscanf(range.c_str(), "bytes=%lu-%lu", &first, &last) == 2) {
    if (first >= body.size()) {
      head = "HTTP/1.1 416";
      body = {};
    } else {
      head = "HTTP/1.1 206";
      // Both ends count: "bytes=3-9" gives 9 - 3 + 1 = 7 bytes. substr shortens a range that goes
      // beyond the end.
      body = body.substr(first, last - first + 1);
    }
  }
  // The length is that of the whole body even if breaksAfter cuts it, so a client can tell that
  // bytes are missing.
  head += " \r\nConnection: close\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n";
  send(connection, head, 0);
  if (method == "HEAD") return;
  // The default of -1 turns into the largest size_t, which cuts nothing.
  send(connection, body.substr(0, std::size_t(file.breaksAfter)), file.bytesPerSecond);
  while (file.staysSilent && !stopping_) std::this_thread::sleep_for(kPause);
}

void FileServer::send(int connection, std::string_view bytes, long bytesPerSecond) const {
  while (!bytes.empty() && !stopping_) {
    // A hundredth of a second's bytes goes out before each pause of 10 ms: 500 for a limit of
    // 50,000. At least one byte goes, or limits below 100 would never get on.
    const std::size_t most =
        bytesPerSecond ? std::max<std::size_t>(1, std::size_t(bytesPerSecond) / 100) : bytes.size();
    // Without MSG_NOSIGNAL, a client that hangs up would end the whole test process by SIGPIPE.
    const ssize_t sent = ::send(connection, bytes.data(), std::min(most, bytes.size()), MSG_NOSIGNAL);
    if (sent <= 0) return;
    bytes.remove_prefix(std::size_t(sent));
    if (bytesPerSecond) std::this_thread::sleep_for(kPause);
  }
}
