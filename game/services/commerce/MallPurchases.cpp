// Applies a purchase in the mall to the player's data.
#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/data/Currencies.h"
#include "game/data/GameDataLookups.h"
#include "game/data/PlayerInventory.h"
#include "game/data/ShopElements.h"
#include "game/services/commerce/MonsterMallService.h"

void MonsterMallService::Apply(const PurchaseResultData& result, const CustomData& request, Ref<Object> instigator) {
  auto isKnown = [this](const ItemInstanceData& item) { return m_userData->HasItem(item.ItemInstanceId); };
  if (std::ranges::any_of(result.grantedItems, isKnown)) return;  // another answer of the backend has already contained all this
  Vec3 place = instigator ? instigator->transform.position() : Vec3(0);  // the tile that was pressed may be gone
  for (const ItemInstanceData& granted : result.grantedItems) AddGranted(granted, place);
  for (const ItemInstanceData& revoked : result.revokedItems) RemoveRevoked(revoked);
  for (auto& [currency, amount] : result.currencySpent) m_userData->Charge(currency, amount);
  for (auto& [race, candy] : result.experienceGained) Feed(race, candy, request);
}

void MonsterMallService::Celebrate(const std::vector<ItemInstanceData>& granted, Ref<Object> instigator) {
  std::vector<std::string> chests;
  for (const ItemInstanceData& item : granted)
    if (m_userData->FindChest(item.ItemInstanceId)) chests.push_back(item.ItemInstanceId);
  PurchaseAppliedEvent(chests, instigator);
}

void MonsterMallService::AddGranted(const ItemInstanceData& granted, Vec3 place) {
  const ItemDefinition* item = InCatalog(granted.ItemId);
  std::string itemClass = item ? item->ItemClass : "";
  if (itemClass == "Bundle" || itemClass == "Ticket") m_userData->CountedGoods.insert(granted.ItemInstanceId);
  if (itemClass == "Bundle") {
    AddCurrencies(*item, place);
  } else if (itemClass == "Ticket") {
    m_userData->Tickets.push_back(granted);
  } else if (itemClass == "MonsterSkin") {
    AddSkin(*m_userData, granted);
  } else if (itemClass == "Monster") {
    if (std::shared_ptr<MonsterData> monster = m_userDataParseService->ParseMonsterItem(granted, {}))
      m_userData->MonsterPool.push_back(monster);
  } else if (itemClass == "Egg") {
    AddEgg(*m_userData, granted);
  } else if (itemClass == "Chest") {
    AddChest(*m_userData, granted);
  } else {
    LogError("[ShopController - ApplyPurchaseResult] - item {} granted but we are not handling its class {}", granted.ItemId,
             granted.ItemClass);
  }
}

void MonsterMallService::AddCurrencies(const ItemDefinition& bundle, Vec3 place) {
  for (const CurrencyNames& currency : currencies) {
    int amount = int(bundle.GetBundledCurrency(currency.code)), present = m_userData->Balance(currency.type);
    if (amount == 0) continue;
    m_rewardEventQueue->PushEvent({.type = currency.reward, .prevValue = present, .changedAmount = amount, .position = place});
    m_userData->SetBalance(currency.type, present + amount);
  }
}

void MonsterMallService::RemoveRevoked(const ItemInstanceData& revoked) {
  auto ticket = std::ranges::find_if(m_userData->Tickets, [&](auto& owned) { return Iequals(owned.ItemId, revoked.ItemId); });
  if (ticket != m_userData->Tickets.end())
    m_userData->Tickets.erase(ticket);
  else
    LogError("[ShopController - ApplyPurchaseResult] - item {} is supposed to be revoked but can't be found in user inventory",
             revoked.ItemId);
}

const ShopItem* MonsterMallService::CandyIn(const CustomData& request, const std::string& race) const {
  auto wanted = request.find("UID");
  if (!m_shop || wanted == request.end()) return nullptr;
  auto isFor = [&](const OfferItem& part) {
    auto fed = part.CustomData.find("monsterRaceId");
    return fed != part.CustomData.end() && AreOfOneLine(fed->second, race);
  };
  for (auto& section : m_shop->Children)
    for (auto& shelf : section->Children)
      for (auto& sold : shelf->Children) {
        if (auto* item = dynamic_cast<const ShopItem*>(sold.get()); item && item->UID == wanted->second) return item;
        auto* offer = dynamic_cast<const Offer*>(sold.get());
        if (!offer || offer->UID != wanted->second) continue;
        auto part = std::ranges::find_if(offer->Items, isFor);
        if (part != offer->Items.end()) return &*part;
      }
  return nullptr;
}

void MonsterMallService::Feed(const std::string& race, int candy, const CustomData& request) {
  const ShopItem* candies = CandyIn(request, race);
  if (std::shared_ptr<MonsterData> eater =
          EaterOf(candies ? candies->CustomData : CustomData{{"monsterRaceId", race}}, *m_userData))
    eater->totalCandy += candy;
  else
    LogError("[ShopController - ApplyPurchaseResult] - trying to apply exp to {}, but not found in monster pool", race);
}
