#include "engine/net/HttpTransfer.h"

#include "engine/base/Text.h"

namespace {
HttpFailure FailureOf(CURLcode result) {
  switch (result) {
    case CURLE_OK: return HttpFailure::None;
    case CURLE_PEER_FAILED_VERIFICATION:
    case CURLE_SSL_CACERT_BADFILE: return HttpFailure::Certificate;
    case CURLE_WRITE_ERROR:
    case CURLE_FILESIZE_EXCEEDED: return HttpFailure::TooLarge;
    case CURLE_OPERATION_TIMEDOUT: return HttpFailure::TimedOut;
    case CURLE_URL_MALFORMAT:
    case CURLE_UNSUPPORTED_PROTOCOL: return HttpFailure::BadRequest;
    default: return HttpFailure::NoConnection;
  }
}
}  // namespace

HttpTransfer::HttpTransfer(HttpRequest request, const std::string& caFile, Completion<HttpAnswer> completion)
    : m_request(std::move(request)), m_completion(std::move(completion)), m_handle(curl_easy_init()) {
  CURL* handle = m_handle.get();
  curl_easy_setopt(handle, CURLOPT_PRIVATE, this);
  curl_easy_setopt(handle, CURLOPT_URL, m_request.url.c_str());
  curl_easy_setopt(handle, CURLOPT_ERRORBUFFER, m_errorText);
  curl_easy_setopt(handle, CURLOPT_HEADERFUNCTION, OnHeader);
  curl_easy_setopt(handle, CURLOPT_HEADERDATA, this);
  curl_easy_setopt(handle, CURLOPT_WRITEFUNCTION, OnBody);
  curl_easy_setopt(handle, CURLOPT_WRITEDATA, this);
  SetLimits(caFile);
  SetHeaders();
  SetContent();
}

void HttpTransfer::SetLimits(const std::string& caFile) {
  CURL* handle = m_handle.get();
  curl_easy_setopt(handle, CURLOPT_PROTOCOLS_STR, "http,https");
  bool secure = Iequals(std::string_view(m_request.url).substr(0, 6), "https:");
  curl_easy_setopt(handle, CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
  if (!caFile.empty()) curl_easy_setopt(handle, CURLOPT_CAINFO, caFile.c_str());
  curl_easy_setopt(handle, CURLOPT_ACCEPT_ENCODING, "gzip");
  curl_easy_setopt(handle, CURLOPT_TIMEOUT_MS, long(m_request.maxSeconds * 1000));
  curl_easy_setopt(handle, CURLOPT_MAXFILESIZE_LARGE, curl_off_t(m_request.maxBytes));
  curl_easy_setopt(handle, CURLOPT_TCP_KEEPALIVE, 1L);
  curl_easy_setopt(handle, CURLOPT_NOSIGNAL, 1L);
  curl_easy_setopt(handle, CURLOPT_QUICK_EXIT, 1L);  // the program's end doesn't wait until a server's address has been found
}

void HttpTransfer::SetHeaders() {
  auto add = [&](const std::string& line) { m_headers.reset(curl_slist_append(m_headers.release(), line.c_str())); };
  add("Expect:");  // otherwise a large body waits up to a second for the server's permission
  if (m_request.form.empty()) add("Content-Type:");
  for (const HttpHeader& header : m_request.headers)
    add(header.value.empty() ? header.name + ";" : header.name + ": " + header.value);
  curl_easy_setopt(m_handle.get(), CURLOPT_HTTPHEADER, m_headers.get());
}

void HttpTransfer::SetContent() {
  CURL* handle = m_handle.get();
  if (!m_request.form.empty()) {
    m_form.reset(curl_mime_init(handle));
    for (const HttpFormPart& part : m_request.form) AddFormPart(part);
    curl_easy_setopt(handle, CURLOPT_MIMEPOST, m_form.get());
  } else if (m_request.post || !m_request.body.empty()) {
    curl_easy_setopt(handle, CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(m_request.body.size()));
    curl_easy_setopt(handle, CURLOPT_POSTFIELDS, m_request.body.data());
  } else if (m_request.headers.empty()) {
    curl_easy_setopt(handle, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(handle, CURLOPT_MAXREDIRS, 10L);
  }
}

void HttpTransfer::AddFormPart(const HttpFormPart& part) {
  curl_mimepart* place = curl_mime_addpart(m_form.get());
  curl_mime_name(place, part.name.c_str());
  curl_mime_data(place, part.content.data(), part.content.size());
  if (!part.fileName.empty()) curl_mime_filename(place, part.fileName.c_str());
  if (!part.contentType.empty()) curl_mime_type(place, part.contentType.c_str());
}

size_t HttpTransfer::OnHeader(char* data, size_t size, size_t count, void* self) {
  static_cast<HttpTransfer*>(self)->ReadHeader({data, size * count});
  return size * count;
}

void HttpTransfer::ReadHeader(std::string_view line) {
  if (line.starts_with("HTTP/")) {  // after a redirect another answer begins, and only the last one counts
    m_answer = {};
    size_t space = line.find(' ');
    size_t reason = space == line.npos ? line.npos : line.find(' ', space + 1);
    m_answer.version = line.substr(5, space - 5);
    if (reason != line.npos) m_answer.reason = Trim(line.substr(reason));
    return;
  }
  size_t colon = line.find(':');
  if (colon != line.npos)
    m_answer.headers.push_back({std::string(line.substr(0, colon)), std::string(Trim(line.substr(colon + 1)))});
}

size_t HttpTransfer::OnBody(char* data, size_t size, size_t count, void* self) {
  auto& transfer = *static_cast<HttpTransfer*>(self);
  std::string& body = transfer.m_answer.body;
  if (size * count > transfer.m_request.maxBytes - body.size()) return 0;
  body.append(data, size * count);
  return size * count;
}

void HttpTransfer::Finish(CURLcode result) {
  long status = 0;
  curl_easy_getinfo(m_handle.get(), CURLINFO_RESPONSE_CODE, &status);
  m_answer.status = int(status);
  if (result != CURLE_OK) {
    m_answer = {};
    m_answer.failure = FailureOf(result);
    m_answer.failureText = m_errorText[0] ? m_errorText : curl_easy_strerror(result);
    if (result == CURLE_WRITE_ERROR)
      m_answer.failureText = "the answer is longer than " + std::to_string(m_request.maxBytes) + " bytes";
  }
  m_completion.Set(std::move(m_answer));
}
