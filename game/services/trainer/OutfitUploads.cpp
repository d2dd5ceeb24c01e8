#include "game/services/trainer/OutfitUploads.h"

#include "engine/base/Log.h"
#include "engine/base/Turns.h"
#include "engine/base/Waits.h"
#include "game/data/MainMenuManager.h"
#include "game/data/UnsentChange.h"

namespace {
/// What the backend holds, or may hold, while later changes wait.
void Note(const std::string& player, std::string UnsentChange::*place, const std::map<std::string, std::string>& outfits) {
  std::optional<UnsentChange> change = UnsentChange::Find(UnsentChange::OUTFITS, player);
  if (!change) return;
  (*change).*place = WriteJson(outfits).Text();
  change->Keep(UnsentChange::OUTFITS, player);
}

/// One at a time, also when the menu has been left and entered meanwhile: of two on their way, the older one could arrive last.
Task<> Upload(Ref<UserData> userData, Ref<IOnlineService> online) {
  static Turns turns;
  std::string player = userData->PlayerId;
  Task<std::shared_ptr<Turns::Turn>> queueing = turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await queueing;
  if (!userData->hasUnsentOutfits || userData->PlayerId != player) co_return;
  std::map<std::string, std::string> sent = OutfitTexts(userData->CharacterConfig);
  Note(player, &UnsentChange::lastSent, sent);
  Task<OnlineOutcome> uploading = online->ClientUpdateUserData(sent);
  OnlineOutcome outcome = co_await uploading;
  if (!outcome) {
    LogError("Error uploading user outfit");
    co_return;
  }
  LogInfo("User Outfit uploaded successfully to backend");
  Note(player, &UnsentChange::origin, sent);
  if (userData->PlayerId != player || OutfitTexts(userData->CharacterConfig) != sent) co_return;
  userData->hasUnsentOutfits = false;
  UnsentChange::Forget(UnsentChange::OUTFITS, player);
}
}  // namespace

OutfitUploads::OutfitUploads() {
  MainMenuManager::OnUserDaraParsedEvent.Connect(this, [this] {
    m_userData->OnUserdDataChangedEvent.Disconnect(this);
    m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Send().Forget(); });
    Send().Forget();
  });
}

Task<> OutfitUploads::Send() {
  constexpr double untilNext = 10;
  if (m_isSending || !m_userData->hasUnsentOutfits) co_return;
  m_isSending = true;
  while (true) {
    Task<> uploading = Upload(m_userData, m_onlineService);
    co_await uploading;
    if (!m_userData->hasUnsentOutfits) break;
    Wait pause = RealSeconds(untilNext);
    co_await pause;
  }
  m_isSending = false;
}
