// Reads made-up texts with every reader of texts that the backend or another player has stored.
#include "game/records/TextCodec.h"
#include "game/records/battle/BattleLog.h"
#include "game/records/monsters/MonsterTeamData.h"
#include "game/records/player/Serializers.h"
#include "game/records/shop/Product.h"
#include "game/records/skins/GeneratedChroma.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
  std::string text(reinterpret_cast<const char*>(data), size);
  SkinJSONSerializer::Deserialize(text);
  OutfitJSONSerializer::Deserialize(text);
  AdChestPeriodicQueueConfigurationJSONSerializer::Deserialize(text);
  GeneratedChromaOption::FromText(text);
  PlayerBattleLog().Deserialize(text);
  std::vector<MonsterTeamData> teams;
  (void)ReadJson(PlainText(text, 1 << 20).value_or(""), teams);
  ShopContents shop;
  (void)ReadJson(text, shop, ShopContentsSerializerSettings());
  try {
    AdChestPeriodicQueueDataJSONSerializer::Deserialize(text);
  } catch (const std::runtime_error&) {
    // this is expected, as most made-up texts aren't valid
  }
  return 0;
}
