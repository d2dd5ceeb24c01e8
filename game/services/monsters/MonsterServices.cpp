#include "game/services/monsters/MonsterServices.h"

#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "game/base/GameEvents.h"
#include "game/data/BackendResults.h"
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

/// No success for an answer that can't be read.
SimpleBackendResult ReadResult(const OnlineAnswer<Json>& answer) {
  SimpleBackendResult result;
  if (answer.result.IsObject() && ReadJson(answer.result, result).Empty()) return result;
  return {false, "the answer can't be read"};
}

/// Nobody knows what has been paid: the game begins anew, and asks.
void ReportLost(const OnlineAnswer<Json>& answer) {
  GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION,
                                        answer ? NetErrorCode::ONLINESERVICE_LOGIC_ERROR : NetErrorCode::ONLINESERVICE_NET_ERROR);
}
}  // namespace

void MonsterService::Tell(const MonsterData& monster) {
  KeepEquipment(*m_userData, monster);
  m_userData->OnUpdatePlayerData();
}

Task<bool> LevelUpMonsterService::LevelUpMonster(std::shared_ptr<MonsterData> monster) {
  int level = monster->level, price = MonsterGrowth(*monster).gold;
  Json request = RequestFor(*monster, "level " + std::to_string(level + 1));
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("LevelUpMonster", std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  SimpleBackendResult result = ReadResult(answer);
  if (!answer || !result.success) {
    LogError("Error leveling up monster{}", answer ? ": " + result.message : "");
    if (!answer) ReportLost(answer);
    co_return false;
  }
  LogInfo("Leveled up monster True {}", result.message);
  if (monster->level != level) co_return true;  // another answer to the same wish was first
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
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("EvolveMonster", std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  SimpleBackendResult result = ReadResult(answer);
  if (!answer || !result.success) {
    LogError("Error evolving monster{}", answer ? ": " + result.message : "");
    ReportLost(answer);
    co_return false;
  }
  LogInfo("Evolved monster True {}", result.message);
  if (monster->monsterRaceID != evolution.monsterRaceID) co_return true;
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
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("learnSkill", std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  SimpleBackendResult result = ReadResult(answer);
  if (!answer || !result.success) {
    LogError("Error learning skill{}", answer ? ": " + result.message : "");
    if (!answer) ReportLost(answer);
    co_return false;
  }
  LogInfo("LEARNED SKILL True {}", result.message);
  if (monster->HasLearnedSkill(skillId)) co_return true;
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
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("ReRollSkinColor", std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  SimpleBackendResult result = ReadResult(answer);
  std::optional<GeneratedChromaOption> colours;
  if (answer && result.success) colours = GeneratedChromaOption::FromText(result.message);
  if (!colours) {
    LogError("{}", answer ? "CloudScript error recoloring skin: " + result.message : "Network error recoloring skin");
    ReportLost(answer);
    co_return std::nullopt;
  }
  m_userData->SetRainbowStones(m_userData->RainbowStones() - price);
  monster->skinGeneratedChromas[skinId].at(size_t(option - 1)) = colours;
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
  Task<OnlineAnswer<Json>> asked = m_onlineService->ExecuteScript("PurchaseSkin", std::move(request));
  OnlineAnswer<Json> answer = co_await asked;
  BuyShopItemResponse response;
  if (!answer) LogError("Error purchasing item");
  if (!answer || !ReadJson(answer.result, response).Empty() || !response.success) co_return BuyShopItemResponse();
  LogInfo("Item ({}) purchased successfully", item.DisplayName);
  co_return response;
}
