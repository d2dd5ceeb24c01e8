#include "game/ui/profile/RateUsPopup/RateUsManager.h"

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "game/base/GameConfig.h"

int RateUsManager::Flag(const char* name) const { return Prefs().GetInt(m_userData->PlayerId + name); }
void RateUsManager::SetFlag(const char* name, int value) { Prefs().Set(m_userData->PlayerId + name, value); }

void RateUsManager::InitializeSingleton() {
  if (!GameConfig::SHOW_RATE_POPUP_CONFIG) return;
  for (const ShowRateUsPopupCriteriaData& wanted : GameConfig::SHOW_RATE_POPUP_CONFIG->CriteriaData)
    if (Owned<ShowRateUsPopupCriteria> criterion = CreateCriteria(wanted.CriteriaName, *this, wanted.args)) {
      LogInfo("[RateUsManager] - created criteria {}", wanted.CriteriaName);
      m_showRateUsPopupCriteria.push_back(std::move(criterion));
    }
}
