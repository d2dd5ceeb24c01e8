#pragma once
#include <memory>
#include <optional>
#include <vector>

#include "game/records/trainer/VisualDef.h"

/// Looks for bots, which have none of their own: the same name and fame give the same look on every device.
struct BotVisualsGenerator {
  struct Look {
    ::Skin Skin;
    ::Outfit Outfit;
  };
  static Look GenerateVisuals(const std::string& botName, int botFame, const VisualDefs& visualDefs,
                              const ColorOptions& trainerColorOptions, const std::vector<CategoryDef>& categoryDefs);
  /// Of the game's own definitions; none before they are there.
  static std::optional<Look> GenerateVisuals(const std::string& botName, int botFame);
};
