#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionScreen.h"

#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"

Task<> UIStarterSelectionScreen::OnOpen() {
  for (size_t i = 0; i < heads.size(); i++) ShowHead(i).Forget();
  return Show();
}

Task<> UIStarterSelectionScreen::ShowHead(size_t starter) {
  MonsterSkinData skin{m_model->races.at(starter)};
  skin.skinId = GetBaseSkinForMonster(m_model->races.at(starter))->Id;
  Ref<Image> face = heads[starter]->Child("Face")->Get<Image>();
  co_await SetImageWithMonsterHead(face, skin);
  face->SetEnabled(true);
}

void UIStarterSelectionScreen::Turn(int by) {
  int count = int(m_model->races.size());
  Select((m_model->SelectedStarter + by + count) % count);
}

void UIStarterSelectionScreen::Select(int starter) {
  m_model->SelectedStarter = starter;
  Show().Forget();
}

Task<> UIStarterSelectionScreen::Show() {
  size_t selected = size_t(m_model->SelectedStarter);
  std::string race = m_model->races.at(selected);
  ground->SetColor(colours.at(selected));
  for (size_t i = 0; i < heads.size(); i++) heads[i]->Child("Ring")->SetActive(i == selected);
  nameText->SetText(Tables().MonsterDefs[race]->name);
  std::string about = "StarterDescription_" + race;
  description->SetText(GetLocalizedValue(about));
  MonsterSkinData skin{race};
  skin.skinId = GetBaseSkinForMonster(race)->Id;
  bool isThere = co_await monster->SetMonster(skin, SpriteOrientation::FRONT);
  if (!isThere) co_return;
  arrival->Play("Arrive");
  monster->PlayMonsterViewSound("Spawn");
}
