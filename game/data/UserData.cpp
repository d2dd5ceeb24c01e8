#include "game/data/UserData.h"

#include "engine/base/Codec.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerTeams.h"
#include "game/data/UnsentChange.h"
#include "game/records/TextCodec.h"
#include "game/records/player/PlayfabKeys.h"

void UserData::BecomePlayer(std::string id) {
  if (id == PlayerId) return;
  static_cast<PlayerState&>(*this) = {};
  SeenNews.SetValuesFrom({});
  InitializeCurrencies(0, 0, 0);
  PlayerId = std::move(id);
}

void UserData::SetDisplayName(std::string name) {
  m_displayName = std::move(name);
  if (Ref<IOnlineService> online = OnlineServiceHelper::Present()) online->PlayerInfo().DisplayName = m_displayName;
}

void UserData::SetEmailAddr(std::string address) {
  m_emailAddr = std::move(address);
  if (Ref<IOnlineService> online = OnlineServiceHelper::Present()) online->PlayerInfo().Email = m_emailAddr;
}

void UserData::SetCurrency(CurrencyType type, int& balance, int amount) {
  balance = amount;
  OnVirtualCurrencyChangedEvent(type, amount);
}
void UserData::SetGold(int amount) { SetCurrency(CurrencyType::GOLD, m_gold, amount); }
void UserData::SetGems(int amount) { SetCurrency(CurrencyType::GEMS, m_gems, amount); }
void UserData::SetRainbowStones(int amount) { SetCurrency(CurrencyType::RAINBOW_STONES, m_rainbowStones, amount); }

int UserData::Balance(std::string_view currency) const {
  return currency == PlayfabKeys::CURRENCY_NAME_GOLD   ? m_gold
         : currency == PlayfabKeys::CURRENCY_NAME_GEMS ? m_gems
                                                       : m_rainbowStones;
}

void UserData::InitializeCurrencies(int gold, int gems, int rainbowStones) {
  m_gold = gold;
  m_gems = gems;
  m_rainbowStones = rainbowStones;
}

int SafeSubtract(int from, uint32_t amount) {
  int64_t difference = int64_t(from) - amount;
  return std::in_range<int>(difference) ? int(difference) : std::numeric_limits<int>::min();
}

void UserData::ChargePrice(const TotalPrice& totalPrice) {
  for (auto& [currency, amount] : totalPrice) switch (currency) {
      case Currency::GOLD: SetGold(SafeSubtract(m_gold, amount)); break;
      case Currency::GEMS: SetGems(SafeSubtract(m_gems, amount)); break;
    }
}

std::shared_ptr<MonsterData> UserData::GetStarter() const {
  for (auto& monster : MonsterPool)
    if (const std::string& race = monster->monsterRaceID; race.size() == 1 && race[0] >= '1' && race[0] <= '9') return monster;
  return nullptr;
}

std::shared_ptr<MonsterData> UserData::FindMonster(std::string_view monsterUID) const {
  for (auto& monster : MonsterPool)
    if (monster->monsterUID == monsterUID) return monster;
  return nullptr;
}

std::shared_ptr<ChestData> UserData::FindChest(std::string_view itemInstanceId) const {
  for (auto& chest : Chests)
    if (chest->ItemInstanceId == itemInstanceId) return chest;
  return nullptr;
}

bool UserData::OwnsSkin(const FamilySkinDef& skinDef) const {
  return skinDef.IsBaseSkin || skinDef.GemsPrice == 0 ||
         std::ranges::find(MonsterSkins, skinDef.Id, &MonsterSkinItemData::Id) != MonsterSkins.end();
}

bool UserData::UserOwnsItem(std::string_view itemDefId) const {
  return std::ranges::any_of(Inventory, [&](auto& item) { return item->ItemDefId == itemDefId; });
}

void UserData::SaveOutfitConfig(Gender gender, const OutfitConfig& outfits) {
  UnsentChange change{.origin = WriteJson(OutfitTexts(CharacterConfig)).Text(), .lastSent = {}, .texts = {}};
  if (hasUnsentOutfits) change = UnsentChange::Find(UnsentChange::OUTFITS, PlayerId).value_or(change);
  (gender == Gender::FEMALE ? CharacterConfig.FemaleOutfitConfig : CharacterConfig.MaleOutfitConfig) = outfits;
  hasUnsentOutfits = true;
  change.texts = OutfitTexts(CharacterConfig);
  change.Keep(UnsentChange::OUTFITS, PlayerId);
  OnUserdDataChangedEvent();
}

void UserData::OnUpdatePlayerData() {
  for (auto& team : Teams) CompleteTeamIfNeeded(MonsterPool, *team);
  DressPool(*this);
  OnUserdDataChangedEvent();
}

void UserData::SetEggUnlocking() {
  EggUnlocking.reset();
  for (auto& egg : Eggs) {
    if (!egg->EggDef || !egg->HasStarted()) continue;
    bool ready = egg->GetTimeLeft().ticks <= 0;
    if (!EggUnlocking || (ready && !EggUnlocking->unlocked)) EggUnlocking = {egg->ItemInstanceId, ready};
  }
}

namespace {
std::string TeamsText(const UserData& userData) { return WriteJson(userData.Teams, {.leaveNullsOut = true}).Text(); }
}  // namespace

std::map<std::string, std::string> UserData::GetPoolConfigDictionary() const {
  return {{PlayfabKeys::SELECTED_TEAM, std::to_string(SelectedTeamIndex)}, {PlayfabKeys::TEAMS, Compress(TeamsText(*this))}};
}

std::string UserData::GetPoolConfigHash() const { return Sha256(TeamsText(*this) + std::to_string(SelectedTeamIndex)); }
