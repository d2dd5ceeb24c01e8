#include "game/data/MonsterTeamService.h"

void MonsterTeamServiceOnline::MarkTeamsDataAsDirty() {
  std::string hash = m_userData->GetPoolConfigHash();
  if (hash == m_state->hash) return;
  m_state->hash = std::move(hash);
  m_state->dirty = true;
  m_userData->unsentTeamsOf = m_userData->PlayerId;
}

void MonsterTeamServiceOnline::UploadUserTeams() {
  if (!m_state->dirty) return;
  if (m_state->sending)
    m_state->again = true;
  else
    Upload(m_state, m_userData, m_onlineService).Forget();
}

/// One at a time: the backend may get two in the wrong order, and keep the older teams.
Task<> MonsterTeamServiceOnline::Upload(std::shared_ptr<State> state, Ref<UserData> userData, Ref<IOnlineService> online) {
  state->sending = true;
  do {
    state->again = false;
    std::string sentHash = state->hash;
    Task<OnlineOutcome> upload = online->ClientUpdateUserData(userData->GetPoolConfigDictionary());
    OnlineOutcome sent = co_await upload;
    if (sent)
      LogInfo("Pool config uploaded successfully to backend");
    else
      LogError("Error uploading pool config");
    if (!sent || sentHash != state->hash) continue;  // marked again meanwhile
    state->dirty = false;
    userData->unsentTeamsOf.clear();
  } while (state->again && state->dirty);
  state->sending = false;
}
