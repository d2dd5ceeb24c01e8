#pragma once
#include "engine/base/Owner.h"
#include "game/base/Injector.h"
#include "game/contracts/ILocalizationManager.h"

/// Answers every key with the same text, for classes that are tried without the game's.
class DummyLocalizationManager : public Owner, public ILocalizationManager {
 public:
  using Interfaces = Implements<ILocalizationManager>;
  std::string GetLocalizedValue(std::string_view, const std::string& = {}) override { return "dummy_text"; }
};
