#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

/// A server on loopback for tests. `answer` gets each request as it came, head and body, on its connection's thread,
/// and gives the bytes to send back: HttpReply(…), a part of one, or nothing to close the connection unanswered.
class HttpServer {
 public:
  using Answer = std::function<std::string(const std::string& request)>;
  /// With a certificate (a file made by MakeCertificate) it speaks https.
  explicit HttpServer(Answer answer, const std::string& certificate = {});
  ~HttpServer();

  std::string Url(const std::string& path = "/") const { return m_address + path; }
  /// How many connections were opened so far.
  int Connections() const;

 private:
  struct State;
  std::shared_ptr<State> m_state;
  std::string m_address;
};

/// A whole answer. `headers` are lines that end with "\r\n".
std::string HttpReply(int status, const std::string& body, const std::string& headers = {});

/// Makes a key with a certificate for that address, signed by itself, and gives the file that holds both.
std::string MakeCertificate(const std::string& address);
