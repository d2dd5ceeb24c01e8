#pragma once
#include "engine/base/Log.h"
#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

/// Gives the matchmaker's address from the settings: "http://10.0.0.1:5000".
std::string MatchmakerHost();

/// Sends a request to the matchmaker, and gives the JSON object that it answers. Null if it fails; the log says why. Nothing is
/// repeated, as callers decide about that.
Task<Json> PostToMatchmaker(std::string path, Json request);

/// Empty if the matchmaker can't be reached, refuses, or sends an answer that can't be read.
template <class T, class R> Task<std::optional<T>> MakeApiCall(std::string path, R request) {
  Json answer = co_await PostToMatchmaker(path, WriteJson(request));
  if (answer.IsNull()) co_return std::nullopt;
  T reply;
  Findings wrong = ReadJson(answer, reply);
  if (wrong.Empty()) co_return reply;
  LogError("{} - {}", path, wrong.Text());
  co_return std::nullopt;
}
