// Replaces the backend's scripts when there is no server.
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "engine/device/Prefs.h"
#include "game/backend/FacadeService.h"

namespace {
constexpr int rewardedGold = 120, rewardedGems = 100;
constexpr size_t maxCandyInChest = 5;

void Earn(const char* key, int amount) { Prefs().Set(key, SaturateAdd(Prefs().GetInt(key), amount)); }
void EarnReward() {
  Earn(FacadeService::goldKey, rewardedGold);
  Earn(FacadeService::gemsKey, rewardedGems);
}
bool OneInFour() { return Random().Float() >= 0.75f; }

/// Chooses twelve colours. The list is a text, as the backend sends it.
Json NewColours() {
  Json colours = Json::List();
  for (int i = 0; i < 11; i++) colours.Add(Random().Whole(0, 9));
  colours.Add(3);
  return Json::Object({{"success", true}, {"message", colours.Text()}});
}

Json RotationItem(const char* item, const char* monster, int hasCandies) {
  return Json::Object({{"ItemID", item}, {"Bought", 0}, {"MonsterInstanceId", monster}, {"HasCandies", hasCandies}});
}
Json DailyRotation() {
  return Json::Object({{"success", true},
                       {"items", Json::List({RotationItem("Chest_12", "", 0), RotationItem("Bundle_14", "2", 1),
                                             RotationItem("Bundle_14", "6", 1)})}});
}

Json Bought() { return Json::Object({{"success", true}, {"message", ""}, {"data", "placeholderContents"}}); }
Json Succeeded(const char* message) { return Json::Object({{"success", true}, {"message", message}}); }

Json HatchedEgg() {
  std::string id = "UID_" + std::to_string(Random().Whole(1, INT_MAX - 1));
  return Json::Object({{"success", true},
                       {"Monster", Json::Object({{"ItemId", "Monster_1"}, {"ItemClass", "Monster"}, {"ItemInstanceId", id}})},
                       {"message", ""},
                       {"resultCode", 0},
                       {"nextEgg", ""}});
}
}  // namespace

Task<OnlineAnswer<Json>> FacadeService::ExecuteScript(std::string scriptName, Json args) {
  std::optional<Json> result = Run(scriptName, args);
  OnlineAnswer<Json> answer;
  if (result) answer = ::Succeeded(std::move(*result));
  return Later(std::move(answer));
}

std::optional<Json> FacadeService::Run(const std::string& scriptName, const Json& args) {
  if (scriptName == "UseContainer") {
    UseContainerRequest request;
    if (!ReadJson(args, request).Empty()) return {};
    return UseContainer(request);
  }
  if (scriptName == "ReRollSkinColor") return NewColours();
  if (scriptName == "RequestDailyRotation") return DailyRotation();
  if (scriptName == "BuyDailyRotationItem" || scriptName == "BuyShopItem") return Bought();
  if (scriptName == "LevelUpMonster") return Succeeded("Leveled up facade");
  if (scriptName == "EvolveMonster") return Succeeded("Evolved up facade");
  if (scriptName == "AccelerateChest" || scriptName == "GetAdReward") return RewardWithCandy();
  return {};
}

std::optional<Json> FacadeService::UseContainer(const UseContainerRequest& request) {
  if (request.action == "unlock") return Json::Object({{"resultCode", 3}, {"success", true}});
  if (request.accelerate) LogInfo("Accelerating: {}", request.ItemInstanceId);
  if (request.ItemInstanceId.find("Chest") != std::string::npos) return OpenChest();
  if (request.ItemInstanceId.find("Egg") != std::string::npos) return HatchedEgg();
  return {};
}

Json FacadeService::OpenChest() const {
  Json::Members candy;
  for (size_t i = 0; i < m_monsterDefs.size() && candy.size() < maxCandyInChest; i++)
    if (OneInFour()) candy.push_back({MonsterUID(i), Random().Whole(2, 99)});
  EarnReward();
  return Json::Object({{"Gems", rewardedGems}, {"Gold", rewardedGold}, {"success", true}, {"Candy", std::move(candy)}});
}

Json FacadeService::RewardWithCandy() const {
  Json::Members candy;
  for (const ItemInstanceData& item : m_items)
    if (item.ItemClass == "Monster" && OneInFour()) candy.push_back({item.ItemInstanceId, Random().Whole(2, 99)});
  EarnReward();
  return Json::Object({{"gems", rewardedGems},
                       {"gold", rewardedGold},
                       {"success", true},
                       {"Candy", std::move(candy)},
                       {"openChestResultCode", 0}});
}
