#include "game/ui/monsters/TeamEditorScreen/UIMonsterPoolPanel.h"

#include <algorithm>
#include <unordered_map>

#include "engine/base/Find.h"
#include "engine/base/Text.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerTeams.h"

const std::string& UIMonsterPoolPanel::FamilyOf(const std::string& race) {
  auto [family, isNew] = raceIdsInFamilyCache.try_emplace(race);
  if (isNew) family->second = GetFirstPreevoRaceIdFromMonster(race);
  return family->second;
}

void UIMonsterPoolPanel::InitializePoolView() {
  auto team = TeamMembers(*m_userData);
  std::unordered_map<std::string, MonsterList> families;  // by the first race of each line
  for (const std::shared_ptr<MonsterData>& monster : m_userData->MonsterPool)
    families[FamilyOf(monster->monsterRaceID)].push_back(monster);
  std::vector<std::shared_ptr<MonsterCollectionData>> cards;
  auto add = [&](const std::string& race, std::shared_ptr<MonsterData> monster) {
    auto card = std::make_shared<MonsterCollectionData>();
    card->race = race;
    card->isInTeam = monster && std::ranges::count(team, monster) > 0;
    card->monster = std::move(monster);
    cards.push_back(std::move(card));
  };
  for (const MonsterDef* race : GetAllNonEvolvedMonsters()) {
    const MonsterList& owned = families[race->monsterRaceID];
    for (const std::shared_ptr<MonsterData>& monster : owned) add(monster->monsterRaceID, monster);
    if (owned.empty()) add(race->monsterRaceID, nullptr);
  }
  auto idOf = [](const std::shared_ptr<MonsterCollectionData>& card) {
    return card->monster ? card->monster->monsterUID.text() : card->race;
  };
  std::unordered_map<std::string, size_t> places;  // the old order, so that cards don't move when the team changes
  for (const std::shared_ptr<MonsterCollectionData>& card : CellData()) places.emplace(idOf(card), places.size());
  std::ranges::stable_sort(
      cards, {}, [&](const std::shared_ptr<MonsterCollectionData>& card) { return ValueOr(places, idOf(card), places.size()); });
  CellData() = std::move(cards);
  Order();
}

void UIMonsterPoolPanel::OnOrderByButtonClicked() {
  m_currentOrderMethod = OrderMethod((int(m_currentOrderMethod) + 1) % 4);
  Order();
  SetPosition(0);
}

/// Sorts the cards. If two are equal, they keep their order. Races that the player doesn't have are last when sorted by level.
void UIMonsterPoolPanel::Order() {
  using Card = std::shared_ptr<MonsterCollectionData>;
  auto number = [](const Card& card) { return Tables().MonsterDefs[card->race]->raceOrder; };
  auto level = [](const Card& card) { return card->monster ? card->monster->level : 0; };
  std::vector<Card>& cards = CellData();
  switch (m_currentOrderMethod) {
    case OrderMethod::NUMBER: std::ranges::stable_sort(cards, {}, number); break;
    case OrderMethod::AZ:
      std::ranges::stable_sort(
          cards, [](const std::string& a, const std::string& b) { return Collate(a, b) < 0; },
          [](const Card& card) {
            return card->monster ? NameOfMonster(*card->monster) : Tables().MonsterDefs[card->race]->name;
          });
      break;
    case OrderMethod::LEVEL_ASC: std::ranges::stable_sort(cards, std::greater(), level); break;
    case OrderMethod::LEVEL_DESC:
      std::ranges::stable_sort(cards, {}, [&](const Card& card) { return card->monster ? level(card) : 1000; });
      break;
  }
  orderLabel->SetText(GetLocalizedValue(NameOf(m_currentOrderMethod)));
  ascending->SetActive(m_currentOrderMethod == OrderMethod::LEVEL_ASC);
  descending->SetActive(m_currentOrderMethod == OrderMethod::LEVEL_DESC);
  ReloadData(false);
}

void UIMonsterPoolPanel::OnCellMade(Object& cell) {
  UIMonsterElementPanel& card = *cell.Get<UIMonsterElementPanel>();
  card.OnDrop.Connect(this, [this] { OnPanelDropped(); });
  card.OnDragBegin.Connect(this, [this] { OnPanelDragged(true); });
  card.OnDragEnd.Connect(this, [this] { OnPanelDragged(false); });
}
