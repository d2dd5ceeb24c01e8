#include "game/backend/HttpLog.h"

#include "engine/base/Random.h"
#include "game/backend/HttpLogText.h"

HttpLog::HttpLog(bool on, const std::string& url) : m_url(url) {
  if (on) m_log = Logger("PlayFabHttp").With("HttpLogId", Random().Whole(0, INT32_MAX)).With("Url", url);
}

void HttpLog::Write(const HttpRequest& request) const {
  if (m_log) m_log->With("HttpType", "Request").Write(LogLevel::Info, ToRawString(request));
}

void HttpLog::Write(const HttpAnswer& answer) const {
  if (!m_log || !answer.Answered()) return;
  Logger log = m_log->With("HttpType", "Response").With("HttpCode", answer.status);
  log.Write(answer.status == 200 ? LogLevel::Info : LogLevel::Error, ToRawString(answer, m_url));
}
