#pragma once
// What the backend stores for a title and its players, and the request that fetches many parts of it together. Members are named
// as in its JSON.
#include "game/contracts/OnlineItems.h"
#include "game/contracts/OnlinePlayerInfo.h"

struct UserDataRecord {
  DateTime LastUpdated;
  std::string Value;
  /// False if the answer has the record, but its value can't be read.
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

/// How many seconds the player waits for the backend at most. All requests and repetitions for one purpose share this time.
constexpr double longestWait = 60;

/// Which parts the combined request fetches, and which keys of them. An empty list stands for all keys.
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
  double maxSeconds = longestWait;  // for all attempts together; isn't sent
  DESCRIBE(GetPlayerCombinedInfoRequestParams, Nothing,
           FIELDS(GetCharacterInventories, GetCharacterList, GetPlayerProfile, GetPlayerStatistics, GetTitleData,
                  GetUserAccountInfo, GetUserData, GetUserInventory, GetUserReadOnlyData, GetUserVirtualCurrency,
                  PlayerStatisticNames, ProfileConstraints, TitleDataKeys, UserDataKeys, UserReadOnlyDataKeys))
};

/// The answer to the combined request. Parts that weren't asked for are empty.
struct GetPlayerCombinedInfoResultData {
  std::string PlayerId;
  std::optional<OnlinePlayerInfo> AccountInfo;  // has only the name and the id
  std::optional<std::vector<StatisticsData>> PlayerStatistics;
  std::map<std::string, std::string> TitleData;
  std::optional<PlayerProfileModel> PlayerProfile;
  std::optional<UserDataRecords> UserData;
  uint32_t UserDataVersion = 0;
  std::optional<std::vector<ItemInstanceData>> UserInventory;
  std::optional<UserDataRecords> UserReadOnlyData;
  uint32_t UserReadOnlyDataVersion = 0;
  std::optional<std::map<std::string, int>> UserVirtualCurrency;  // balances by the currency's code
};

struct LeaderboardEntry {
  std::string DisplayName;
  std::string PlayerId;
  int Position = 0;  // the first place is 0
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
