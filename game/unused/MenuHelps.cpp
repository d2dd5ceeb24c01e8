#include "game/unused/MenuHelps.h"

#include "game/base/StorePage.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

void ShowPopup::Show() {
  m_dialogController->ShowDialog(GetLocalizedValue(localizedStringTitleKey), GetLocalizedValue(localizedStringMessageKey),
                                 textAlignment);
}

void UIUpdateButton::OnClick() { OpenStorePage(); }

Task<> UISkillPreviewIcon::Initialize(int skillID) {
  m_skillID = skillID;
  return SetImageWithSkillIcon_BySkillId_Async(m_skillSprite, skillID);
}

void LocalizedText::OnStart() { object->Get<Label>()->SetText(GetLocalizedValue(key)); }
