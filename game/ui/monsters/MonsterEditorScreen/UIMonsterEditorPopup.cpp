#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"

#include "engine/ui/layout/LayoutGroup.h"
#include "game/data/GameIcons.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/PlayerTeams.h"

namespace {
/// Whether the race has another skin, or other colours.
bool HasLooks(const std::string& race) {
  int skins = 0;
  for (const Asset<FamilySkinDef>& family : GameDataManager::Instance().MonsterSkinDefs) {
    auto look = family->SkinDefs.find(race);
    if (look == family->SkinDefs.end()) continue;
    if (!family->IsBaseSkin || look->second.Customizable()) return true;
    skins++;
  }
  return skins > 1;
}
}  // namespace

Task<> UIMonsterEditorPopup::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { OnUserDataChanged(); });
  MonsterData& monster = *Monster();
  EquipAnew(*m_userData, monster);
  Show();
  Come(monster.SelectedSkinData, true).Forget();
  return DoneTask();
}

void UIMonsterEditorPopup::OnClose() {
  m_userData->OnUserdDataChangedEvent.Disconnect(this);
  if (auto callback = std::exchange(m_model->Callback, {})) callback();
}

void UIMonsterEditorPopup::Keep() { KeepEquipment(*m_userData, *Monster()); }

void UIMonsterEditorPopup::Show() {
  const MonsterData& monster = *Monster();
  const MonsterDef& def = *Tables().MonsterDefs[monster.monsterRaceID];
  constexpr float room = 384;  // the width between the back button and the counters, including the pencil
  nickname->SetPlain(NameOfMonster(monster));
  nickname->object->Get<LayoutItem>()->SetPreferred(0, std::min(nickname->PreferredSize(0, room), room));
  race->SetText(def.name);
  attribute1->SetSprite(GetIconForAttributeIndex(def.mainAttribute1));
  bool hasSecond = def.mainAttribute2 != -1 && def.mainAttribute2 != def.mainAttribute1;
  attribute2->object->SetActive(hasSecond);
  if (hasSecond) attribute2->SetSprite(GetIconForAttributeIndex(def.mainAttribute2));
  stylesButton->SetActive(monster.styleID != -1);
  customizationButton->SetActive(HasLooks(monster.monsterRaceID));
  stylesButton->Find("Icon")->Get<Image>()->SetSprite(GetSpriteForStyle(monster.styleID));
}

void UIMonsterEditorPopup::OnUserDataChanged() {
  Show();
  MonsterView* shown = object->Get<MonsterViewRenderController>()->monsterView();
  bool isAnother = shown && !(shown->GetMonsterSkinData().monsterRaceId == Monster()->monsterRaceID);
  if (isAnother) Come(Monster()->SelectedSkinData, false).Forget();  // the monster has evolved
}

void UIMonsterEditorPopup::ShowLook(MonsterSkinData skin, bool owned, bool cry) {
  lockImage->SetActive(!owned);
  Come(std::move(skin), cry).Forget();
}

Task<> UIMonsterEditorPopup::Come(MonsterSkinData skin, bool cry) {
  Ref<MonsterViewRenderController> figure = object->Get<MonsterViewRenderController>();
  bool isThere = co_await figure->SetMonster(std::move(skin), SpriteOrientation::FRONT);
  if (isThere && cry) figure->PlayMonsterViewSound("Spawn");
}

void UIMonsterEditorPopup::ChangeNicknameButtonOnClick() {
  Ref<UIMonsterEditorPopup> self = this;
  const std::string& name = Tables().MonsterDefs[Monster()->monsterRaceID]->name;
  m_gameUIFacade->OpenMonsterNicknameSelectionPopup(name, Monster()->nickName, [self](std::string chosen) {
    if (!self) return;
    self->Monster()->nickName = std::move(chosen);
    self->Keep();
    self->Show();
  });
}
