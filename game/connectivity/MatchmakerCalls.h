#pragma once
#include "engine/base/Log.h"
#include "engine/base/Task.h"
#include "game/contracts/MatchmakerRecords.h"

/// Where the settings say that the matchmaker answers: "http://10.0.0.1:5000".
std::string MatchmakerHost();

/// The object that the matchmaker answers, or null with an error in the log. Never repeated: callers decide.
Task<Json> PostToMatchmaker(std::string path, Json request);

/// None when the matchmaker can't be reached, refuses, or answers what can't be read.
template <class T, class R> Task<std::optional<T>> MakeApiCall(std::string path, R request) {
  Json answer = co_await PostToMatchmaker(path, WriteJson(request));
  if (answer.IsNull()) co_return std::nullopt;
  T reply;
  Findings wrong = ReadJson(answer, reply);
  if (wrong.Empty()) co_return reply;
  LogError("{} - {}", path, wrong.Text());
  co_return std::nullopt;
}
