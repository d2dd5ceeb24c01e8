#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Task.h"

struct HttpHeader {
  std::string name;
  std::string value;
};

/// One part of a form: a field, or a file when it has a file name.
struct HttpFormPart {
  std::string name;
  std::string content;
  std::string fileName = {};
  std::string contentType = {};
};

/// A POST when it has a body or a form, else a GET.
struct HttpRequest {
  std::string url;  // http or https
  std::vector<HttpHeader> headers = {};
  std::string body = {};
  std::vector<HttpFormPart> form = {};  // instead of a body
  bool post = false;                    // a POST even with an empty body
  size_t maxBytes = 64 * 1024 * 1024;   // of the answer's body, unpacked
  double maxSeconds = 0;                // for the whole exchange; 0: no limit
};

enum class HttpFailure { None, NoConnection, Certificate, TooLarge, TimedOut, BadRequest };

/// Either the server answered and `status` says what, or it didn't and `failure` says why.
struct HttpAnswer {
  int status = 0;
  std::string version;  // "1.1"
  std::string reason;   // "Not Found"; HTTP/2 has none
  std::vector<HttpHeader> headers;
  std::string body;
  HttpFailure failure = HttpFailure::None;
  std::string failureText;

  bool Answered() const { return failure == HttpFailure::None; }
  bool Succeeded() const { return Answered() && status < 400; }
  /// The first header of that name, ignoring case; none when it is missing.
  const std::string* Header(std::string_view name) const;
};

/// Sends at once, many side by side; the answer comes on the main thread. Never fails: "no answer" is an answer too.
/// A GET without headers of its own follows redirects. Certificates are always checked.
Task<HttpAnswer> Http(HttpRequest request);
/// How many requests have no answer yet. Tests that set the clock wait for them, as servers live by the real one.
size_t HttpUnderWay();
/// For tests: whoever answers all requests in place of the network; none gives it back.
void AnswerHttp(std::function<Task<HttpAnswer>(HttpRequest)> answer);

/// A file of certificates to trust instead of the system's, for servers on this machine; empty for the system's again.
void TrustCertificates(std::string file);
