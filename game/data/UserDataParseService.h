#pragma once
#include "game/contracts/OnlineData.h"
#include "game/data/BackendResults.h"
#include "game/data/PlayerRecords.h"
#include "game/data/UserData.h"

// These read parts of the player's data again, when one answer of the backend wasn't enough.
void ParseTutorial(UserData& userData, const PlayerRecords& readOnly);
void ParseOwnTexts(UserData& userData, const PlayerRecords& open);
/// The keys of all that ParseOwnTexts reads. The game's start asks for them, and nothing else can be saved.
std::vector<std::string> OwnTextKeys();

/// Fills UserData from the backend's answer. If a value can't be read, only this one is skipped, and the log reports it.
class IUserDataParseService {
 public:
  virtual ~IUserDataParseService() = default;
  virtual void Parse(UserData& userData, const GetPlayerCombinedInfoResultData& data) = 0;
  /// Reads only what the player owns, the balances and the trainer's body. Listeners hear of changed balances.
  virtual void ParsePossessions(UserData& userData, const GetPlayerCombinedInfoResultData& data) = 0;
  /// Reads one monster of an inventory. `generatedChromas` has the colours that the backend has generated. Null if the race is
  /// unknown.
  virtual std::shared_ptr<MonsterData> ParseMonsterItem(const ItemInstanceData& item,
                                                        const std::vector<SkinGeneratedChromas>& generatedChromas) = 0;
  /// Adds the contents of a chest. The caller must call OnUpdatePlayerData() afterwards.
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
