#include "game/ui/monsters/MonsterInfoScreen/UIMonsterInfoTab.h"

#include "engine/base/Format.h"
#include "game/base/DataKeys.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/framework/layer/Toasts.h"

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
  candy->Initialize(now.IsLast() ? 1 : now.candy, std::max(now.candyNeeded, 1), false, false);
  if (now.IsLast()) candy->SetText(GetLocalizedValue("MAX")), candy->HideLevelIcon();
  levelUpButton->object->SetActive(!now.evolution && !now.IsLast());
  evolveButton->object->SetActive(now.evolution);
  evolveButton->SetInteractable(true);
  candyMissing->SetActive(!now.evolution && !now.IsLast() && !now.HasCandy());
  levelUpButton->SetInteractable(now.HasCandy());
  levelUpPrice->Show(PlayfabKeys::CURRENCY_NAME_GOLD, now.gold);
  if (now.evolution) {
    evolvePrice->Show(PlayfabKeys::CURRENCY_NAME_GOLD, now.evolution->gold);
    Ref<Image> shape = evolveButton->object->Find("Next")->Get<Image>();  // only shows the shape of the next race
    SetImageWithMonsterHead(shape, MonsterSkinData(now.evolution->evoMonsterRaceID)).Forget();
  }
  favouriteOn->SetActive(m_userData->favoriteMonster == FavouriteId());
}

void UIMonsterInfoTab::OnHungryMonsterClicked() {
  MonsterGrowth now(*m_model->MonsterData);
  if (now.HasCandy()) return;
  UISystem::ShowToast(
      FormatText("{0} {1} <sprite=\"ui_icons\" index=4>", GetLocalizedValue("price_missing"), now.candyNeeded - now.candy));
}

void UIMonsterInfoTab::LevelUpButtonOnClick() {
  if (!levelUpPrice->CanPay()) return;
  MonsterGrowth now(*m_model->MonsterData);
  levelUpButton->SetInteractable(false);
  Ref<UIMonsterInfoTab> self = this;
  m_gameUIFacade->OpenLevelUpWindow(m_model->MonsterData, now.nextHp - now.hp, now.nextPoints - now.points, [self](bool) {
    if (self) self->Show();
  });
}

void UIMonsterInfoTab::EvolveButtonOnClick() {
  if (!evolvePrice->CanPay()) return;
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
  std::string title = GetLocalizedValue("PlayerProfileChangeFavoriteTitle"), name = NameOfMonster(*m_model->MonsterData);
  if (m_userData->favoriteMonster == FavouriteId())
    return m_dialogs->ShowDialog(title, GetLocalizedValueFormat("PlayerProfileChangeFavoriteMsg_AlreadyFav", name));
  auto answered = [self = Ref<UIMonsterInfoTab>(this)](bool accepted, Ref<IScreen> dialog) {
    dialog->Close().Forget();
    if (accepted && self) self->SetCurrentMonsterAsFavorite();
  };
  m_dialogs->ShowDialog(title, GetLocalizedValueFormat("PlayerProfileChangeFavoriteMsg", name), answered);
}

void UIMonsterInfoTab::SetCurrentMonsterAsFavorite() {
  m_userData->favoriteMonster = FavouriteId();
  m_userData->Save({{FAVORITE_MONSTER_KEY, m_userData->favoriteMonster}});
  Show();
}
