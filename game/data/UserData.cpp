#include "game/data/UserData.h"

#include "engine/base/Codec.h"
#include "game/base/DataKeys.h"
#include "game/contracts/OnlineServiceFactory.h"
#include "game/data/Currencies.h"
#include "game/data/MonsterRepair.h"
#include "game/data/PlayerTeams.h"
#include "game/data/UserDataParseService.h"
#include "game/records/TextCodec.h"
#include "game/records/player/Serializers.h"

UserData::UserData() {
  OnUserdDataChangedEvent.Connect(this, [this] { m_revision++; });
  OnlineServiceHelper::SessionRenewed().Connect(this, [this](std::string ticket) {
    if (!SessionToken.empty()) SessionToken = std::move(ticket);
  });
}

void UserData::BecomePlayer(std::string id) {
  if (id == PlayerId) return;
  static_cast<PlayerState&>(*this) = {};
  SeenNews.SetValuesFrom({});
  InitializeCurrencies(0, 0, 0);
  saved = SavedTexts(id);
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

void UserData::SetBalance(CurrencyType type, int amount) {
  m_balances[size_t(type)] = amount;
  m_revision++;
  OnVirtualCurrencyChangedEvent(type, amount);
}

int UserData::Balance(std::string_view currency) const {
  const CurrencyNames* known = FindCurrency(currency);
  return known ? Balance(known->type) : 0;
}

void UserData::InitializeCurrencies(int gold, int gems, int rainbowStones) {
  m_balances = {gold, gems, rainbowStones};
  m_revision++;
}

int SafeSubtract(int from, int64_t amount) {
  return int(std::clamp<int64_t>(from - amount, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

void UserData::Charge(std::string_view currency, int64_t amount) {
  if (const CurrencyNames* known = FindCurrency(currency)) SetBalance(known->type, SafeSubtract(Balance(known->type), amount));
}

void UserData::ChargePrice(const TotalPrice& totalPrice) {
  for (auto& [currency, amount] : totalPrice) Charge(NamesOf(currency).code, amount);
}

namespace {
std::string TextOf(const OutfitConfig& outfits) {
  std::vector<Outfit> all;
  for (const std::shared_ptr<Outfit>& outfit : outfits.Outfits()) all.push_back(*outfit);
  return OutfitJSONSerializer::Serialize(all);
}

/// Gives all outfits as texts, by the backend's keys.
SavedTexts::Texts OutfitTexts(const CharacterConfig& look) {
  return {{FEMALE_SELECTED_OUTFIT_KEY, std::to_string(look.FemaleOutfitConfig.SelectedOutfitIndex())},
          {FEMALE_TRAINER_OUTFITS_DATA_KEY, TextOf(look.FemaleOutfitConfig)},
          {MALE_SELECTED_OUTFIT_KEY, std::to_string(look.MaleOutfitConfig.SelectedOutfitIndex())},
          {MALE_TRAINER_OUTFITS_DATA_KEY, TextOf(look.MaleOutfitConfig)}};
}
}  // namespace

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

bool UserData::HasItem(std::string_view itemInstanceId) const {
  auto isIt = [&](const std::string& id) { return id == itemInstanceId; };
  return FindChest(itemInstanceId) || FindMonster(itemInstanceId) || std::ranges::any_of(CountedGoods, isIt) ||
         std::ranges::any_of(MonsterSkins, isIt, &MonsterSkinItemData::ItemInstanceId) ||
         std::ranges::any_of(Eggs, isIt, [](auto& egg) { return egg->ItemInstanceId; }) ||
         std::ranges::any_of(Inventory, isIt, [](auto& item) { return item->UID; });
}

void UserData::SaveOutfitConfig(Gender gender, const OutfitConfig& outfits) {
  (gender == Gender::FEMALE ? CharacterConfig.FemaleOutfitConfig : CharacterConfig.MaleOutfitConfig) = outfits;
  Save(OutfitTexts(CharacterConfig));
  OnUserdDataChangedEvent();
}

void UserData::Save(const SavedTexts::Texts& texts) {
  for (auto& [key, text] : texts)
    if (std::ranges::count(OwnTextKeys(), key) == 0) throw std::logic_error("OwnTextKeys lacks " + key);
  saved.Change(texts);
  SavedEvent();
}

bool UserData::HasUnsentTeams() const { return saved.IsUnsent(PlayfabKeys::TEAMS) || saved.IsUnsent(PlayfabKeys::SELECTED_TEAM); }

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
