#include "game/data/MonsterTeamService.h"

void MonsterTeamServiceOnline::MarkTeamsDataAsDirty() {
  m_userData->saved.Change(m_userData->PlayerId, m_userData->GetPoolConfigDictionary());
}

void MonsterTeamServiceOnline::UploadUserTeams() { m_userData->SavedEvent(); }
