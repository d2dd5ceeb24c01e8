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
  std::string Id;  // of the skin's family
  std::string ItemInstanceId;
  DESCRIBE(MonsterSkinItemData, Nothing, FIELDS(Id, ItemInstanceId))
};

/// What belongs to one player.
struct PlayerState {
  std::string AvatarURL;
  DateTime creationDateTime;

  // What it has.
  std::vector<std::shared_ptr<MonsterData>> MonsterPool;  // in the order of the inventory
  std::vector<std::shared_ptr<MonsterTeamData>> Teams;    // MAX_TEAMS of them
  int SelectedTeamIndex = 0;
  std::vector<MonsterSkinItemData> MonsterSkins;
  std::vector<std::shared_ptr<ChestData>> Chests;
  std::vector<std::shared_ptr<EggData>> Eggs;  // oldest first
  std::string ChestUnlocking;                  // instance id of the chest whose timer runs
  std::optional<EggUnlockingData> EggUnlocking;
  std::set<std::string> refusedChests;           // by instance id: in this run none of them opens by itself any more
  std::vector<ItemInstanceData> Tickets;         // bought with real money, for the mall
  std::set<std::string> CountedGoods;            // instance ids of tickets and bundles that are part of what stands here
  std::vector<std::shared_ptr<Item>> Inventory;  // what the trainer can wear
  ::CharacterConfig CharacterConfig;
  int trainerSkinID = -1;                                                // the flat avatar
  std::shared_ptr<::AdChestPeriodicQueueData> AdChestPeriodicQueueData;  // none until the advertisements' service has it

  // How far it has come.
  int Wins = 0, Loses = 0, TotalBattles = 0;
  int Trophies = 0;
  int Fame = 0, HighestFame = 0;
  int ArenaLevel = 1;
  int DailyKillsCount = 0;      // toward the daily chest …
  DateTime KoChestTimerOrigin;  // … whose present period began then
  DateTime LastAdRewardReceivedTime;
  int TotalBodyChanges = 0;
  ::LastSeasonsFameList LastSeasonsFameList;
  TutorialStep tutorialStep = TutorialStep::CHOOSE_STARTER;
  bool isTutorialStepKnown = false;            // or it may be another one: no answer has told it
  bool LegacyTutorialStillInProgress = false;  // the account stems from before the present tutorial
  bool ableToIgnoreBots = false;
  std::string favoriteMonster;  // "team index:monster's UID"
  std::string monstersUsage;    // JSON, see PlayerProfileData
  std::vector<PlayerInboxMessage> MessageInbox;
  std::vector<Json> ForeignMessages;  // of the inbox, which this client doesn't understand: whoever writes it adds them again
  std::string ReconnectionData;       // of an unfinished battle
  DateTime ReconnectionDataTimeStamp;
  std::string roomInDoubt;  // its game server was asked for it and has let nobody in yet: once a run is enough

  SavedTexts saved;  // its changes of all this that the backend may still lack
};

/// The local player. One object for the whole run, injected wherever it is needed and refilled in place at every arrival in
/// the menu, so what it holds may be replaced then: keep a Ref to it, and shared pointers to its monsters, teams and
/// containers. A monster is the same object as long as the player has it. Services change it after the backend has agreed, and
/// then call OnUpdatePlayerData().
class UserData : public Owner, public ICharacterOwner, public PlayerState {
 public:
  using Interfaces = Implements<ICharacterOwner>;
  UserData();
  static constexpr int MAX_TEAMS = 5;
  enum class CurrencyType { GOLD, GEMS, RAINBOW_STONES };

  /// The currency and its new amount; also when that is the old one.
  Signal<CurrencyType, int> OnVirtualCurrencyChangedEvent;
  Signal<> OnUserdDataChangedEvent;
  /// Another one whenever what the player has was changed or told: an answer to an earlier question may lack that, or hold it
  /// already.
  int Revision() const { return m_revision; }

  // Who it is; set by the login.
  std::string PlayerId;
  /// Another player begins without anything of the last one: its inbox, its unfinished battle, its unsent teams.
  void BecomePlayer(std::string id);
  std::string SessionToken;  // a credential: never logged, reported or shown
  bool isAnonymousLogin = true;
  const std::string& DisplayName() const { return m_displayName; }
  /// Tells the backend's client too, if there is one.
  void SetDisplayName(std::string name);
  const std::string& EmailAddr() const { return m_emailAddr; }
  void SetEmailAddr(std::string address);
  /// The next start logs in again.
  void ClearSessionToken() { SessionToken.clear(); }

  int Gold() const { return Balance(CurrencyType::GOLD); }
  int Gems() const { return Balance(CurrencyType::GEMS); }
  int RainbowStones() const { return Balance(CurrencyType::RAINBOW_STONES); }
  int Balance(CurrencyType type) const { return m_balances[size_t(type)]; }
  /// By its code, see Currencies.h. 0 for any other.
  int Balance(std::string_view currency) const;
  void SetGold(int amount) { SetBalance(CurrencyType::GOLD, amount); }
  void SetGems(int amount) { SetBalance(CurrencyType::GEMS, amount); }
  void SetRainbowStones(int amount) { SetBalance(CurrencyType::RAINBOW_STONES, amount); }
  void SetBalance(CurrencyType type, int amount);
  /// Without events, so that loading plays no effects.
  void InitializeCurrencies(int gold, int gems, int rainbowStones);
  /// Takes what something costs, by the same codes. A balance may go below 0. Nobody else subtracts.
  void Charge(std::string_view currency, int64_t amount);
  void ChargePrice(const TotalPrice& totalPrice);

  SeasonData CurrentSeasonData;
  ObservableList<std::string> SeenNews;
  bool ignoreBots = false;  // wanted on this device, as far as the backend allows it

  bool IsInTheTutorial() const { return !HasFinishedTheTutorial(); }
  bool HasFinishedTheTutorial() const { return tutorialStep == TutorialStep::DONE; }
  int GetFameForLastSeason() const { return LastSeasonsFameList.GetFameForSeason(CurrentSeasonData.SeasonId - 1); }
  /// The first monster of one of the nine races that a new player can choose; may be none.
  std::shared_ptr<MonsterData> GetStarter() const;
  /// None for an unknown UID.
  std::shared_ptr<MonsterData> FindMonster(std::string_view monsterUID) const;
  std::shared_ptr<ChestData> FindChest(std::string_view itemInstanceId) const;
  bool OwnsSkin(const FamilySkinDef& skinDef) const;
  bool UserOwnsItem(std::string_view itemDefId) const;
  /// Of any kind: what came with two answers is there once.
  bool HasItem(std::string_view itemInstanceId) const;
  /// All outfits of that gender. What listens brings them to the backend, and the new look to other players.
  void SaveOutfitConfig(Gender gender, const OutfitConfig& outfits);
  void SetCharacterEyebrows(const EyebrowsDef& eyebrowsDef) override { CharacterConfig.Skin.eyebrowsId = eyebrowsDef.Id; }
  void SetCharacterHair(const HairDef& hairDef) override { CharacterConfig.Skin.hairId = hairDef.Id; }

  /// Brings texts to the backend, by its keys, however long it takes; also after a new start.
  void Save(const SavedTexts::Texts& texts);
  Signal<> SavedEvent;  // there may be something to send
  /// After every change of them that should last. PlayerTeams.h does so by itself.
  void SaveTeams() { Save(GetPoolConfigDictionary()); }
  /// A battle would still take the former ones.
  bool HasUnsentTeams() const;

  /// After every change of monsters, skins or currencies: fills the teams up, dresses the pool, and tells the listeners.
  void OnUpdatePlayerData();
  /// Finds the egg that is ready or hatching anew.
  void SetEggUnlocking();

  /// The teams as the backend keeps them, by its keys.
  std::map<std::string, std::string> GetPoolConfigDictionary() const;
  /// Differs when teams or the selected one do.
  std::string GetPoolConfigHash() const;

 private:
  std::string m_displayName;
  std::string m_emailAddr;
  std::array<int, 3> m_balances{};  // by CurrencyType
  int m_revision = 0;
};

ENUM(UserData::CurrencyType, GOLD, GEMS, RAINBOW_STONES)

/// Amounts that a balance can't hold give the lowest one.
int SafeSubtract(int from, int64_t amount);
