#include "game/ui/framework/prices/TooExpensivePopup.h"

#include "game/base/AudioManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

Task<> UITooExpensivePopup::OnOpen() {
  static const std::map<std::string, const char*> titles{
      {"GC", "not_enough_gold"}, {"GS", "not_enough_gems"}, {"RS", "not_enough_stones"}};
  titleLabel->SetText(GetLocalizedValue(titles.at(m_model->Currency)));
  picture->SetSprite(GetIconForCurrency(m_model->Currency));
  sum->Show(m_model->Currency, m_model->Price);
  getMore->SetActive(m_userData->HasFinishedTheTutorial() && FindScreen("MonsterMallScreen"));  // the mall opens after it
  AudioManager::Instance().PlayOneShot("NotEnoughGoldGems");
  return DoneTask();
}

void UITooExpensivePopup::GetMore() {
  m_mall->SectionToShowOnOpen = "Resources";
  m_screenManager->GoToScreen("/MonsterMallScreen").Forget();
}
