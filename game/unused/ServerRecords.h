#pragma once
// Records that only servers exchange, and answers of scripts that no client reads. The local world doesn't need them, as all its
// servers are in one process. Members are named as in the JSON.
#include <map>
#include <string>
#include <vector>

#include "engine/base/Describe.h"

// --- Between game servers and the matchmaker ---

struct GameServerHeartBeatRequest {
  std::string ServerVersion;
  std::string ServerIp;
  int ServerPort = 0;
  int UsedRoomCount = 0;
  std::string RegionCode;
  std::vector<std::string> AliveRooms;
  DESCRIBE(GameServerHeartBeatRequest, Nothing,
           FIELDS(ServerVersion, ServerIp, ServerPort, UsedRoomCount, RegionCode, AliveRooms))
};
struct GameServerHeartBeatResponse {
  DESCRIBE(GameServerHeartBeatResponse, Nothing)
};

struct ServerRoomEndedRequest {
  std::string RoomId;
  DESCRIBE(ServerRoomEndedRequest, Nothing, FIELDS(RoomId))
};
struct ServerRoomEndedResponse {
  std::string Status;
  DESCRIBE(ServerRoomEndedResponse, Nothing, FIELDS(Status))
};

struct ValidateTicketRequest {
  std::string Ticket;  // a secret
  DESCRIBE(ValidateTicketRequest, Nothing, FIELDS(Ticket))
};
/// A player who will take part in the battle.
struct PlayerInfoForServer {
  std::string DisplayName;
  std::string PlayerId;
  std::string SerializedSkin, SerializedOutfit;  // as JSON
  int ArenaLevel = 0;
  uint32_t Fame = 0;
  bool IsBot = false;
  uint32_t TutorialStep = 0;
  bool AbleToIgnoreBots = false;
  DESCRIBE(PlayerInfoForServer, Nothing,
           FIELDS(DisplayName, PlayerId, SerializedSkin, SerializedOutfit, ArenaLevel, Fame, IsBot, TutorialStep,
                  AbleToIgnoreBots))
};
struct ValidateTicketResponse {
  std::string PlayerId;
  std::string RoomId;
  int RoomEmptySlots = 0;
  bool isCompetitiveMatch = false;
  std::vector<PlayerInfoForServer> PlayersInfo;
  std::string ArenaId;
  DESCRIBE(ValidateTicketResponse, Nothing, FIELDS(PlayerId, RoomId, RoomEmptySlots, isCompetitiveMatch, PlayersInfo, ArenaId))
};

// --- Answers of scripts ---

/// An item that a script has given to a player.
struct ItemGrantData {
  std::string Annotation;
  std::map<std::string, std::string> Data;
  std::string ItemId;
  std::string PlayerId;
  DESCRIBE(ItemGrantData, Nothing, FIELDS(Annotation, Data, ItemId, PlayerId))
};

/// An item of the offers that change every day.
struct DailyRotationItem {
  std::string ItemID;
  bool Bought = false;
  std::string MonsterInstanceId;
  DESCRIBE(DailyRotationItem, Nothing, FIELDS(ItemID, Bought, MonsterInstanceId))
};
