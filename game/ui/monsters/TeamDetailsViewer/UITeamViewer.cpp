#include "game/ui/monsters/TeamDetailsViewer/UITeamViewer.h"

#include <algorithm>

#include "engine/ui/controls/Slider.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterHeads.h"
#include "game/data/PlayerTeams.h"

Task<> UITeamViewer::OnOpen() {
  auto members = TeamMembers(*m_userData);
  for (const std::shared_ptr<MonsterData>& member : members)
    if (member && member->skillID1 == -1) EquipAnew(*m_userData, *member);  // an old team may not have any skills stored
  for (size_t i = 0; i < slots->childCount(); i++) {
    slots->Child(i)->SetActive(bool(members[i]));
    if (members[i]) slots->Child(i)->Get<UIMonsterDetailsPanel>()->SetData(*members[i]);
  }
  return DoneTask();
}

void UIMonsterDetailsPanel::SetData(const MonsterData& monster) {
  nickname->SetPlain(NameOfMonster(monster));
  level->SetText(std::to_string(monster.level));
  card->SetSprite(CardOfRace(monster.monsterRaceID.text()));
  SetImageWithMonsterHead(head, monster.SelectedSkinData).Forget();
  for (size_t slot = 0; slot < skills->childCount(); slot++)
    SetImageWithSkillIcon_BySkillId_Async(skills->Child(slot)->Get<Image>(), monster.GetSkill(int(slot))).Forget();

  std::vector<std::pair<Attribute, int>> best;
  for (auto& [attribute, stat] : monster.attributeLevels) best.emplace_back(attribute, stat.GetTotalValue());
  std::ranges::stable_sort(best, std::greater(), &std::pair<Attribute, int>::second);
  for (size_t i = 0; i < attributes->childCount(); i++) {
    bool isThere = i < best.size() && best[i].second > 0;
    attributes->Child(i)->SetActive(isThere);
    if (!isThere) continue;
    attributes->Child(i)->Find("Icon")->Get<Image>()->SetSprite(GetIconForAttribute(best[i].first));
    attributes->Child(i)->Find("Level")->Get<Label>()->SetText(std::to_string(best[i].second));
    attributes->Child(i)->Find("Bar")->Get<Slider>()->Show(float(best[i].second));
  }
  const BattleStyleDef* style = Tables().BattleStyleDefs[monster.styleID];
  styleIcon->object->SetActive(style);
  styleIcon->SetSprite(GetSpriteForStyle(monster.styleID));
  styleName->SetText(style ? GetLocalizedValue(style->displayName) : "");
}
