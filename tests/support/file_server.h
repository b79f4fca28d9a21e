// A small web server on the loopback address, for tests of downloads, with ways to spoil them.
#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

class FileServer {
 public:
  struct File {
    std::string bytes;
    int status = 200;
    long breaksAfter = -1;     ///< bytes of an answer, after which the connection ends
    bool staysSilent = false;  ///< instead of ending then
    long bytesPerSecond = 0;   ///< 0: no limit
    bool knowsRanges = true;   ///< otherwise a ranged request gets the whole file
  };

  /// Listens on a free port until it is destroyed, in threads of its own.
  FileServer();
  ~FileServer();

  /// "http://127.0.0.1:PORT/"
  const std::string& address() const { return address_; }
  /// Answers requests for `address() + path` from now on; other paths are answered with 404.
  void serve(const std::string& path, File file);
  /// What was asked so far: "GET path", "GET path bytes=3-9", "POST path: body".
  std::vector<std::string> requests() const;

 private:
  void listen();
  void answer(int connection);
  /// The file for a path, noting the request.
  File look(const std::string& method, const std::string& path, const std::string& detail);
  void send(int connection, std::string_view bytes, long bytesPerSecond) const;

  int socket_;
  std::string address_;
  mutable std::mutex mutex_;
  std::map<std::string, File> files_;
  std::vector<std::string> requests_;
  std::atomic<bool> stopping_ = false;
  std::thread listener_;
};
