#pragma once
#include <array>
#include <map>
#include <memory>
#include <optional>
#include <set>

#include "game/base/Injector.h"
#include "game/base/ObservableList.h"
#include "game/contracts/LastSeasonsFameList.h"
#include "game/contracts/OnlineItems.h"
#include "game/data/Containers.h"
#include "game/data/SavedTexts.h"
#include "game/records/monsters/MonsterData.h"
#include "game/records/player/PeriodicQueue.h"
#include "game/records/player/ReconnectionData.h"
#include "game/records/player/SeasonData.h"
#include "game/records/shop/ShoppingCart.h"
#include "game/records/skins/SkinDefs.h"
#include "game/records/trainer/Items.h"

/// A skin that the player owns.
struct MonsterSkinItemData {
  std::string Id;  // the id of the skin's family
  std::string ItemInstanceId;
  DESCRIBE(MonsterSkinItemData, Nothing, FIELDS(Id, ItemInstanceId))
};

/// Everything that must be forgotten when another player logs in.
struct PlayerState {
  std::string AvatarURL;
  DateTime creationDateTime;

  // These are what the player owns.
  std::vector<std::shared_ptr<MonsterData>> MonsterPool;  // in the order of the inventory
  std::vector<std::shared_ptr<MonsterTeamData>> Teams;    // there are always MAX_TEAMS
  int SelectedTeamIndex = 0;
  std::vector<MonsterSkinItemData> MonsterSkins;
  std::vector<std::shared_ptr<ChestData>> Chests;
  std::vector<std::shared_ptr<EggData>> Eggs;  // the oldest first
  std::string ChestUnlocking;                  // instance id of the chest that is being unlocked
  std::optional<EggUnlockingData> EggUnlocking;
  std::multiset<std::string> failedChests;       // instance ids, once for each time that the chest failed to open in this run
  std::vector<ItemInstanceData> Tickets;         // were bought with real money, to pay in the mall
  std::set<std::string> CountedGoods;            // instance ids of the tickets and bundles that these balances already contain
  std::vector<std::shared_ptr<Item>> Inventory;  // what the trainer can wear
  ::CharacterConfig CharacterConfig;
  int trainerSkinID = -1;                                                // the number of the simple avatar
  std::shared_ptr<::AdChestPeriodicQueueData> AdChestPeriodicQueueData;  // null until RewardedAdService has loaded it

  // These tell how far the player is.
  int Wins = 0, Loses = 0, TotalBattles = 0;
  int Trophies = 0;
  int Fame = 0, HighestFame = 0;
  int ArenaLevel = 1;
  int DailyKillsCount = 0;      // knock-outs for the daily chest
  DateTime KoChestTimerOrigin;  // when the present period for the daily chest has begun
  DateTime LastAdRewardReceivedTime;
  int TotalBodyChanges = 0;
  ::LastSeasonsFameList LastSeasonsFameList;
  TutorialStep tutorialStep = TutorialStep::CHOOSE_STARTER;
  bool isTutorialStepKnown = false;            // false until an answer of the backend has told the step
  bool LegacyTutorialStillInProgress = false;  // whether the account is still in the old tutorial
  bool ableToIgnoreBots = false;
  std::string favoriteMonster;  // the team's index and the monster's UID, as in "2:uid"
  std::string monstersUsage;    // JSON that PlayerProfileData reads
  std::vector<PlayerInboxMessage> MessageInbox;
  std::vector<Json> ForeignMessages;  // messages that this client can't read; they must be written back with the others
  std::string ReconnectionData;       // names a battle that isn't over yet
  DateTime ReconnectionDataTimeStamp;
  std::string roomInDoubt;  // a game server that has let nobody in yet; it is only asked while its battle may go on
  double doubtEnds = 0;     // until this real time

  SavedTexts saved;  // changes that the backend may not have yet
};

/// The local player. There is one object for the whole run, which is injected. It is filled again whenever the menu opens, so
/// keep a Ref to it, and shared pointers to its monsters, teams, chests and eggs. A monster stays the same object as long as the
/// player has it. Services first wait until the backend agrees, then change this, and then call OnUpdatePlayerData().
class UserData : public Owner, public ICharacterOwner, public PlayerState {
 public:
  using Interfaces = Implements<ICharacterOwner>;
  UserData();
  static constexpr int MAX_TEAMS = 5;
  enum class CurrencyType { GOLD, GEMS, RAINBOW_STONES };

  /// Sends the currency and its new amount, even if that hasn't changed.
  Signal<CurrencyType, int> OnVirtualCurrencyChangedEvent;
  Signal<> OnUserdDataChangedEvent;
  /// This number changes whenever the player's possessions change or are fetched. If it has changed while a request was waiting,
  /// the answer may be outdated.
  int Revision() const { return m_revision; }

  // These are set at the login.
  std::string PlayerId;
  /// Forgets everything about the last player, unless it is the same one.
  void BecomePlayer(std::string id);
  std::string SessionToken;  // a secret that must never be logged, reported or shown
  bool isAnonymousLogin = true;
  const std::string& DisplayName() const { return m_displayName; }
  /// Also changes the name in the backend's client, if there is one.
  void SetDisplayName(std::string name);
  const std::string& EmailAddr() const { return m_emailAddr; }
  void SetEmailAddr(std::string address);
  /// Lets the next start log in again.
  void ClearSessionToken() { SessionToken.clear(); }

  int Gold() const { return Balance(CurrencyType::GOLD); }
  int Gems() const { return Balance(CurrencyType::GEMS); }
  int RainbowStones() const { return Balance(CurrencyType::RAINBOW_STONES); }
  int Balance(CurrencyType type) const { return m_balances[size_t(type)]; }
  /// Finds the balance by a code of Currencies.h. 0 if there is none.
  int Balance(std::string_view currency) const;
  void SetGold(int amount) { SetBalance(CurrencyType::GOLD, amount); }
  void SetGems(int amount) { SetBalance(CurrencyType::GEMS, amount); }
  void SetRainbowStones(int amount) { SetBalance(CurrencyType::RAINBOW_STONES, amount); }
  void SetBalance(CurrencyType type, int amount);
  /// Sets the balances without events, so that no effects are played.
  void InitializeCurrencies(int gold, int gems, int rainbowStones);
  /// Subtracts a price. A balance may become negative. Only this function subtracts.
  void Charge(std::string_view currency, int64_t amount);
  void ChargePrice(const TotalPrice& totalPrice);

  SeasonData CurrentSeasonData;
  ObservableList<std::string> SeenNews;
  bool ignoreBots = false;  // the player's wish, which only counts if the backend allows it

  bool IsInTheTutorial() const { return !HasFinishedTheTutorial(); }
  bool HasFinishedTheTutorial() const { return tutorialStep == TutorialStep::DONE; }
  int GetFameForLastSeason() const { return LastSeasonsFameList.GetFameForSeason(CurrentSeasonData.SeasonId - 1); }
  /// Finds the monster with which the player has begun: the first of one of the nine races to choose from. Null if there is none.
  std::shared_ptr<MonsterData> GetStarter() const;
  /// Null if there is no such monster.
  std::shared_ptr<MonsterData> FindMonster(std::string_view monsterUID) const;
  std::shared_ptr<ChestData> FindChest(std::string_view itemInstanceId) const;
  /// Whether the menu may open this chest without a tap. If that has failed twice, the chest waits for the next start.
  bool MayOpenByItself(const std::string& chestId) const { return failedChests.count(chestId) < 2; }
  bool OwnsSkin(const FamilySkinDef& skinDef) const;
  bool UserOwnsItem(std::string_view itemDefId) const;
  /// Whether the player has an item of any kind. If two answers contain the same item, it is only added once.
  bool HasItem(std::string_view itemInstanceId) const;
  /// Stores all outfits for this gender. Listeners send them to the backend, and the new look to other players.
  void SaveOutfitConfig(Gender gender, const OutfitConfig& outfits);
  void SetCharacterEyebrows(const EyebrowsDef& eyebrowsDef) override { CharacterConfig.Skin.eyebrowsId = eyebrowsDef.Id; }
  void SetCharacterHair(const HairDef& hairDef) override { CharacterConfig.Skin.hairId = hairDef.Id; }

  /// Sends texts to the backend, by its keys. This is repeated until it succeeds, even after the next start.
  void Save(const SavedTexts::Texts& texts);
  Signal<> SavedEvent;  // there may be something to send
  /// Call this after each change of the teams. The functions in PlayerTeams.h do it by themselves.
  void SaveTeams() { Save(GetPoolConfigDictionary()); }
  /// While this is true, a battle would still use the old teams.
  bool HasUnsentTeams() const;

  /// Call this after each change of monsters, skins or balances. It completes the teams, gives the monsters their settings, and
  /// tells the listeners.
  void OnUpdatePlayerData();
  /// Finds out which egg is hatching or ready.
  void SetEggUnlocking();

  /// Gives the teams as texts, by the backend's keys.
  std::map<std::string, std::string> GetPoolConfigDictionary() const;
  /// Changes whenever the teams or the selected team change.
  std::string GetPoolConfigHash() const;

 private:
  std::string m_displayName;
  std::string m_emailAddr;
  std::array<int, 3> m_balances{};  // the index is a CurrencyType
  int m_revision = 0;
};

ENUM(UserData::CurrencyType, GOLD, GEMS, RAINBOW_STONES)

/// If the result doesn't fit into an int, the lowest or highest one is used.
int SafeSubtract(int from, int64_t amount);
