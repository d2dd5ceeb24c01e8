#include "game/ui/monsters/MonsterInfoScreen/UIMonsterInfoTab.h"

#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/monsters/MonsterGrowth.h"

Task<> UIMonsterInfoTab::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  Show();
  return DoneTask();
}

void UIMonsterInfoTab::Show() {
  const MonsterData& monster = *m_model->MonsterData;
  MonsterGrowth now(monster);
  description->SetText(GetLocalizedValue(Tables().MonsterDefs[monster.monsterRaceID]->localizedDescription));
  level->SetText(LevelText(monster.level));
  hp->SetText(std::to_string(now.hp));
  points->SetText(std::to_string(now.points));
  nextHp->SetText(now.IsLast() ? "" : std::to_string(now.nextHp));
  nextPoints->SetText(now.IsLast() ? "" : std::to_string(now.nextPoints));
  nextArrows->SetActive(!now.IsLast());
  candy->Initialize(now.candy, std::max(now.candyNeeded, 1), false, false);
  if (now.IsLast()) candy->SetText(GetLocalizedValue("MAX"));
  levelUpButton->object->SetActive(!now.evolution && !now.IsLast());
  evolveButton->object->SetActive(now.evolution);
  candyMissing->SetActive(!now.evolution && !now.IsLast() && !now.HasCandy());
  if (now.evolution) {  // only the shape of what comes
    ShowPrice(evolveButton, now.evolution->gold, true);
    SetImageWithMonsterHead(evolveButton->object->Find("Icon")->Get<Image>(), MonsterSkinData(now.evolution->evoMonsterRaceID))
        .Forget();
  }
  if (!now.evolution) ShowPrice(levelUpButton, now.gold, now.HasCandy());
  favouriteOn->SetActive(m_userData->favoriteMonster == FavouriteId());
}

void UIMonsterInfoTab::ShowPrice(const Ref<Button>& button, int gold, bool possible) {
  bool canPay = m_userData->Gold() >= gold;
  Label& price = *button->object->Find("CostText")->Get<Label>();
  price.SetText(std::to_string(gold));
  price.SetColor(canPay ? Colour(1, 0.98f, 0.94f, 1) : Colour(1, 0.45f, 0.5f, 1));
  button->SetInteractable(canPay && possible);
}

void UIMonsterInfoTab::LevelUpButtonOnClick() {
  MonsterGrowth now(*m_model->MonsterData);
  levelUpButton->SetInteractable(false);
  Ref<UIMonsterInfoTab> self = this;
  m_gameUIFacade->OpenLevelUpWindow(m_model->MonsterData, now.nextHp - now.hp, now.nextPoints - now.points, [self](bool) {
    if (self) self->Show();
  });
}

void UIMonsterInfoTab::EvolveButtonOnClick() {
  evolveButton->SetInteractable(false);
  Ref<UIMonsterInfoTab> self = this;
  m_gameUIFacade->OpenEvolutionWindow(m_model->MonsterData, [self](bool) {
    if (self) self->Show();
  });
}

std::string UIMonsterInfoTab::FavouriteId() const {
  return std::to_string(m_userData->SelectedTeamIndex) + ":" + m_model->MonsterData->monsterUID.text();
}

void UIMonsterInfoTab::OnFavouriteMonsterButtonClick() {
  m_userData->favoriteMonster = FavouriteId();
  Show();
}
