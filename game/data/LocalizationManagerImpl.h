#pragma once
#include "game/base/Injector.h"
#include "game/contracts/ILocalizationManager.h"
#include "game/data/LocalizationManager.h"

/// Gives the game's own texts.
class LocalizationManagerImpl : public Owner, public ILocalizationManager {
 public:
  using Interfaces = Implements<ILocalizationManager>;
  std::string GetLocalizedValue(std::string_view key, const std::string& forcedLanguage) override {
    LocalizationManager::Instance().SetLanguage(forcedLanguage);
    return ::GetLocalizedValue(key);
  }
};
