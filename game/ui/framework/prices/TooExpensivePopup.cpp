#include "game/ui/framework/prices/TooExpensivePopup.h"

#include "game/base/AudioManager.h"
#include "game/data/Currencies.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/registry/ScreenRegistry.h"

Task<> UITooExpensivePopup::OnOpen() {
  const CurrencyNames* currency = FindCurrency(m_model->Currency);
  titleLabel->SetText(currency ? GetLocalizedValue(currency->tooExpensive) : "");
  if (currency) picture->SetSprite(Assets().Now<Sprite>(currency->picture));
  sum->Show(m_model->Currency, m_model->Price);
  getMore->SetActive(m_userData->HasFinishedTheTutorial() && FindScreen("MonsterMallScreen"));  // the mall is closed before
  m_audio->PlayOneShot("NotEnoughGoldGems");
  return DoneTask();
}

void UITooExpensivePopup::GetMore() {
  m_mall->SectionToShowOnOpen = "Resources";
  m_screenManager->GoToScreen("/MonsterMallScreen").Forget();
}
