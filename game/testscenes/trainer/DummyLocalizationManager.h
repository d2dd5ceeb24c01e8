#pragma once
#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/ILocalizationManager.h"

/// Gives the same text for every key, to try classes without the game's texts.
class DummyLocalizationManager : public Owner, public ILocalizationManager {
 public:
  using Interfaces = Implements<ILocalizationManager>;
  std::string GetLocalizedValue(std::string_view, const std::string& = {}) override { return "dummy_text"; }
};
