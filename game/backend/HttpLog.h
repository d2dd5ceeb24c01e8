#pragma once
#include <optional>

#include "engine/base/Logger.h"
#include "engine/net/Http.h"

/// Writes a request and its answer to the log "PlayFabHttp", both with the same number. Does nothing if this log is switched off.
class HttpLog {
 public:
  HttpLog(bool on, const std::string& url);
  void Write(const HttpRequest& request) const;
  void Write(const HttpAnswer& answer) const;

 private:
  std::string m_url;
  std::optional<Logger> m_log;
};
