#include "game/data/SavedTextsUpload.h"

#include "engine/base/Log.h"
#include "game/data/UserDataParseService.h"

void SavedTextsUpload::Initialize() {
  m_userData->SavedEvent.Connect(this, [this] {
    m_nextTry = 0;
    if (m_sending.Done()) m_sending = Send();
  });
}

Task<> SavedTextsUpload::Send() {
  constexpr double secondsUntilNextTry = 10;
  while (m_userData->saved.HasUnsent()) {
    bool isDone = co_await SendOnce();
    if (isDone) continue;
    m_nextTry = Time().real + secondsUntilNextTry;
    co_await Until([this] { return Time().real >= m_nextTry; });
  }
}

Task<bool> SavedTextsUpload::SendOnce() {
  std::string player = m_userData->PlayerId;
  if (m_onlineService->PlayerInfo().PlayerId != player) co_return false;  // another player is just logging in
  if (std::vector<std::string> keys = m_userData->saved.Doubtful(); !keys.empty()) co_return co_await FindHidden(std::move(keys));
  SavedTexts::Texts texts = m_userData->saved.Send();
  OnlineOutcome outcome = co_await m_onlineService->ClientUpdateUserData(texts);
  if (outcome && m_userData->PlayerId == player) m_userData->saved.Arrived(texts);
  co_return bool(outcome);
}

Task<bool> SavedTextsUpload::FindHidden(std::vector<std::string> keys) {
  std::string player = m_userData->PlayerId;
  OnlineAnswer<GetUserDataResponse> answer = co_await m_onlineService->ClientGetUserData(keys);
  if (m_userData->PlayerId != player) co_return true;
  if (!answer || !answer.isWhole) co_return false;
  std::optional<UserDataRecords> told(std::move(answer.result.Data));
  m_userData->saved.Complete(*told);
  bool isHidden = std::ranges::any_of(keys, [this](auto& key) { return !m_userData->saved.IsUnsent(key); });
  for (const std::string& key : keys) m_userData->saved.SetNone(key);  // the backend has no text for these keys
  if (!isHidden) co_return true;
  LogWarning("The backend holds what its last answer lacked");
  ParseOwnTexts(*m_userData, PlayerRecords(told));
  m_userData->OnUpdatePlayerData();
  co_return true;
}
