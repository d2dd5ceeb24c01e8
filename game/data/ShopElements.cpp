#include "game/data/ShopElements.h"

#include <algorithm>

#include "game/base/DateTimeHelper.h"
#include "game/data/GameDataManager.h"

DateTime EndOf(const Element& element) {
  auto early = [](const DateTime& end) { return end == DateTime::min ? end : end - TimeSpan::Seconds(1); };
  if (auto* shelf = dynamic_cast<const Container*>(&element)) return early(shelf->EndDate);
  if (auto* item = dynamic_cast<const ShopItem*>(&element)) return early(item->EndDate);
  if (auto* offer = dynamic_cast<const Offer*>(&element)) return offer->EndDate;
  return DateTime::min;
}

bool IsExpired(const Element& element) {
  if (!dynamic_cast<const ShopItem*>(&element) && !dynamic_cast<const Offer*>(&element))
    return std::ranges::any_of(element.Children, [](const std::shared_ptr<Element>& child) { return IsExpired(*child); });
  DateTime end = EndOf(element);
  return end != DateTime::min && end + TimeSpan::Seconds(2) <= DateTimeHelper::UtcNow();
}

namespace {
int EvolutionLineOf(std::string_view race) {
  for (const MonsterEvolutionDef& step : Tables().MonsterEvolutionDefs)
    if (step.monsterRaceID == race || step.evoMonsterRaceID == race) return step.monsterEvoFamily;
  return -1;
}
}  // namespace

bool AreOfOneLine(std::string_view race, std::string_view other) {
  int line = EvolutionLineOf(race);
  return race == other || (line >= 0 && EvolutionLineOf(other) == line);
}

std::shared_ptr<MonsterData> EaterOf(const std::map<std::string, std::string>& customData, const UserData& player) {
  auto uid = customData.find("monsterUID"), race = customData.find("monsterRaceId");
  if (uid != customData.end())
    if (std::shared_ptr<MonsterData> named = player.FindMonster(uid->second)) return named;
  if (race == customData.end()) return nullptr;
  for (auto& monster : player.MonsterPool)
    if (AreOfOneLine(monster->monsterRaceID.text(), race->second)) return monster;
  return nullptr;
}
