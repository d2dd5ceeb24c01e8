#include "game/services/monsters/MonsterServices.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "game/base/GameEvents.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerTeams.h"
#include "game/records/player/PlayfabKeys.h"

namespace {
/// A request whose answer was lost is sent again, and is still one wish: the claim names it. `wish` is what becomes of the
/// monster.
Json RequestFor(const MonsterData& monster, const std::string& wish) {
  const std::string& id = monster.monsterUID;
  return Json::Object({{"monsterItemId", id}, {"Claim", id + " " + wish}});
}

/// None when it was never rolled.
std::optional<GeneratedChromaOption> ColoursOf(const MonsterData& monster, const std::string& skin, int option) {
  auto options = monster.skinGeneratedChromas.find(skin);
  return options == monster.skinGeneratedChromas.end() ? std::nullopt : options->second.at(size_t(option - 1));
}
}  // namespace

Task<Json> MonsterService::Ask(std::string function, Json request, const char* refused, bool (*canBeRead)(const Json&)) {
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript(std::move(function), std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  if (!answer) {  // nobody knows what has been paid: the game begins anew, and asks
    LogError("{}", Replace(refused, "CloudScript", "Network"));
    GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_NET_ERROR);
    co_return Json();
  }
  if (answer.result["success"].AsBool().value_or(false) && (!canBeRead || canBeRead(answer.result)))
    co_return std::move(answer.result);
  LogError("{}: {}", refused, answer.result["message"].AsText());
  Task<> renewed = m_renewal->Renew();
  co_await renewed;
  co_return Json();
}

void MonsterService::Tell(const MonsterData& monster) {
  KeepEquipment(*m_userData, monster);
  m_userData->OnUpdatePlayerData();
}

Task<bool> LevelUpMonsterService::LevelUpMonster(std::shared_ptr<MonsterData> monster) {
  int level = monster->level, price = MonsterGrowth(*monster).gold;
  Json request = RequestFor(*monster, "level " + std::to_string(level + 1));
  Task<Json> asked = Ask("LevelUpMonster", std::move(request), "Error leveling up monster");
  Json granted = co_await asked;
  if (monster->level != level) co_return true;  // the backend has told of it already
  if (granted.IsNull()) co_return false;
  LogInfo("Leveled up monster True {}", granted["message"].AsText());
  m_userData->SetGold(m_userData->Gold() - price);
  monster->level++;
  ValidateStyle(*monster);
  ValidateSkills(*monster, true);
  AutoAssignAttributePoints(*monster);
  Tell(*monster);
  co_return true;
}

Task<bool> EvolveMonsterService::EvolveMonster(std::shared_ptr<MonsterData> monster) {
  const MonsterEvolutionDef* due = MonsterGrowth(*monster).evolution;
  if (!due) co_return false;
  MonsterEvolutionDef evolution = *due;
  Json request = RequestFor(*monster, "race " + evolution.evoMonsterRaceID);
  Task<Json> asked = Ask("EvolveMonster", std::move(request), "Error evolving monster");
  Json granted = co_await asked;
  if (monster->monsterRaceID != evolution.monsterRaceID) co_return true;
  if (granted.IsNull()) co_return false;
  LogInfo("Evolved monster True {}", granted["message"].AsText());
  m_userData->SetGold(m_userData->Gold() - evolution.gold);
  BecomeRace(*m_userData, *monster, evolution.evoMonsterRaceID);
  m_userData->OnUpdatePlayerData();
  co_return true;
}

Task<bool> LearnSkillService::LearnSkill(std::shared_ptr<MonsterData> monster, int skillId) {
  auto taught = std::ranges::find_if(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& def) {
    return def.MonsterRaceID == monster->monsterRaceID.text() && def.SkillId == skillId;
  });
  if (taught == Tables().MonsterSkillDefs.end()) co_return false;
  int price = taught->Price;
  Json request = RequestFor(*monster, "skill " + std::to_string(skillId));
  request.Set("skillId", skillId);
  Task<Json> asked = Ask("learnSkill", std::move(request), "Error learning skill");
  Json granted = co_await asked;
  if (monster->HasLearnedSkill(skillId)) co_return true;
  if (granted.IsNull()) co_return false;
  LogInfo("LEARNED SKILL True {}", granted["message"].AsText());
  monster->learnedSkills.push_back(skillId);
  m_userData->SetGold(m_userData->Gold() - price);
  Tell(*monster);
  co_return true;
}

Task<std::optional<GeneratedChromaOption>> RecolorMonsterService::RecolorMonster(int option, std::shared_ptr<MonsterData> monster,
                                                                                 const FamilySkinDef& skin) {
  int price = skin.ColorReRollPrice;
  std::string skinId = skin.Id;
  Json request = Json::Object({{"optionIndex", option}, {"monsterItemId", monster->monsterUID.text()}, {"skinId", skinId}});
  request.Set("Claim", std::to_string(Random().Bits()));  // the next roll is another wish
  std::optional<GeneratedChromaOption> before = ColoursOf(*monster, skinId, option);
  Task<Json> asked = Ask("ReRollSkinColor", std::move(request), "CloudScript error recoloring skin", [](const Json& answer) {
    return GeneratedChromaOption::FromText(answer["message"].AsText()).has_value();
  });
  Json granted = co_await asked;
  std::optional<GeneratedChromaOption> colours = ColoursOf(*monster, skinId, option);
  if (colours != before) co_return colours;  // the backend has told of them meanwhile, and of their price
  if (granted.IsNull()) co_return std::nullopt;
  colours = GeneratedChromaOption::FromText(granted["message"].AsText());
  monster->skinGeneratedChromas[skinId].at(size_t(option - 1)) = colours;
  m_userData->SetRainbowStones(m_userData->RainbowStones() - price);
  m_userData->OnUpdatePlayerData();
  co_return colours;
}

Task<BuyShopItemResponse> PurchaseSkinService::PurchaseSkin(ItemDefinition item) {
  auto price = [&](const char* currency) {
    auto found = item.VirtualCurrencyPrices.find(currency);
    return found == item.VirtualCurrencyPrices.end() ? 0 : found->second;
  };
  if (!price(PlayfabKeys::CURRENCY_NAME_GEMS) && !price(PlayfabKeys::CURRENCY_NAME_GOLD) && price("RM")) {
    LogError("[MainMenuManager - PurchaseSkin] - RM skin purchases not supported");
    co_return BuyShopItemResponse();
  }
  Json request = Json::Object({{"itemId", item.ItemId}, {"Claim", item.ItemId}});
  Task<Json> asked = Ask("PurchaseSkin", std::move(request), "Error purchasing item", [](const Json& answer) {
    BuyShopItemResponse read;
    return ReadJson(answer, read).Empty();
  });
  Json granted = co_await asked;
  BuyShopItemResponse response;
  if (granted.IsNull()) co_return response;
  ReadJson(granted, response).ThrowIfAny();
  LogInfo("Item ({}) purchased successfully", item.DisplayName);
  co_return response;
}
