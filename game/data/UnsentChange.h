#pragma once
#include <map>
#include <optional>
#include <string>

#include "game/data/UserData.h"

/// What a player has changed and the backend may still lack. Kept on this device until it's there, also when the program ends.
struct UnsentChange {
  static constexpr const char *TEAMS = "UnsentTeams", *OUTFITS = "UnsentOutfits";
  std::string origin;                        // what the backend held before …
  std::string lastSent;                      // … or may hold by now, if only the answer was lost
  std::map<std::string, std::string> texts;  // the change, by the backend's keys

  /// False when another device has changed it since.
  bool Follows(const std::string& stored) const { return stored == origin || stored == lastSent; }
  void Keep(const char* what, const std::string& playerId) const;
  static std::optional<UnsentChange> Find(const char* what, const std::string& playerId);
  static void Forget(const char* what, const std::string& playerId);
  DESCRIBE(UnsentChange, Nothing, FIELDS(origin, lastSent, texts))
};

/// All outfits as the backend keeps them, by its keys.
std::map<std::string, std::string> OutfitTexts(const CharacterConfig& look);
