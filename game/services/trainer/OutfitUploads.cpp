#include "game/services/trainer/OutfitUploads.h"

#include "engine/base/Log.h"
#include "engine/base/Turns.h"
#include "engine/base/Waits.h"
#include "game/data/MainMenuManager.h"
#include "game/records/player/PlayfabKeys.h"
#include "game/records/player/Serializers.h"

namespace {
std::string TextOf(const OutfitConfig& outfits) {
  std::vector<Outfit> all;
  for (const std::shared_ptr<Outfit>& outfit : outfits.Outfits()) all.push_back(*outfit);
  return OutfitJSONSerializer::Serialize(all);
}

std::map<std::string, std::string> TextsOf(const CharacterConfig& look) {
  return {{PlayfabKeys::FEMALE_SELECTED_OUTFIT, std::to_string(look.FemaleOutfitConfig.SelectedOutfitIndex())},
          {PlayfabKeys::FEMALE_TRAINER_OUTFITS_DATA, TextOf(look.FemaleOutfitConfig)},
          {PlayfabKeys::MALE_SELECTED_OUTFIT, std::to_string(look.MaleOutfitConfig.SelectedOutfitIndex())},
          {PlayfabKeys::MALE_TRAINER_OUTFITS_DATA, TextOf(look.MaleOutfitConfig)}};
}

/// One at a time, also when the menu has been left and entered meanwhile: of two on their way, the older one could arrive last.
Task<> Upload(Ref<UserData> userData, Ref<IOnlineService> online) {
  static Turns turns;
  std::string player = userData->PlayerId;
  Task<std::shared_ptr<Turns::Turn>> queueing = turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await queueing;
  if (!userData->hasUnsentOutfits || userData->PlayerId != player) co_return;
  std::map<std::string, std::string> sent = TextsOf(userData->CharacterConfig);
  Task<OnlineOutcome> uploading = online->ClientUpdateUserData(sent);
  OnlineOutcome outcome = co_await uploading;
  if (!outcome) {
    LogError("Error uploading user outfit");
    co_return;
  }
  LogInfo("User Outfit uploaded successfully to backend");
  if (userData->PlayerId == player && TextsOf(userData->CharacterConfig) == sent) userData->hasUnsentOutfits = false;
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
