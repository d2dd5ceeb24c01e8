#pragma once
#include "game/figures/trainer/Visual.h"

/// Looks for bots, which have none of their own: the same name and fame give the same look on every device.
struct BotVisualsGenerator {
  struct Look {
    ::Skin Skin;
    ::Outfit Outfit;
  };
  static Look GenerateVisuals(const std::string& botName, int botFame, const VisualDefs& visualDefs,
                              const ColorOptions& trainerColorOptions, const std::vector<CategoryDef>& categoryDefs);
};
