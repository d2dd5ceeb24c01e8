#include "localworld/monsters/LocalMonsters.h"

#include "game/data/PlayerInventory.h"
#include "game/records/player/PlayfabKeys.h"

LocalMonster MonsterIn(const FunctionCall& call) {
  std::string id = call.argument["monsterItemId"].AsText();
  auto item = std::ranges::find(call.player.inventory, id, &ItemInstanceData::ItemInstanceId);
  if (item == call.player.inventory.end() || item->ItemClass != "Monster") return {};
  LocalMonster monster{&*item, ParseMonster(*item, {})};
  std::map<std::string, int> candy;
  if (std::string text = call.player.ReadOnlyData(PlayfabKeys::EXP_MAP); !text.empty()) ReadJson(text, candy).ThrowIfAny();
  if (monster) monster.data->totalCandy = candy[id];
  return monster;
}

bool OwnsSkin(const LocalPlayer& player, const FamilySkinDef& skin) {
  return skin.IsBaseSkin || skin.GemsPrice == 0 ||
         std::ranges::count(player.inventory, "MonsterSkin_" + skin.Id, &ItemInstanceData::ItemId) > 0;
}

bool Charge(LocalPlayer& player, const char* currency, int price) {
  int& balance = player.currencies[currency];
  if (balance < price) return false;
  balance -= price;
  return true;
}

Json Granted(std::string message) { return Json::Object({{"success", true}, {"message", std::move(message)}}); }
Json Refused(const char* reason) { return Json::Object({{"success", false}, {"message", reason}}); }
