#pragma once
#include <atomic>
#include <functional>
#include <memory>
#include <string>

/// A web server for tests, which only this machine can reach. `answer` gets each request with its head and body, on another
/// thread. It gives the bytes of the answer: HttpReply(…), or a part of it. If it gives none, the connection is closed.
class HttpServer {
 public:
  using Answer = std::function<std::string(const std::string& request)>;
  /// With a certificate, a file of MakeCertificate(), it is an https server.
  explicit HttpServer(Answer answer, const std::string& certificate = {});
  ~HttpServer();

  std::string Url(const std::string& path = "/") const { return m_address + path; }
  /// How many connections have been opened.
  int Connections() const;

 private:
  struct State;
  std::shared_ptr<State> m_state;
  std::string m_address;
};

/// Makes the bytes of an answer. `headers` are lines that end with "\r\n".
std::string HttpReply(int status, const std::string& body, const std::string& headers = {});

/// Makes a certificate for an address, signed by itself. Gives the path of a file that holds it and its key.
std::string MakeCertificate(const std::string& address);
