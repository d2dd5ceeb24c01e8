#include <algorithm>
#include <array>

#include "engine/base/Text.h"
#include "game/base/DataKeys.h"
#include "game/contracts/OnlinePurchases.h"
#include "localworld/chests/LocalChests.h"
#include "localworld/functions/Functions.h"
#include "localworld/lessons/Lessons.h"

namespace {
using enum OpenChestResultCode;

/// The chest or egg that the request names.
struct UsedContainer {
  ItemInstanceData item;
  TimeSpan unlockTime;
  const char* timersKey;
};

Json Refuse(OpenChestResultCode code, const char* message) {
  return Json::Object({{"success", true}, {"resultCode", int(code)}, {"message", message}});
}

bool IsOver(const DateTime& start, TimeSpan unlockTime) { return start != DateTime::max && start + unlockTime <= Clock().Now(); }

/// Whether another one must come first. An egg waits until the last one has hatched, but a chest only until the last one is
/// unlocked.
bool IsOtherUnlocking(const LocalBackend& backend, const LocalPlayer& player, const ContainerTimers& timers) {
  return std::ranges::any_of(timers.All(), [&](const UnlockingContainerData& timer) {
    auto item = std::ranges::find(player.inventory, timer.containerItemInstanceId, &ItemInstanceData::ItemInstanceId);
    if (item == player.inventory.end()) return false;
    const ChestDef* chest = ChestDefOf(backend, *item);
    return !chest || !IsOver(timer.startUnlockingTime, TimeSpan::Seconds(chest->unlockTimeInSeconds));
  });
}

/// If the answer was lost, the client can ask again, and gets the same one.
Json Unlock(FunctionCall& call, const UsedContainer& container) {
  ContainerTimers timers(call.player, container.timersKey);
  if (timers.StartOf(container.item.ItemInstanceId) == DateTime::max) {
    if (IsOtherUnlocking(call.backend, call.player, timers)) return Refuse(OTHER_CHEST_UNLOCKING, "another one comes first");
    timers.Start(container.item.ItemInstanceId);
  }
  return Json::Object({{"success", true}, {"resultCode", int(NOW_UNLOCKING)}, {"message", ""}});
}

/// The price in gems for the time that is left.
int PriceOf(const DateTime& start, TimeSpan unlockTime) {
  if (IsOver(start, unlockTime)) return 0;
  return CalculateAcceleratePrice(start == DateTime::max ? unlockTime : start + unlockTime - Clock().Now());
}

Json OpenChest(FunctionCall& call, const ChestDef& chest) {
  if (Iequals(chest.chestType, NameOf(ChestType::Daily))) call.player.statistics[DAILY_KILLS_COUNTER_KEY] = 0;
  return WriteJson(GiveContents(call.backend, call.player, chest), {.leaveNullsOut = true});
}

/// After this the player's oldest egg begins to hatch.
Json OpenEgg(FunctionCall& call, const EggDef& egg) {
  OpenEggResult result;
  result.success = true;
  static constexpr std::array lessons = {"Monster_34", "Monster_17", "Monster_12", "Monster_26"};
  result.Monster = size_t(egg.id) < lessons.size() ? call.backend.Grant(call.player, lessons[size_t(egg.id)])
                                                   : Hatch(call.backend, call.player, egg.eggTag);
  auto next = std::ranges::find(call.player.inventory, "Egg", &ItemInstanceData::ItemClass);
  if (next != call.player.inventory.end()) {
    result.nextEgg = next->ItemInstanceId;
    ContainerTimers timers(call.player, UNLOCKING_EGGS_KEY);
    if (timers.StartOf(result.nextEgg) == DateTime::max) timers.Start(result.nextEgg);
  }
  return WriteJson(result, {.leaveNullsOut = true});
}

Json Open(FunctionCall& call, const UsedContainer& container, bool accelerate) {
  const std::string& id = container.item.ItemInstanceId;
  ContainerTimers timers(call.player, container.timersKey);
  DateTime start = timers.StartOf(id);
  const ChestDef* chest = ChestDefOf(call.backend, container.item);
  if (chest && call.player.statistics[DAILY_KILLS_COUNTER_KEY] < chest->monstersToDefeat)
    return Refuse(STILL_LOCKED, "it takes more knock-outs");
  int price = accelerate ? PriceOf(start, container.unlockTime) : 0;
  if (!accelerate && container.unlockTime.ticks > 0 && !IsOver(start, container.unlockTime))
    return Refuse(STILL_LOCKED, "its time isn't up");
  if (!call.player.Charge(PlayfabKeys::CURRENCY_NAME_GEMS, price)) return Refuse(STILL_LOCKED, "there are not enough gems");

  timers.Forget(id);
  std::erase_if(call.player.inventory, [&](const ItemInstanceData& item) { return item.ItemInstanceId == id; });
  Json answer = chest ? OpenChest(call, *chest) : OpenEgg(call, *EggDefOf(call.backend, container.item));
  answer.Set("GemsPaid", price);
  ApplyDeed(call.backend, call.player, Deed::Container, container.item.ItemId);
  call.player.Remember(id, answer);
  return answer;
}
}  // namespace

/// Begins to unlock a chest or an egg, or opens it. That is possible when the time is over, or at once for gems.
Json UseContainer(FunctionCall& call) {
  UseContainerRequest request;
  ReadJson(call.argument, request).ThrowIfAny();
  if (const Json* given = call.player.AnswerTo(request.ItemInstanceId)) return *given;
  auto item = std::ranges::find(call.player.inventory, request.ItemInstanceId, &ItemInstanceData::ItemInstanceId);
  Json unknown = Refused("the player has no such container");
  if (item == call.player.inventory.end()) return unknown;
  UsedContainer container{*item, {}, UNLOCKING_CHESTS_KEY};
  if (const ChestDef* chest = ChestDefOf(call.backend, *item)) {
    container.unlockTime = TimeSpan::Seconds(chest->unlockTimeInSeconds);
  } else if (const EggDef* egg = EggDefOf(call.backend, *item)) {
    container.unlockTime = TimeSpan::Seconds(egg->unlockTimeInSeconds);
    container.timersKey = UNLOCKING_EGGS_KEY;
  } else {
    return unknown;
  }
  return request.action == "unlock" ? Unlock(call, container) : Open(call, container, request.accelerate);
}
