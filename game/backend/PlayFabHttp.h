#pragma once
#include "engine/base/JsonValue.h"
#include "engine/net/Http.h"
#include "game/backend/PlayFabError.h"

struct PlayFabPost {
  std::string url;
  Json request;
  std::vector<HttpHeader> extraHeaders = {};
  bool log = false;  // write request and answer to the log "PlayFabHttp"
  double maxSeconds = 30;
};

/// Posts a request: gives the data of a good answer, or the error that the answer or its absence stands for.
Task<PlayFabResult> DoPost(PlayFabPost post);
