#include "game/ui/monsters/TeamEditorScreen/UIMonsterElementPanel.h"

#include <cmath>

#include "engine/animation/Tween.h"
#include "engine/ui/controls/Button.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterHeads.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/widgets/CustomButton.h"
#include "game/ui/monsters/TeamEditorScreen/UITeamEditorScreen.h"

std::shared_ptr<MonsterData> UIMonsterElementPanel::Monster() const {
  auto* shown = dynamic_cast<const MonsterCollectionData*>(Data().get());
  return shown ? shown->monster : nullptr;
}

Task<> UIMonsterElementPanel::SetData(CollectionData data) {
  std::shared_ptr<MonsterData> before = Monster();
  UICollectionElementPanel::SetData(data).Forget();
  auto shown = std::dynamic_pointer_cast<MonsterCollectionData>(data);
  std::shared_ptr<MonsterData> monster = Monster();
  taken->SetActive(bool(monster));
  if (empty) empty->SetActive(!monster);
  if (monster) ShowGrowth(*monster);
  SetAsUnlocked();
  EnableInteraction();
  if (!monster) SetAsLocked(false);
  object->Get<Button>()->SetInteractable(monster && !(shown && shown->isInTeam));
  if (figure) return ShowFigure(monster, monster != before);
  bool isInTeam = shown && shown->isInTeam;
  inTeam->SetActive(isInTeam);
  if (isInTeam) ready->SetActive(false);  // its place in the team already shows this
  if (isInTeam) DisableInteraction(true);
  if (!shown) return DoneTask();
  if (monster) ground->SetSprite(CardOfRace(shown->race));
  return SetImageWithMonsterHead(monster ? head : shape, monster ? monster->SelectedSkinData : MonsterSkinData(shown->race));
}

void UIMonsterElementPanel::ShowGrowth(const MonsterData& monster) {
  MonsterGrowth now(monster);
  if (name) name->SetPlain(NameOfMonster(monster));
  if (attribute) attribute->SetSprite(GetIconForAttributeIndex(Tables().MonsterDefs[monster.monsterRaceID]->mainAttribute1));
  level->SetText(std::to_string(monster.level));
  growth->Show(now.IsLast() ? 1 : float(now.candy) / float(now.candyNeeded));
  ready->SetActive(now.HasCandy() || now.evolution);
}

Task<> UIMonsterElementPanel::ShowFigure(std::shared_ptr<MonsterData> monster, bool isNew) {
  if (!monster) co_return figure->Hide();
  bool isThere = co_await figure->SetMonster(monster->SelectedSkinData, SpriteOrientation::FRONT);
  if (!isThere || !isNew) co_return;
  Ref<Object> picture = view;
  Tween(*this, 0.4f, 1, 0.3f, [picture](float share) { picture->transform.SetLocalScale(share); }).SetEase(Ease::OutBack);
  Hop();
}

void UIMonsterElementPanel::Hop() {
  if (!figure->monsterView()) return;
  figure->monsterView()->Do(MonsterMotion::Idle);  // after the greeting
  figure->AnimateMonster("Cheer");
}

void UIMonsterElementPanel::Greet() {
  Hop();
  figure->PlayMonsterViewSound("Spawn");
}

void UIMonsterElementPanel::OnClick(const PointerEvent&) {
  if (!IsInteractable()) return Refuse();
  m_gameUIFacade->GoToMonsterEditorScreen(Monster(), {});
}

void UIMonsterElementPanel::OnBeginDrag(const PointerEvent& event) {
  UICollectionElementPanel::OnBeginDrag(event);
  bool isAcross = std::abs(event.delta.y) > std::abs(event.delta.x);
  if (!IsInteractable() && isAcross) Refuse();
}

void UIMonsterElementPanel::Refuse() {
  auto* shown = dynamic_cast<const MonsterCollectionData*>(Data().get());
  if (!shown || figure) return;
  object->Get<PressFeedback>()->Refuse();
  if (shown->monster) return object->Above<UITeamEditorScreen>()->PointOut(*shown->monster);
  UISystem::ShowToast(GetLocalizedValueFormat("monster_not_hatched", Tables().MonsterDefs[shown->race]->name));
}

void MonsterPoolCell::UpdateContent(const std::shared_ptr<MonsterCollectionData>& item) {
  UIMonsterElementPanel& card = *object->Get<UIMonsterElementPanel>();
  if (card.Monster() != item->monster) object->Get<UIDragAndDrop>()->CancelDrag();  // it was another monster's card
  object->name = Tables().MonsterDefs[item->race]->name;
  card.SetData(item).Forget();
}
