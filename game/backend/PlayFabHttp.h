#pragma once
#include "engine/base/JsonValue.h"
#include "engine/net/Http.h"
#include "game/backend/PlayFabError.h"

struct PlayFabPost {
  std::string url;
  Json request;
  std::vector<HttpHeader> extraHeaders = {};
  bool log = false;  // whether request and answer go to the log "PlayFabHttp"
  double maxSeconds = 30;
};

/// Sends a request, and gives the data of the answer, or an error.
Task<PlayFabResult> DoPost(PlayFabPost post);
