#pragma once
// Seasons, and what players are told when one ends. Members are named as in the backend's data.
#include "engine/base/Dates.h"
#include "engine/base/Json.h"

struct SeasonData {
  int SeasonId = 0;
  DateTime EndDate;
  DESCRIBE(SeasonData, Nothing, FIELDS(SeasonId, EndDate))
};

struct HallOfFamePlayerData {
  std::string DisplayName;
  std::string PlayFabId;
  int Fame = 0;
  std::string AvatarUrl;
  DESCRIBE(HallOfFamePlayerData, Nothing, FIELDS(DisplayName, PlayFabId, Fame, AvatarUrl))
};

struct HallOfFameEntry {
  int SeasonId = 0;
  std::vector<HallOfFamePlayerData> Winners;
  DESCRIBE(HallOfFameEntry, Nothing, FIELDS(SeasonId, Winners))
};

enum class PlayerInboxMessageTypes { SEASON_END_REWARD };
ENUM(PlayerInboxMessageTypes, SEASON_END_REWARD)

struct PlayerInboxMessage {
  PlayerInboxMessageTypes Type = PlayerInboxMessageTypes::SEASON_END_REWARD;
  Json Data;  // a SeasonEndRewardMessage
  DESCRIBE(PlayerInboxMessage, Nothing, FIELDS(Type, Data))
};

struct SeasonEndRewardMessage {
  std::string ItemInstanceID;
  int PreviousFame = 0;
  int CovertedFame = 0;
  int PositionInRank = 0;
  DESCRIBE(SeasonEndRewardMessage, Nothing, FIELDS(ItemInstanceID, PreviousFame, CovertedFame, PositionInRank))
};
