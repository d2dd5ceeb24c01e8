#include "game/backend/PlayFabError.h"

std::string PlayFabError::Name() const {
  if (!ErrorName.empty()) return ErrorName;
  switch (Error) {
    case Unknown: return "Unknown";
    case ConnectionError: return "ConnectionError";
    case JsonParseError: return "JsonParseError";
    default: return std::to_string(Error);
  }
}

std::string PlayFabError::Details() const {
  std::string text;
  for (auto& [member, faults] : ErrorDetails)
    for (auto& fault : faults) text += (text.empty() ? "" : "; ") + member + ": " + fault;
  return text;
}

std::string PlayFabError::Report() const {
  std::string text = Name() + " (" + std::to_string(Error) + ")";
  if (!ErrorMessage.empty()) text += ": " + ErrorMessage;
  if (!ErrorDetails.empty()) text += " (" + Details() + ")";
  return text;
}
