#pragma once
#include <curl/curl.h>
#include <memory>

#include "engine/base/Threads.h"
#include "engine/net/Http.h"

/// A request that is being sent. It is made on the main thread, and then belongs to the thread that does all transfers.
class HttpTransfer {
 public:
  HttpTransfer(HttpRequest request, const std::string& caFile, Completion<HttpAnswer> completion);
  HttpTransfer(const HttpTransfer&) = delete;
  CURL* handle() const { return m_handle.get(); }
  /// Gives the answer to whoever waits for it.
  void Finish(CURLcode result);

 private:
  void SetLimits(const std::string& caFile);
  void SetHeaders();
  void SetContent();
  void AddFormPart(const HttpFormPart& part);
  void ReadHeader(std::string_view line);
  static size_t OnHeader(char* data, size_t size, size_t count, void* self);
  static size_t OnBody(char* data, size_t size, size_t count, void* self);

  struct Free {
    void operator()(CURL* handle) const { curl_easy_cleanup(handle); }
    void operator()(curl_slist* list) const { curl_slist_free_all(list); }
    void operator()(curl_mime* form) const { curl_mime_free(form); }
  };
  HttpRequest m_request;
  HttpAnswer m_answer;
  Completion<HttpAnswer> m_completion;
  std::unique_ptr<CURL, Free> m_handle;
  std::unique_ptr<curl_slist, Free> m_headers;
  std::unique_ptr<curl_mime, Free> m_form;
  char m_errorText[CURL_ERROR_SIZE] = "";
};
