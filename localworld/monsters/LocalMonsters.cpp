#include "localworld/monsters/LocalMonsters.h"

#include "game/base/DataKeys.h"
#include "game/data/PlayerInventory.h"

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
