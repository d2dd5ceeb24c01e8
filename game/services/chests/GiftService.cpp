#include "game/services/chests/GiftService.h"

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "game/base/DateTimeHelper.h"
#include "game/contracts/IRegistration.h"
#include "game/data/BackendResults.h"
#include "game/data/MainMenuManager.h"
#include "game/data/PlayerInventory.h"

Task<bool> GiftService::TakeStarter(int index) {
  Json wish = Claimed(Json::Object({{"StarterMonsterIndex", index}}), "starter");
  auto asked = Pay(m_onlineService->ExecuteScript("RequestStarter", std::move(wish)), [this](const Json& answer) {
    GrantStarterResult granted;
    ReadJson(answer, granted).ThrowIfAny();
    if (!granted.success) LogError("[Tutorial1_Step3] - Starter request failed: {}", granted.message);
    if (!granted.success) return false;
    LogInfo("[Tutorial1_Step3] - Starter request success");
    std::shared_ptr<MonsterData> monster = m_userDataParseService->ParseMonsterItem(granted.monsterData.value(), {});
    if (!monster) throw std::runtime_error("the starter is unknown");
    if (!m_userData->HasItem(monster->monsterUID)) m_userData->MonsterPool.push_back(std::move(monster));
    return true;
  });
  OnlineAnswer<Json> answer = co_await asked;
  if (!answer) LogError("[Tutorial1_Step3] - Starter request failed - couldn't connect: {}", answer.message);
  co_return !m_userData->MonsterPool.empty();
}

Task<bool> GiftService::TakeDailyChests() {
  LogInfo("Sending RequestDailyChest");
  auto isGranted = std::make_shared<bool>(false);
  auto take = [=, this](const Json& answer) {
    RequestDailychestResult due;
    ReadJson(answer, due).ThrowIfAny();
    return *isGranted = due.success && AddDailyChests(due);
  };
  co_await Pay(m_onlineService->ExecuteScript("RequestDailyChest", Claimed(Json::Object())), take, false);
  co_return *isGranted;
}

bool GiftService::AddDailyChests(const RequestDailychestResult& due) {
  for (const ItemInstanceData& item : due.data)
    if (!m_userData->HasItem(item.ItemInstanceId) && !AddChest(*m_userData, item)) return false;
  m_userData->DailyKillsCount = due.killsCounter;
  std::optional<DateTime> origin = DateTime::Parse(due.newKoChestTimerOrigin);
  if (!origin) LogError("Error parsing newKoChestTimerOrigin when dailyChest requested");
  m_userData->KoChestTimerOrigin = origin.value_or(DateTimeHelper::UtcNow());  // must be set, or the game asks again
  return true;
}

Task<bool> GiftService::TakeAddressGems(Vec3 place) {
  constexpr int amount = 100;
  auto isGranted = std::make_shared<bool>(false);
  auto take = [=, this](const Json& answer) {
    *isGranted = answer["success"].AsBool().value();
    Prefs().Remove(AddressGemsKey(m_userData->PlayerId));
    MainMenuManager* menu = MainMenuManager::Existing();  // null while the game begins anew
    if (*isGranted && menu) menu->PushRewardDataEvents(PlayerDataChangedEvent::DataType::GEMS, amount, place);
    return false;  // if an earlier answer was lost, the gems may be counted already, which only the backend knows
  };
  OnlineAnswer<Json> answer =
      co_await Pay(m_onlineService->ExecuteScript("ClaimRegisterReward", Claimed(Json::Object(), "address gems")), take);
  if (!*isGranted) LogError("{} error claiming register reward", answer ? "CloudScript" : "Network");
  co_return *isGranted;
}
