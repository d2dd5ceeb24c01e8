#pragma once
// What the backend keeps for a title and for its players, and what can be asked of it at once.
// Members are named like those of its JSON.
#include "game/contracts/OnlineItems.h"
#include "game/contracts/OnlinePlayerInfo.h"

struct UserDataRecord {
  DateTime LastUpdated;
  std::string Value;
  /// False when the answer names the record, but not in a form that tells its value.
  bool isKnown = true;
  DESCRIBE(UserDataRecord, Nothing, FIELDS(LastUpdated, Value))
};
using UserDataRecords = std::map<std::string, UserDataRecord>;

struct GetUserDataResponse {
  std::string PlayerId;
  uint32_t DataVersion = 0;
  UserDataRecords Data;
  DESCRIBE(GetUserDataResponse, Nothing, FIELDS(PlayerId, DataVersion, Data))
};

struct PlayerProfileViewConstraints {
  bool ShowAvatarUrl = false;
  bool ShowCreated = false;
  bool ShowDisplayName = false;
  bool ShowLastLogin = false;
  DESCRIBE(PlayerProfileViewConstraints, Nothing, FIELDS(ShowAvatarUrl, ShowCreated, ShowDisplayName, ShowLastLogin))
};

struct PlayerProfileModel {
  std::string AvatarUrl;
  std::optional<DateTime> BannedUntil;
  std::optional<DateTime> Created;
  std::string DisplayName;
  std::optional<DateTime> LastLogin;
  std::string PlayerId;
  std::string TitleId;
  std::optional<uint32_t> TotalValueToDateInUSD;
  DESCRIBE(PlayerProfileModel, Nothing,
           FIELDS(AvatarUrl, BannedUntil, Created, DisplayName, LastLogin, PlayerId, TitleId, TotalValueToDateInUSD))
};

/// Seconds that a player waits for the backend at most, whatever is asked and repeated for that.
constexpr double longestWait = 60;

/// Which parts the combined request asks for, and which keys of them; without a list of keys, all.
struct GetPlayerCombinedInfoRequestParams {
  bool GetCharacterInventories = false;
  bool GetCharacterList = false;
  bool GetPlayerProfile = false;
  bool GetPlayerStatistics = false;
  bool GetTitleData = false;
  bool GetUserAccountInfo = false;
  bool GetUserData = false;
  bool GetUserInventory = false;
  bool GetUserReadOnlyData = false;
  bool GetUserVirtualCurrency = false;
  std::optional<std::vector<std::string>> PlayerStatisticNames = {};
  std::optional<PlayerProfileViewConstraints> ProfileConstraints = {};
  std::optional<std::vector<std::string>> TitleDataKeys = {};
  std::optional<std::vector<std::string>> UserDataKeys = {};
  std::optional<std::vector<std::string>> UserReadOnlyDataKeys = {};
  double maxSeconds = longestWait;  // for all attempts; not sent
  DESCRIBE(GetPlayerCombinedInfoRequestParams, Nothing,
           FIELDS(GetCharacterInventories, GetCharacterList, GetPlayerProfile, GetPlayerStatistics, GetTitleData,
                  GetUserAccountInfo, GetUserData, GetUserInventory, GetUserReadOnlyData, GetUserVirtualCurrency,
                  PlayerStatisticNames, ProfileConstraints, TitleDataKeys, UserDataKeys, UserReadOnlyDataKeys))
};

/// The combined answer. A part that wasn't asked for is absent.
struct GetPlayerCombinedInfoResultData {
  std::string PlayerId;
  std::optional<OnlinePlayerInfo> AccountInfo;  // only its name and its id
  std::optional<std::vector<StatisticsData>> PlayerStatistics;
  std::map<std::string, std::string> TitleData;
  std::optional<PlayerProfileModel> PlayerProfile;
  std::optional<UserDataRecords> UserData;
  uint32_t UserDataVersion = 0;
  std::optional<std::vector<ItemInstanceData>> UserInventory;
  std::optional<UserDataRecords> UserReadOnlyData;
  uint32_t UserReadOnlyDataVersion = 0;
  std::optional<std::map<std::string, int>> UserVirtualCurrency;  // balance by currency code
};

struct LeaderboardEntry {
  std::string DisplayName;
  std::string PlayerId;
  int Position = 0;  // 0 is the first place
  int StatValue = 0;
  std::string AvatarURL;
  DESCRIBE(LeaderboardEntry, Nothing, FIELDS(DisplayName, PlayerId, Position, StatValue, AvatarURL))
};

struct TitleNewsItem {
  std::string Body;
  std::string NewsId;
  DateTime Timestamp;
  std::string Title;
  DESCRIBE(TitleNewsItem, Nothing, FIELDS(Body, NewsId, Timestamp, Title))
};
