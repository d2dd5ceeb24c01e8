#pragma once
#include "game/data/UserData.h"

/// Brings the player's teams to the backend.
class IMonsterTeamService {
 public:
  virtual ~IMonsterTeamService() = default;
  /// After every change that should last. Without a change nothing happens.
  virtual void MarkTeamsDataAsDirty() = 0;
  /// Sends the teams if they were marked.
  virtual void UploadUserTeams() = 0;
};

class MonsterTeamServiceOnline : public Owner, public IMonsterTeamService {
 public:
  using Interfaces = Implements<IMonsterTeamService>;
  void MarkTeamsDataAsDirty() override;
  void UploadUserTeams() override;

 private:
  Ref<UserData> m_userData;
  DESCRIBE(MonsterTeamServiceOnline, Nothing, INJECTED(m_userData))
};
