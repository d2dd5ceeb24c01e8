#pragma once
// The answers of the backend's functions. A member that is missing in an answer keeps its default.
#include "engine/base/Log.h"
#include "game/contracts/OnlineItems.h"

enum class OpenChestResultCode { OPENED, STILL_LOCKED, OTHER_CHEST_UNLOCKING, NOW_UNLOCKING };
ENUM(OpenChestResultCode, OPENED, STILL_LOCKED, OTHER_CHEST_UNLOCKING, NOW_UNLOCKING)

/// The answer of "UseContainer" for a chest, and of "GetAdReward".
struct OpenChestResult {
  bool success = false;
  std::string message;
  OpenChestResultCode resultCode = OpenChestResultCode::OPENED;
  int Gold = 0, Gems = 0, RainbowStones = 0;
  std::optional<ItemInstanceData> Egg, Monster;
  std::optional<std::map<std::string, int>> Candy;  // by the monster's UID
  std::vector<ItemInstanceData> Clothes;
  std::optional<int> GemsPaid;  // paid so as not to wait; if the backend doesn't say it, the client computes it

  /// Empty if the answer can't be read; then the log reports an error.
  static std::optional<OpenChestResult> TryParse(const Json& result);
  DESCRIBE(OpenChestResult, Nothing,
           FIELDS(success, message, resultCode, Gold, Gems, RainbowStones, Egg, Monster, Candy, Clothes, GemsPaid))
};

/// The answer of "UseContainer" for an egg.
struct OpenEggResult {
  bool success = false;
  std::optional<ItemInstanceData> Monster;
  std::string message;
  OpenChestResultCode resultCode = OpenChestResultCode::OPENED;
  std::string nextEgg;
  std::optional<int> GemsPaid;            // as for a chest
  const char* excuse = "service_failed";  // without success, the key of the text that the player sees
  DESCRIBE(OpenEggResult, Nothing, FIELDS(success, Monster, message, resultCode, nextEgg, GemsPaid))
};

struct GrantStarterResult {
  bool success = false;
  std::string message;
  std::optional<ItemInstanceData> monsterData;
  DESCRIBE(GrantStarterResult, Nothing, FIELDS(success, message, monsterData))
};

/// The answer of all functions that change a monster: evolving, learning, levelling up, and new colours.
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

/// What the contents of a chest have added to the player's data.
struct OpenChestProcessedResult {
  int Gold = 0, Gems = 0, RainbowStones = 0;
  std::shared_ptr<struct EggData> Egg;
  std::optional<std::map<std::string, int>> Candy;  // by the UIDs of monsters that the player still has
  std::optional<std::vector<std::string>> Clothes;  // the garments' ids
  std::shared_ptr<struct MonsterData> Monster;
};

/// The result of a request to open or unlock a chest.
struct OpenChestReply {
  std::optional<OpenChestResult> result;                     // empty if there was no answer, or none that could be read
  std::shared_ptr<const OpenChestProcessedResult> contents;  // null unless the chest is open now

  bool Is(OpenChestResultCode code) const { return result && result->success && result->resultCode == code; }
};

/// Gives the key of the text that tells the player why a chest or an egg couldn't be opened.
const char* ExcuseFor(bool success, OpenChestResultCode code);
inline const char* ExcuseFor(const OpenChestReply& reply) {
  return ExcuseFor(reply.result && reply.result->success, reply.result ? reply.result->resultCode : OpenChestResultCode::OPENED);
}
