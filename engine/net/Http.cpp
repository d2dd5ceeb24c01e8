#include "engine/net/Http.h"

#include <algorithm>
#include <csignal>
#include <mutex>
#include <thread>

#include "engine/base/OutsideTalk.h"
#include "engine/base/Text.h"
#include "engine/net/HttpTransfer.h"

namespace {
/// A thread for all HTTP transfers. Connections stay open, and are used again.
class HttpThread {
 public:
  static HttpThread& Get() {
    static HttpThread thread;
    return thread;
  }
  size_t underWay = 0;  // only the main thread uses it
  void Send(std::unique_ptr<HttpTransfer> transfer) {
    underWay++;
    {
      std::lock_guard guard(m_lock);
      m_arrived.push_back(std::move(transfer));
    }
    curl_multi_wakeup(m_multi);
  }

 private:
  HttpThread() {
    curl_global_init(CURL_GLOBAL_DEFAULT);
    m_multi = curl_multi_init();
    m_thread = std::thread([this] { Run(); });
  }
  ~HttpThread() {
    m_stop = true;
    curl_multi_wakeup(m_multi);
    m_thread.join();
    for (auto& transfer : m_running) curl_multi_remove_handle(m_multi, transfer->handle());
    m_running.clear();
    curl_multi_cleanup(m_multi);
  }

  void Run() {
    sigset_t broken;  // writing to a closed connection then fails, and doesn't end the program
    sigemptyset(&broken);
    sigaddset(&broken, SIGPIPE);
    pthread_sigmask(SIG_BLOCK, &broken, nullptr);
    while (!m_stop) {
      Start();
      int running = 0;
      curl_multi_perform(m_multi, &running);
      int left = 0;
      while (CURLMsg* message = curl_multi_info_read(m_multi, &left))
        if (message->msg == CURLMSG_DONE) Finish(message->easy_handle, message->data.result);
      curl_multi_poll(m_multi, nullptr, 0, 60'000, nullptr);
    }
  }
  void Start() {
    std::lock_guard guard(m_lock);
    for (auto& transfer : m_arrived) {
      curl_multi_add_handle(m_multi, transfer->handle());
      m_running.push_back(std::move(transfer));
    }
    m_arrived.clear();
  }
  void Finish(CURL* handle, CURLcode result) {
    auto place = std::ranges::find(m_running, handle, &HttpTransfer::handle);
    std::unique_ptr<HttpTransfer> transfer = std::move(*place);
    m_running.erase(place);
    curl_multi_remove_handle(m_multi, handle);
    transfer->Finish(result);
    Post([this] { underWay--; });  // after the answer has arrived
  }

  CURLM* m_multi = nullptr;
  std::vector<std::unique_ptr<HttpTransfer>> m_running;  // only this thread uses them
  std::mutex m_lock;
  std::vector<std::unique_ptr<HttpTransfer>> m_arrived;
  std::atomic<bool> m_stop = false;
  std::thread m_thread;
};

std::function<Task<HttpAnswer>(HttpRequest)>& StandIn() {
  static std::function<Task<HttpAnswer>(HttpRequest)> answer;
  return answer;
}

std::string& TrustedFile() {
  static std::string file;
  return file;
}

/// Only the server's name, as the rest of the address may contain secrets.
std::string ServerOf(std::string_view url) {
  if (size_t scheme = url.find("://"); scheme != url.npos) url.remove_prefix(scheme + 3);
  url = url.substr(0, url.find_first_of("/?#"));
  return std::string(url.substr(url.rfind('@') + 1));
}

/// Some values come from servers. A line break in one could add other headers.
bool HasLineBreak(const HttpHeader& header) { return (header.name + header.value).find_first_of("\r\n") != std::string::npos; }
}  // namespace

const std::string* HttpAnswer::Header(std::string_view name) const {
  auto found = std::ranges::find_if(headers, [&](const HttpHeader& header) { return Iequals(header.name, name); });
  return found == headers.end() ? nullptr : &found->value;
}

Task<HttpAnswer> Http(HttpRequest request) {
  if (std::ranges::any_of(request.headers, HasLineBreak)) {
    HttpAnswer refused;
    refused.failure = HttpFailure::BadRequest;
    refused.failureText = "a header holds a line break";
    return DoneTask(std::move(refused));
  }
  OnMainThread();  // the thread that sends the first request is the main thread
  if (StandIn()) return StandIn()(std::move(request));
  NoteOutsideTalk(ServerOf(request.url));
  HttpThread& thread = HttpThread::Get();
  Completion<HttpAnswer> completion;
  thread.Send(std::make_unique<HttpTransfer>(std::move(request), TrustedFile(), completion));
  return completion.task();
}

size_t HttpUnderWay() { return HttpThread::Get().underWay; }

void AnswerHttp(std::function<Task<HttpAnswer>(HttpRequest)> answer) { StandIn() = std::move(answer); }

void TrustCertificates(std::string file) { TrustedFile() = std::move(file); }
