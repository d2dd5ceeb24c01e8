#pragma once
// What the backend's functions answer. A member that is missing there keeps its default.
#include "engine/base/Log.h"
#include "game/contracts/OnlineItems.h"

enum class OpenChestResultCode { OPENED, STILL_LOCKED, OTHER_CHEST_UNLOCKING, NOW_UNLOCKING };
ENUM(OpenChestResultCode, OPENED, STILL_LOCKED, OTHER_CHEST_UNLOCKING, NOW_UNLOCKING)

/// Of "UseContainer" on a chest, and of "GetAdReward".
struct OpenChestResult {
  bool success = false;
  std::string message;
  OpenChestResultCode resultCode = OpenChestResultCode::OPENED;
  int Gold = 0, Gems = 0, RainbowStones = 0;
  std::optional<ItemInstanceData> Egg, Monster;
  std::optional<std::map<std::string, int>> Candy;  // by monster's UID
  std::vector<ItemInstanceData> Clothes;
  std::optional<int> GemsPaid;  // for opening it before its time; a backend that doesn't say it leaves it to be computed

  /// None, with an error in the log, for an answer that can't be read.
  static std::optional<OpenChestResult> TryParse(const Json& result);
  DESCRIBE(OpenChestResult, Nothing,
           FIELDS(success, message, resultCode, Gold, Gems, RainbowStones, Egg, Monster, Candy, Clothes, GemsPaid))
};

/// Of "UseContainer" on an egg.
struct OpenEggResult {
  bool success = false;
  std::optional<ItemInstanceData> Monster;
  std::string message;
  OpenChestResultCode resultCode = OpenChestResultCode::OPENED;
  std::string nextEgg;
  std::optional<int> GemsPaid;            // as for a chest
  const char* excuse = "service_failed";  // without success: what the player hears, a text's key
  DESCRIBE(OpenEggResult, Nothing, FIELDS(success, Monster, message, resultCode, nextEgg, GemsPaid))
};

struct GrantStarterResult {
  bool success = false;
  std::string message;
  std::optional<ItemInstanceData> monsterData;
  DESCRIBE(GrantStarterResult, Nothing, FIELDS(success, message, monsterData))
};

/// Of whatever changes a monster: evolving, learning, levelling up, recolouring.
struct SimpleBackendResult {
  bool success = false;
  std::string message;
  DESCRIBE(SimpleBackendResult, Nothing, FIELDS(success, message))
};

struct RequestDailychestResult {
  bool success = false;
  std::vector<ItemInstanceData> data;
  std::string message;
  std::string newKoChestTimerOrigin;
  int killsCounter = 0;
  DESCRIBE(RequestDailychestResult, Nothing, FIELDS(success, data, message, newKoChestTimerOrigin, killsCounter))
};

/// What a chest's contents have added to the player's data.
struct OpenChestProcessedResult {
  int Gold = 0, Gems = 0, RainbowStones = 0;
  std::shared_ptr<struct EggData> Egg;
  std::optional<std::map<std::string, int>> Candy;  // by monster's UID; only of monsters that are still owned
  std::optional<std::vector<std::string>> Clothes;  // ids of garments
  std::shared_ptr<struct MonsterData> Monster;
};

/// What came of a request about a chest.
struct OpenChestReply {
  std::optional<OpenChestResult> result;                     // none: the backend gave no readable answer
  std::shared_ptr<const OpenChestProcessedResult> contents;  // of one that is open now

  bool Is(OpenChestResultCode code) const { return result && result->success && result->resultCode == code; }
};

/// What the player hears when a chest or an egg stays as it was: a text's key.
const char* ExcuseFor(bool success, OpenChestResultCode code);
inline const char* ExcuseFor(const OpenChestReply& reply) {
  return ExcuseFor(reply.result && reply.result->success, reply.result ? reply.result->resultCode : OpenChestResultCode::OPENED);
}
