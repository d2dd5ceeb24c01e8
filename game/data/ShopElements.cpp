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
  return end != DateTime::min && end <= DateTimeHelper::UtcNow();
}

namespace {
int EvolutionLineOf(std::string_view race) {
  for (const MonsterEvolutionDef& step : Tables().MonsterEvolutionDefs)
    if (step.monsterRaceID == race || step.evoMonsterRaceID == race) return step.monsterEvoFamily;
  return -1;
}
}  // namespace

std::shared_ptr<MonsterData> EaterOf(const std::map<std::string, std::string>& customData, const UserData& player) {
  auto uid = customData.find("monsterUID"), race = customData.find("monsterRaceId");
  if (uid != customData.end())
    if (std::shared_ptr<MonsterData> named = player.FindMonster(uid->second)) return named;
  if (race == customData.end()) return nullptr;
  int line = EvolutionLineOf(race->second);
  for (auto& monster : player.MonsterPool)
    if (monster->monsterRaceID.text() == race->second || (line >= 0 && EvolutionLineOf(monster->monsterRaceID.text()) == line))
      return monster;
  return nullptr;
}
