#include "engine/testing/HttpServer.h"

#include <algorithm>
#include <arpa/inet.h>
#include <csignal>
#include <filesystem>
#include <fmt/core.h>
#include <mutex>
#include <openssl/ssl.h>
#include <stdexcept>
#include <sys/socket.h>
#include <thread>
#include <unistd.h>
#include <vector>

struct HttpServer::State {
  Answer answer;
  SSL_CTX* tls = nullptr;
  int listener = -1;
  std::mutex lock;
  std::vector<int> open;  // the sockets of all connections that are still open
  std::vector<std::thread> threads;
  std::atomic<int> connections = 0;
  bool stop = false;
};

namespace {
/// A connection, with or without TLS.
struct Line {
  int socket;
  SSL* tls;

  bool Start() { return !tls || (SSL_set_fd(tls, socket), SSL_accept(tls) == 1); }
  int Read(char* data, int size) { return tls ? SSL_read(tls, data, size) : int(recv(socket, data, size_t(size), 0)); }
  bool Write(const std::string& text) {
    int size = int(text.size());
    return (tls ? SSL_write(tls, text.data(), size) : int(send(socket, text.data(), size_t(size), 0))) == size;
  }
};

size_t LengthOf(const std::string& request, size_t head) {
  size_t place = request.find("Content-Length: ");
  return head + 4 + (place < head ? std::stoul(request.substr(place + 16)) : 0);
}

/// The next complete request. Empty when the connection has ended.
std::string ReadRequest(Line& line, std::string& rest) {
  while (true) {
    size_t head = rest.find("\r\n\r\n");
    if (head != std::string::npos && rest.size() >= LengthOf(rest, head)) {
      std::string request = rest.substr(0, LengthOf(rest, head));
      rest.erase(0, request.size());
      return request;
    }
    char data[4096];
    int size = line.Read(data, sizeof data);
    if (size <= 0) return {};
    rest.append(data, size_t(size));
  }
}

void Serve(Line line, const HttpServer::Answer& answer) {
  std::string rest;
  if (!line.Start()) return;
  while (true) {
    std::string request = ReadRequest(line, rest);
    if (request.empty()) return;
    std::string reply = answer(request);
    if (reply.empty() || !line.Write(reply) || reply.find("Connection: close") != std::string::npos) return;
  }
}

int Listen(sockaddr_in& address) {
  int listener = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof address;
  bool good = bind(listener, reinterpret_cast<sockaddr*>(&address), size) == 0 && listen(listener, 64) == 0 &&
              getsockname(listener, reinterpret_cast<sockaddr*>(&address), &size) == 0;
  if (!good) throw std::runtime_error("can't listen on loopback");
  return listener;
}

SSL_CTX* MakeTls(const std::string& certificate) {
  SSL_CTX* tls = SSL_CTX_new(TLS_server_method());
  if (SSL_CTX_use_certificate_file(tls, certificate.c_str(), SSL_FILETYPE_PEM) != 1 ||
      SSL_CTX_use_PrivateKey_file(tls, certificate.c_str(), SSL_FILETYPE_PEM) != 1)
    throw std::runtime_error("can't use the certificate " + certificate);
  return tls;
}
}  // namespace

HttpServer::HttpServer(Answer answer, const std::string& certificate) : m_state(std::make_shared<State>()) {
  State& state = *m_state;
  state.answer = std::move(answer);
  if (!certificate.empty()) state.tls = MakeTls(certificate);
  sockaddr_in address{};
  state.listener = Listen(address);
  m_address = fmt::format("{}://127.0.0.1:{}", state.tls ? "https" : "http", ntohs(address.sin_port));

  state.threads.emplace_back([&state] {
    sigset_t broken;  // if a client has gone, writing to it must not end the test; the other threads inherit this
    sigemptyset(&broken);
    sigaddset(&broken, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &broken, nullptr);
    while (true) {
      int socket = accept4(state.listener, nullptr, nullptr, SOCK_CLOEXEC);
      std::lock_guard guard(state.lock);
      if (state.stop) return socket < 0 ? void() : void(close(socket));
      state.connections++;
      state.open.push_back(socket);
      state.threads.emplace_back([&state, socket] {
        SSL* tls = state.tls ? SSL_new(state.tls) : nullptr;
        Serve({socket, tls}, state.answer);
        SSL_free(tls);
        std::lock_guard guard(state.lock);
        std::erase(state.open, socket);
        close(socket);
      });
    }
  });
}

HttpServer::~HttpServer() {
  State& state = *m_state;
  std::vector<std::thread> threads;
  {
    std::lock_guard guard(state.lock);
    state.stop = true;
    for (int socket : state.open) shutdown(socket, SHUT_RDWR);
    shutdown(state.listener, SHUT_RDWR);
    threads.swap(state.threads);
  }
  for (std::thread& thread : threads) thread.join();
  close(state.listener);
  SSL_CTX_free(state.tls);
}

int HttpServer::Connections() const { return m_state->connections; }

std::string HttpReply(int status, const std::string& body, const std::string& headers) {
  return fmt::format("HTTP/1.1 {} Some Reason\r\nContent-Length: {}\r\n{}\r\n{}", status, body.size(), headers, body);
}

std::string MakeCertificate(const std::string& address) {
  std::string file = fmt::format("{}/{}-{}.pem", std::filesystem::temp_directory_path().string(), address, getpid());
  std::string command = fmt::format(
      "openssl req -x509 -newkey ec -pkeyopt ec_paramgen_curve:prime256v1 -nodes -days 2 -subj /CN=test "
      "-addext subjectAltName=IP:{0} -keyout {1} -out {1}.cert 2>/dev/null && cat {1}.cert >> {1} && rm {1}.cert",
      address, file);
  if (std::system(command.c_str()) != 0) throw std::runtime_error("can't make a certificate");
  return file;
}
