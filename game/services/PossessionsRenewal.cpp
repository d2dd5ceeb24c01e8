#include "game/services/PossessionsRenewal.h"

#include "engine/base/Time.h"
#include "game/base/DataKeys.h"
#include "game/base/GameEvents.h"
#include "game/data/MainMenuManager.h"

namespace {
GetPlayerCombinedInfoRequestParams Possessions() {
  GetPlayerCombinedInfoRequestParams parts;
  parts.GetUserInventory = parts.GetUserVirtualCurrency = parts.GetUserReadOnlyData = parts.GetPlayerStatistics = true;
  parts.UserReadOnlyDataKeys = {PlayfabKeys::EXP_MAP,     UNLOCKING_CHESTS_KEY,  UNLOCKING_EGGS_KEY,
                                GENERATED_CHROMAS_V2_KEY, TRAINER_SKIN_DATA_KEY, TOTAL_BODY_CHANGES_KEY};
  parts.PlayerStatisticNames = {DAILY_KILLS_COUNTER_KEY};
  return parts;
}
}  // namespace

PossessionsRenewal::PossessionsRenewal() {
  MainMenuManager::OnAllPlayerDataRetrievedEvent.Connect(this, [this] {
    if (m_onlineService->HasChangedSince()) RenewWhenSettled().Forget();
  });
}

Task<> PossessionsRenewal::RenewWhenSettled() {
  co_await Until([this] { return !m_onlineService->IsChanging(); });
  co_await Renew();
}

Task<> PossessionsRenewal::Renew(double maxSeconds) {
  constexpr int attempts = 3;
  double end = Time().real + maxSeconds;
  Task<> time = m_timeService->SetReferenceTime();
  for (int attempt = 0; attempt < attempts; attempt++) {
    int before = m_userData->Revision();
    GetPlayerCombinedInfoRequestParams parts = Possessions();
    parts.maxSeconds = end - Time().real;
    OnlineAnswer<GetPlayerCombinedInfoResultData> answer =
        co_await m_onlineService->GetPlayerCombinedInfo(m_userData->PlayerId, std::move(parts));
    if (!answer) {
      GameEvents().ConnectionQualityChanged(ConnectionQuality::NO_CONNECTION, NetErrorCode::ONLINESERVICE_NET_ERROR);
      co_return;
    }
    co_await time;
    if (m_userData->Revision() != before) continue;  // something was won or paid meanwhile, so this answer is outdated
    m_userDataParseService->ParsePossessions(*m_userData, answer.result);
    m_userData->OnUpdatePlayerData();
    co_return;
  }
}
