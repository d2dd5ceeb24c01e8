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
  std::vector<HttpFormPart> form = {};  // sent instead of the body
  bool post = false;                    // a POST even with an empty body
  size_t maxBytes = 64 * 1024 * 1024;   // the largest answer that is accepted, after decompression
  double maxSeconds = 0;                // the answer must be complete by then; 0 for no limit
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
  /// The first header with this name, ignoring case. Null if there is none.
  const std::string* Header(std::string_view name) const;
};

/// Sends a request, and waits for the answer. It never throws: if nothing comes, the answer says so. Certificates are always
/// checked. A GET without headers of its own follows redirects.
Task<HttpAnswer> Http(HttpRequest request);
/// How many requests have no answer yet. Tests that set the clock must wait for them, as servers need real time.
size_t HttpUnderWay();
/// For tests: lets this function answer all requests. Without a function the network does so again.
void AnswerHttp(std::function<Task<HttpAnswer>(HttpRequest)> answer);

/// Trusts the certificates of this file instead of the system's, for servers on this machine. An empty name takes this back.
void TrustCertificates(std::string file);
