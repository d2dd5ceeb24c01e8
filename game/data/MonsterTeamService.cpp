#include "game/data/MonsterTeamService.h"

#include "engine/base/Log.h"
#include "engine/base/Turns.h"
#include "game/data/UnsentChange.h"
#include "game/data/UserDataParseService.h"
#include "game/records/player/PlayfabKeys.h"

namespace {
void KeepUnsent(const UserData& player) {
  UnsentChange{player.teamsOrigin, player.lastSentTeams, player.GetPoolConfigDictionary()}.Keep(UnsentChange::TEAMS,
                                                                                                player.PlayerId);
}
}  // namespace

void MonsterTeamServiceOnline::MarkTeamsDataAsDirty() {
  std::string hash = m_userData->GetPoolConfigHash();
  if (hash == m_userData->knownTeamsHash) return;
  m_userData->knownTeamsHash = std::move(hash);
  m_userData->hasUnsentTeams = true;
  KeepUnsent(*m_userData);
}

namespace {
/// Whether that player is still here: the program may have ended, or somebody else has logged in.
bool IsHere(const Ref<UserData>& userData, const std::string& player) { return userData && userData->PlayerId == player; }

/// Makes sure that sending the teams overwrites none that the last answer hid. Those take the place of the present ones.
Task<> FindHiddenTeams(Ref<UserData> userData, Ref<IOnlineService> online) {
  std::string player = userData->PlayerId;
  std::vector<std::string> keys{PlayfabKeys::TEAMS, PlayfabKeys::SELECTED_TEAM};
  Task<OnlineAnswer<GetUserDataResponse>> asked = online->ClientGetUserData(std::move(keys));
  OnlineAnswer<GetUserDataResponse> stored = co_await asked;
  if (!stored || !stored.isWhole || !IsHere(userData, player)) co_return;
  auto teams = stored.result.Data.find(PlayfabKeys::TEAMS);
  userData->areTeamsUncertain = teams == stored.result.Data.end() ? !stored.result.Data.empty() : !teams->second.Value.empty();
  if (!userData->areTeamsUncertain) co_return;
  LogWarning("The backend holds teams that its last answer lacked");
  std::optional<UserDataRecords> records(std::move(stored.result.Data));
  ParseTeams(*userData, PlayerRecords(records));
  userData->OnUpdatePlayerData();
}

/// One at a time, also when the menu has been left and entered meanwhile: of two on their way, the older one could arrive last.
Task<> Upload(Ref<UserData> userData, Ref<IOnlineService> online) {
  static Turns turns;
  std::string player = userData->PlayerId;
  Task<std::shared_ptr<Turns::Turn>> queueing = turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await queueing;
  if (!online || !IsHere(userData, player)) co_return;
  if (userData->areTeamsUncertain) {
    Task<> finding = FindHiddenTeams(userData, online);
    co_await finding;
  }
  if (!online || !IsHere(userData, player) || userData->areTeamsUncertain || !userData->hasUnsentTeams) co_return;
  std::string sentHash = userData->GetPoolConfigHash();
  std::map<std::string, std::string> teams = userData->GetPoolConfigDictionary();
  userData->lastSentTeams = teams[PlayfabKeys::TEAMS];
  KeepUnsent(*userData);
  Task<OnlineOutcome> upload = online->ClientUpdateUserData(std::move(teams));
  OnlineOutcome sent = co_await upload;
  if (!sent) {
    LogError("Error uploading pool config");
    co_return;
  }
  LogInfo("Pool config uploaded successfully to backend");
  if (!IsHere(userData, player)) co_return;
  userData->teamsOrigin = userData->lastSentTeams;
  userData->hasUnsentTeams = userData->GetPoolConfigHash() != sentHash;
  if (userData->hasUnsentTeams)
    KeepUnsent(*userData);
  else
    UnsentChange::Forget(UnsentChange::TEAMS, player);
}
}  // namespace

void MonsterTeamServiceOnline::UploadUserTeams() {
  if (m_userData->hasUnsentTeams) m_userData->teamsOnTheirWay = Upload(m_userData, m_onlineService);
}
