#pragma once
// What servers tell each other and scripts of the backend may answer, as JSON. No client reads it, and the local world has all
// its servers in one process. Members are named like those there.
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
  std::string Ticket;  // a credential
  DESCRIBE(ValidateTicketRequest, Nothing, FIELDS(Ticket))
};
/// Somebody who will take part.
struct PlayerInfoForServer {
  std::string DisplayName;
  std::string PlayerId;
  std::string SerializedSkin, SerializedOutfit;  // JSON texts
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

/// An item that a script has given somebody.
struct ItemGrantData {
  std::string Annotation;
  std::map<std::string, std::string> Data;
  std::string ItemId;
  std::string PlayerId;
  DESCRIBE(ItemGrantData, Nothing, FIELDS(Annotation, Data, ItemId, PlayerId))
};

/// One of the goods that change every day.
struct DailyRotationItem {
  std::string ItemID;
  bool Bought = false;
  std::string MonsterInstanceId;
  DESCRIBE(DailyRotationItem, Nothing, FIELDS(ItemID, Bought, MonsterInstanceId))
};
