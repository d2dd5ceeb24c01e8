#pragma once
#include <array>

#include "engine/base/Owner.h"

/// The three monsters of which a new player gets one.
struct UIStarterSelectionModel : Owner {
  static constexpr std::array<const char*, 3> races = {"1", "4", "7"};
  int SelectedStarter = 0;
  bool isChosen = false;
};
