#pragma once
#include "game/contracts/OnlineData.h"
#include "game/data/BackendResults.h"
#include "game/data/PlayerRecords.h"
#include "game/data/UserData.h"

// Parts of it, for whoever asks again because one answer wasn't reason enough.
void ParseTutorial(UserData& userData, const PlayerRecords& readOnly);
void ParseOwnTexts(UserData& userData, const PlayerRecords& open);

/// Turns what the backend keeps of the player into UserData. Repairs instead of rejecting: one bad value costs only itself,
/// and a line in the log.
class IUserDataParseService {
 public:
  virtual ~IUserDataParseService() = default;
  virtual void Parse(UserData& userData, const GetPlayerCombinedInfoResultData& data) = 0;
  /// Only what the player has and can spend, and the trainer's body; changed balances are told.
  virtual void ParsePossessions(UserData& userData, const GetPlayerCombinedInfoResultData& data) = 0;
  /// One monster of an inventory, with the colours that the backend made for the player's monsters. None for an unknown race.
  virtual std::shared_ptr<MonsterData> ParseMonsterItem(const ItemInstanceData& item,
                                                        const std::vector<SkinGeneratedChromas>& generatedChromas) = 0;
  /// Adds what an opened chest held. The caller announces it with OnUpdatePlayerData().
  virtual OpenChestProcessedResult ApplyChestContents(UserData& userData, const OpenChestResult& contents) = 0;
};

class UserDataParseService : public Owner, public IUserDataParseService {
 public:
  using Interfaces = Implements<IUserDataParseService>;
  void Parse(UserData& userData, const GetPlayerCombinedInfoResultData& data) override;
  void ParsePossessions(UserData& userData, const GetPlayerCombinedInfoResultData& data) override;
  std::shared_ptr<MonsterData> ParseMonsterItem(const ItemInstanceData& item,
                                                const std::vector<SkinGeneratedChromas>& generatedChromas) override;
  OpenChestProcessedResult ApplyChestContents(UserData& userData, const OpenChestResult& contents) override;
};
