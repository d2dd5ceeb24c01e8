#include "game/data/MonsterTeamService.h"

#include "engine/base/Turns.h"

void MonsterTeamServiceOnline::MarkTeamsDataAsDirty() {
  std::string hash = m_userData->GetPoolConfigHash();
  if (hash == m_prevPoolConfigHash) return;
  m_prevPoolConfigHash = std::move(hash);
  m_userData->hasUnsentTeams = true;
}

namespace {
/// One at a time, also when the menu has been left and entered meanwhile: of two on their way, the older one could arrive last.
Task<> Upload(Ref<UserData> userData, Ref<IOnlineService> online) {
  static Turns turns;
  Task<std::shared_ptr<Turns::Turn>> queueing = turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await queueing;
  if (!userData->hasUnsentTeams) co_return;
  std::string sentHash = userData->GetPoolConfigHash();
  Task<OnlineOutcome> upload = online->ClientUpdateUserData(userData->GetPoolConfigDictionary());
  OnlineOutcome sent = co_await upload;
  if (!sent) {
    LogError("Error uploading pool config");
    co_return;
  }
  LogInfo("Pool config uploaded successfully to backend");
  if (userData->GetPoolConfigHash() == sentHash) userData->hasUnsentTeams = false;
}
}  // namespace

void MonsterTeamServiceOnline::UploadUserTeams() {
  if (m_userData->hasUnsentTeams) Upload(m_userData, m_onlineService).Forget();
}
