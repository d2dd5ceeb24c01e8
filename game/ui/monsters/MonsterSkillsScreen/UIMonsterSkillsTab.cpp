#include "game/ui/monsters/MonsterSkillsScreen/UIMonsterSkillsTab.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"

namespace {
/// Gives the race's skills in the order in which they can be learned.
std::vector<const MonsterSkillDef*> SkillsOf(std::string_view race) {
  std::vector<const MonsterSkillDef*> skills;
  for (const MonsterSkillDef& def : Tables().MonsterSkillDefs)
    if (def.MonsterRaceID == race) skills.push_back(&def);
  std::ranges::stable_sort(skills, {}, &MonsterSkillDef::MinLevel);
  return skills;
}
}  // namespace

void UIMonsterSkillsTab::OnAwake() {
  for (const Ref<UISkillCollectionElementPanel>& place : equipped) {
    place->OnDrop.Connect(this, [this] { ReadFromUI(); });
    place->OnDragBegin.Connect(this, [this, place] { ShowWhatTakes(place.Get()); });
    place->OnDragEnd.Connect(this, [this] { ShowWhatTakes(nullptr); });
  }
}

Task<> UIMonsterSkillsTab::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  Show();
  return DoneTask();
}

void UIMonsterSkillsTab::Fill(UISkillCollectionElementPanel& cell, std::shared_ptr<MonsterData> monster,
                              const MonsterSkillDef* skill, bool isInPool) {
  auto data = std::make_shared<SkillCollectionData>();
  data->isInPool = isInPool;
  data->monsterData = std::move(monster);
  data->skillInfo = skill;
  cell.SetData(data).Forget();
}

void UIMonsterSkillsTab::Show() {
  std::shared_ptr<MonsterData> monster = m_model->MonsterData;
  std::vector<const MonsterSkillDef*> skills = SkillsOf(monster->monsterRaceID);
  for (size_t slot = 0; slot < equipped.size(); slot++) {
    auto worn = std::ranges::find(skills, monster->GetSkill(int(slot)), &MonsterSkillDef::SkillId);
    Fill(*equipped[slot], monster, worn == skills.end() ? nullptr : *worn, false);
  }
  constexpr size_t fullGrid = 16;  // no race has more skills, so another monster needs no new cells
  while (m_cards.size() < std::max(skills.size(), fullGrid)) {
    Ref<Object> made =
        world().Instantiate(cellTemplate, pool.Get(), [&](Object& card) { m_injector->InjectAllComponents(card); });
    m_cards.push_back(made->Get<UISkillCollectionElementPanel>());
    m_cards.back()->OnDrop.Connect(this, [this] { ReadFromUI(); });
  }
  for (size_t i = 0; i < m_cards.size(); i++) {
    m_cards[i]->object->SetActive(i < skills.size());
    if (i >= skills.size()) continue;
    m_cards[i]->object->name = skills[i]->SkillName;
    Fill(*m_cards[i], monster, skills[i], true);
  }
}

void UIMonsterSkillsTab::ReadFromUI() {
  for (size_t slot = 0; slot < equipped.size(); slot++) m_model->MonsterData->SetSkill(int(slot), equipped[slot]->SkillID());
  m_audio->PlayOneShot("PutOnHard");
  object->Above<UIMonsterEditorPopup>()->Keep();
  Show();
}

void UIMonsterSkillsTab::ShowWhatTakes(UISkillCollectionElementPanel* dragged) {
  for (const Ref<UISkillCollectionElementPanel>& place : equipped) {
    if (!dragged || place == dragged || place->IsTurbo() == dragged->IsTurbo())
      place->EnableAcceptDrop();
    else
      place->DisableAcceptDrop();
  }
}
