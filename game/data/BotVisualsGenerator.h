#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/records/trainer/VisualDef.h"

/// Makes looks for bots. The same name and fame give the same look on every device.
struct BotVisualsGenerator {
  struct Look {
    ::Skin Skin;
    ::Outfit Outfit;
  };
  static Look GenerateVisuals(const std::string& botName, int botFame, const VisualDefs& visualDefs,
                              const ColorOptions& trainerColorOptions, const std::vector<CategoryDef>& categoryDefs);
  /// Chooses from the game's own definitions. Empty until these are loaded.
  static std::optional<Look> GenerateVisuals(const std::string& botName, int botFame);
};
