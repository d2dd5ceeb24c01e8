#pragma once
#include <filesystem>

#include "game/contracts/IOnlineService.h"
#include "game/records/tables/MonsterDef.h"
#include "game/records/tables/TitleData.h"

/// Replaces the backend when there is no server at all. Its answers come from the content's files and the preferences, or are
/// made up. Whatever needs a real account fails.
class FacadeService : public IOnlineService {
 public:
  // Preferences that keep what the player has earned.
  static constexpr const char* goldKey = "Cur_GC";
  static constexpr const char* gemsKey = "Cur_GS";

  /// Without a folder the program's own content is used.
  explicit FacadeService(std::filesystem::path content = {});

  OnlinePlayerInfo& PlayerInfo() override { return m_playerInfo; }
  /// Reads the files. Throws if the catalog or the monsters can't be read.
  void Initialize() override;

  Task<OnlineAnswer<std::string>> ClientAuthenticate() override;
  Task<OnlineOutcome> ClientUpdateProfileLanguage(std::string) override { return Done(); }
  Task<OnlineOutcome> ClientUpdateAvatarUrl(std::string) override { return Done(); }
  Task<OnlineAnswer<std::optional<OnlinePlayerInfo>>> ClientGetUserAccountInfo(std::string) override {
    return NotSupported<OnlineAnswer<std::optional<OnlinePlayerInfo>>>();
  }
  Task<OnlineOutcome> WritePlayerEvent(std::string, Json) override { return Done(); }

  Task<OnlineAnswer<GetPlayerCombinedInfoResultData>> GetPlayerCombinedInfo(
      std::string playerId, GetPlayerCombinedInfoRequestParams parameters) override;
  Task<OnlineAnswer<GetUserInventoryResponse>> ClientGetUserInventory(std::string playerId) override;
  Task<OnlineAnswer<GetItemDefinitionsResponse>> GetItemCatalog(std::string version) override;
  /// Only stores the teams, and which of them is selected.
  Task<OnlineOutcome> ClientUpdateUserData(std::map<std::string, std::string> data) override;
  Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<GetUserDataResponse>> ClientGetUserReadOnlyData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<std::vector<StatisticsData>>> ClientGetPlayerStatistics(std::vector<std::string> names) override;
  Task<OnlineAnswer<std::map<std::string, std::string>>> GetTitleData(std::vector<std::string> keys) override;
  Task<OnlineAnswer<std::vector<TitleNewsItem>>> GetTitleNews() override {
    return Later(Succeeded(std::vector<TitleNewsItem>()));
  }

  Task<OnlineAnswer<Leaderboard>> GetLeaderboard(std::string, int, int) override { return Later(Succeeded(Leaderboard())); }
  Task<OnlineAnswer<Leaderboard>> GetPersonalLeaderboard(std::string, int) override { return Later(Succeeded(Leaderboard())); }
  Task<OnlineAnswer<Leaderboard>> GetFriendLeaderboard(std::string, int) override { return Later(Succeeded(Leaderboard())); }

  Task<OnlineAnswer<Json>> ExecuteScript(std::string scriptName, Json args) override;
  Task<OnlineAnswer<Json>> RunFunction(std::string, Json) override { return NotSupported<OnlineAnswer<Json>>(); }
  Task<OnlineAnswer<ValidateGooglePlayPurchaseResult>> ValidateGooglePlayPurchase(ValidateGooglePlayPurchaseRequest) override {
    return NotSupported<OnlineAnswer<ValidateGooglePlayPurchaseResult>>();
  }
  Task<OnlineAnswer<ValidateIOSReceiptResult>> ValidateIOSReceipt(ValidateIOSReceiptRequest) override {
    return NotSupported<OnlineAnswer<ValidateIOSReceiptResult>>();
  }

  Task<OnlineOutcome> LinkGooglePlayAccount(std::string) override { return Done(); }
  Task<OnlineOutcome> LinkDeviceID(std::string, std::string) override { return NotSupported<OnlineOutcome>(); }
  Task<OnlineOutcome> UnlinkDeviceID(std::string) override { return NotSupported<OnlineOutcome>(); }
  Task<OnlineOutcome> AddUsernamePassword(std::string, std::string, std::string) override {
    return NotSupported<OnlineOutcome>();
  }
  Task<OnlineOutcome> LoginWithEmail(std::string email, std::string pwd) override;
  Task<OnlineOutcome> SendAccountRecoveryEmail(std::string) override { return NotSupported<OnlineOutcome>(); }
  Task<OnlineAnswer<OnlinePlayerInfo>> RegisterUser(std::string userName, std::string password, std::string displayName);

 private:
  /// Answers in the next frame, because a real backend never answers inside the call either.
  template <class T> Task<T> Later(T answer) {
    co_await NextFrame();
    co_return answer;
  }
  Task<OnlineOutcome> Done() { return Later(OnlineOutcome{OnlineServiceErrorCode::Success}); }
  template <class T> Task<T> NotSupported() {
    T answer;
    answer.message = "there is no such thing without a server";
    return Later(std::move(answer));
  }

  std::filesystem::path TeamsFile() const;
  /// The UID of the monster in this row of the table, as the player owns one of each.
  std::string MonsterUID(size_t row) const { return m_monsterDefs[row].monsterRaceID + "_UID_" + std::to_string(row); }
  UserDataRecords UserData() const;
  UserDataRecords UserReadOnlyData() const;
  std::string Manifest() const;
  /// Gives each race once, an egg, three chests and all skins. The list is valid until the next call.
  const std::vector<ItemInstanceData>& BuildInventory();

  /// Runs a script. Empty if it fails.
  std::optional<Json> Run(const std::string& scriptName, const Json& args);
  std::optional<Json> UseContainer(const UseContainerRequest& request);
  Json OpenChest() const;
  Json RewardWithCandy() const;

  std::filesystem::path m_content;
  TitleData m_titleData;
  std::vector<ItemDefinition> m_catalog;
  std::vector<MonsterDef> m_monsterDefs;
  OnlinePlayerInfo m_playerInfo;
  std::vector<ItemInstanceData> m_items;
};
