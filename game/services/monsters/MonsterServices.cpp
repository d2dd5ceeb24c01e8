#include "game/services/monsters/MonsterServices.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/data/MonsterGrowth.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerInventory.h"
#include "game/data/PlayerTeams.h"

namespace {
Json RequestFor(const MonsterData& monster) { return Json::Object({{"monsterItemId", monster.monsterUID.text()}}); }

/// Empty if the colours haven't been generated yet.
std::optional<GeneratedChromaOption> ColoursOf(const MonsterData& monster, const std::string& skin, int option) {
  auto options = monster.skinGeneratedChromas.find(skin);
  return options == monster.skinGeneratedChromas.end() ? std::nullopt : options->second.at(size_t(option - 1));
}
}  // namespace

Task<> MonsterService::Ask(std::string function, Json request, std::string wish, const char* failure,
                           std::function<void(const Json&)> grant) {
  Json claimed = Claimed(std::move(request), std::move(wish));
  auto paying = Pay(m_onlineService->ExecuteScript(std::move(function), std::move(claimed)), [=](const Json& answer) {
    bool isGranted = answer["success"].AsBool().value_or(false);
    isGranted ? grant(answer) : LogError("{}: {}", failure, answer["message"].AsText());
    return isGranted;
  });
  OnlineAnswer<Json> answer = co_await paying;
  if (!answer) LogError("{}: {}", Replace(failure, "CloudScript", "Network"), answer.message);
}

Task<bool> LevelUpMonsterService::LevelUpMonster(std::shared_ptr<MonsterData> monster) {
  int next = monster->level + 1, price = MonsterGrowth(*monster).gold;
  std::string wish = fmt::format("{} level {}", monster->monsterUID, next);
  co_await Ask("LevelUpMonster", RequestFor(*monster), wish, "Error leveling up monster", [=, this](const Json& granted) {
    LogInfo("Leveled up monster True {}", granted["message"].AsText());
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GOLD, price);
    monster->level = next;
    ValidateStyle(*monster);
    ValidateSkills(*monster, true);
    AutoAssignAttributePoints(*monster);
    KeepEquipment(*m_userData, *monster);
  });
  co_return monster->level >= next;
}

Task<bool> EvolveMonsterService::EvolveMonster(std::shared_ptr<MonsterData> monster) {
  const MonsterEvolutionDef* due = MonsterGrowth(*monster).evolution;
  if (!due) co_return false;
  std::string race = due->evoMonsterRaceID;
  int price = due->gold;
  std::string wish = fmt::format("{} race {}", monster->monsterUID, race);
  co_await Ask("EvolveMonster", RequestFor(*monster), wish, "Error evolving monster", [=, this](const Json& granted) {
    LogInfo("Evolved monster True {}", granted["message"].AsText());
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GOLD, price);
    BecomeRace(*m_userData, *monster, race);
  });
  co_return monster->monsterRaceID == race;
}

Task<bool> LearnSkillService::LearnSkill(std::shared_ptr<MonsterData> monster, int skillId) {
  auto taught = std::ranges::find_if(Tables().MonsterSkillDefs, [&](const MonsterSkillDef& def) {
    return def.MonsterRaceID == monster->monsterRaceID.text() && def.SkillId == skillId;
  });
  if (taught == Tables().MonsterSkillDefs.end()) co_return false;
  int price = taught->Price;
  Json request = RequestFor(*monster);
  request.Set("skillId", skillId);
  std::string wish = fmt::format("{} skill {}", monster->monsterUID, skillId);
  co_await Ask("learnSkill", std::move(request), wish, "Error learning skill", [=, this](const Json& granted) {
    LogInfo("LEARNED SKILL True {}", granted["message"].AsText());
    m_userData->Charge(PlayfabKeys::CURRENCY_NAME_GOLD, price);
    if (!monster->HasLearnedSkill(skillId)) monster->learnedSkills.push_back(skillId);
    KeepEquipment(*m_userData, *monster);
  });
  co_return monster->HasLearnedSkill(skillId);
}

Task<std::optional<GeneratedChromaOption>> RecolorMonsterService::RecolorMonster(int option, std::shared_ptr<MonsterData> monster,
                                                                                 const FamilySkinDef& skin) {
  int price = skin.ColorReRollPrice;
  std::string id = skin.Id;
  Json request = Json::Object({{"optionIndex", option}, {"monsterItemId", monster->monsterUID.text()}, {"skinId", id}});
  std::optional<GeneratedChromaOption> before = ColoursOf(*monster, id, option);
  Task<> asked =
      Ask("ReRollSkinColor", std::move(request), {}, "CloudScript error recoloring skin", [=, this](const Json& granted) {
        GeneratedChromaOption rolled = GeneratedChromaOption::FromText(granted["message"].AsText()).value();
        m_userData->Charge(PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, price);
        monster->skinGeneratedChromas[id].at(size_t(option - 1)) = rolled;
      });
  co_await asked;
  std::optional<GeneratedChromaOption> colours = ColoursOf(*monster, id, option);
  co_return colours == before ? std::nullopt : colours;
}

Task<BuyShopItemResponse> PurchaseSkinService::PurchaseSkin(ItemDefinition item) {
  const char* currency =
      item.PriceIn(PlayfabKeys::CURRENCY_NAME_GEMS) ? PlayfabKeys::CURRENCY_NAME_GEMS : PlayfabKeys::CURRENCY_NAME_GOLD;
  uint32_t amount = item.PriceIn(currency);
  if (!amount && item.PriceIn(PlayfabKeys::CURRENCY_NAME_REAL_MONEY)) {
    LogError("[MainMenuManager - PurchaseSkin] - RM skin purchases not supported");
    co_return BuyShopItemResponse();
  }
  auto response = std::make_shared<BuyShopItemResponse>();
  Json request = Json::Object({{"itemId", item.ItemId}});
  co_await Ask("PurchaseSkin", std::move(request), item.ItemId, "Error purchasing item", [=, this](const Json& granted) {
    ReadJson(granted, *response).ThrowIfAny();
    m_userData->Charge(currency, amount);
    AddSkin(*m_userData, response->grantedItem);
    LogInfo("Item ({}) purchased successfully", item.DisplayName);
  });
  response->success =
      std::ranges::any_of(m_userData->MonsterSkins, [&](auto& skin) { return "MonsterSkin_" + skin.Id == item.ItemId; });
  co_return *response;
}
