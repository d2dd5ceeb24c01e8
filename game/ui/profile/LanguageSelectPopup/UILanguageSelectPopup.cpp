#include "game/ui/profile/LanguageSelectPopup/UILanguageSelectPopup.h"

#include <algorithm>

#include "game/contracts/IGameManager.h"

Task<> UILanguageSelectPopup::OnOpen() {
  std::vector<std::any> languages;
  for (const Asset<LocalizedLanguageDef>& language : LocalizationManager::Instance().LanguageDefs())
    languages.push_back(*language);
  auto name = [](const std::any& language) { return std::any_cast<const LocalizedLanguageDef&>(language).LanguageDisplayName; };
  std::ranges::sort(languages, {}, name);
  ListView->SetCellData(std::move(languages));
  return DoneTask();
}

void UILanguageButtonEntry::UpdateContent(const CellItem& item) {
  m_data = item.As<LocalizedLanguageDef>();
  object->name = m_data.LanguageIsoCode;
  LangName->SetText(m_data.LanguageDisplayName);
  const Asset<LocalizedLanguageDef>& present = LocalizationManager::Instance().CurLanguage();
  bool isPresent = present && present->LanguageIsoCode == m_data.LanguageIsoCode;
  object->Get<Button>()->SetInteractable(!isPresent);
  m_mark->SetActive(isPresent);
}

void UILanguageButtonEntry::OnClick() {
  auto answered = [language = m_data.LanguageIsoCode](bool accepted, Ref<IScreen> dialog) {
    dialog->Close().Forget();
    if (!accepted) return;
    LocalizationManager::Instance().SetLanguage(language);
    TheGameManager().RestartGame();
  };
  m_dialogController->ShowDialog(GetLocalizedValue("ChangeLanguageTitle"),
                                 GetLocalizedValueFormat("ChangeLanguageMsg", m_data.LanguageDisplayName), answered);
}
