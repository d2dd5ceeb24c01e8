// What a purchase in the mall changes of the player.
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/data/BackendResults.h"
#include "game/data/GameDataManager.h"
#include "game/services/commerce/MonsterMallService.h"

void MonsterMallService::Apply(const PurchaseResultData& result, Ref<Object> instigator) {
  Vec3 place = instigator ? instigator->transform.position() : Vec3(0);  // the tile may have gone
  std::vector<std::string> chests;
  for (const ItemInstanceData& granted : result.grantedItems)
    if (std::string chest = Take(granted, place); !chest.empty()) chests.push_back(chest);
  for (const ItemInstanceData& revoked : result.revokedItems) {
    auto ticket = std::ranges::find_if(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, revoked.ItemId); });
    if (ticket != m_userData->Tickets.end())
      m_userData->Tickets.erase(ticket);
    else
      LogError("{} is taken back, and the player has none", revoked.ItemId);
  }
  for (auto& [currency, amount] : result.currencySpent) {
    if (currency == "GC") m_userData->SetGold(m_userData->Gold() - amount);
    if (currency == "GS") m_userData->SetGems(m_userData->Gems() - amount);
  }
  for (auto& [race, candy] : result.experienceGained) Feed(race, candy);
  m_userData->OnUpdatePlayerData();
  PurchaseAppliedEvent(chests, instigator);
}

std::string MonsterMallService::Take(const ItemInstanceData& granted, Vec3 place) {
  const std::vector<ItemDefinition>& catalog = GameDataManager::Instance().LegacyCatalog;
  auto item = std::ranges::find_if(catalog, [&](auto& each) { return Iequals(each.ItemId, granted.ItemId); });
  std::string itemClass = item == catalog.end() ? "" : item->ItemClass;
  auto number = [&] { return granted.ItemId.substr(granted.ItemId.find('_') + 1); };
  if (itemClass == "Bundle") {
    TakeCurrencies(*item, place);
  } else if (itemClass == "MonsterSkin") {
    m_userData->MonsterSkins.push_back({number(), granted.ItemInstanceId});
  } else if (itemClass == "Monster") {
    if (std::shared_ptr<MonsterData> monster = m_userDataParseService->ParseMonsterItem(granted, {}))
      m_userData->MonsterPool.push_back(monster);
  } else if (itemClass == "Egg") {
    OpenChestResult found;
    found.Egg = granted;
    m_userDataParseService->ApplyChestContents(*m_userData, found);
  } else if (std::shared_ptr<const ChestDef> def =
                 itemClass == "Chest" ? Tables().ChestDefs.Share(std::atoi(number().c_str())) : nullptr) {
    auto chest = std::make_shared<ChestData>();
    chest->Name = def->chestName;
    chest->Id = number();
    chest->ItemInstanceId = granted.ItemInstanceId;
    chest->ObtainedTimestamp = granted.PurchaseDate.value_or(Clock().Now());
    chest->monstersToDefeat = def->monstersToDefeat;
    ReadJson(Json(def->chestType), chest->Type).ThrowIfAny();
    chest->ChestDef = def;
    m_userData->Chests.push_back(chest);
    return chest->ItemInstanceId;
  } else {
    LogError("{} was bought, and nobody knows what it is", granted.ItemId);
  }
  return {};
}

void MonsterMallService::TakeCurrencies(const ItemDefinition& bundle, Vec3 place) {
  using Type = PlayerDataChangedEvent::DataType;
  auto take = [&](const char* code, Type type, int present, void (UserData::*set)(int)) {
    int amount = int(bundle.GetBundledCurrency(code));
    if (amount == 0) return;
    m_rewardEventQueue->PushEvent({.type = type, .prevValue = present, .changedAmount = amount, .position = place});
    (*m_userData.*set)(present + amount);
  };
  take("GC", Type::GOLD, m_userData->Gold(), &UserData::SetGold);
  take("GS", Type::GEMS, m_userData->Gems(), &UserData::SetGems);
  take("RS", Type::RAINBOW_STONES, m_userData->RainbowStones(), &UserData::SetRainbowStones);
}

void MonsterMallService::Feed(const std::string& race, int candy) {
  auto lineOf = [](std::string_view of) {
    for (const MonsterEvolutionDef& step : Tables().MonsterEvolutionDefs)
      if (step.monsterRaceID == of || step.evoMonsterRaceID == of) return step.monsterEvoFamily;
    return -1;
  };
  auto eats = [&](auto& monster) {
    const std::string& own = monster->monsterRaceID.text();
    return own == race || (lineOf(own) >= 0 && lineOf(own) == lineOf(race));
  };
  auto eater = std::ranges::find_if(m_userData->MonsterPool, eats);
  if (eater != m_userData->MonsterPool.end())
    (*eater)->totalCandy += candy;
  else
    LogError("nobody is there to eat the candy of race {}", race);
}
