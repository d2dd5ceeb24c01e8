#include "game/data/SavedTextsUpload.h"

#include "engine/base/Log.h"
#include "game/data/UserDataParseService.h"

void SavedTextsUpload::Initialize() {
  m_userData->SavedEvent.Connect(this, [this] { Send().Forget(); });
}

Task<> SavedTextsUpload::Send() {
  constexpr double untilNext = 10;
  if (m_isSending) co_return;
  m_isSending = true;
  while (m_userData->saved.HasUnsent()) {
    bool isSent = co_await SendOnce();
    if (!isSent) co_await RealSeconds(untilNext);
  }
  m_isSending = false;
}

Task<bool> SavedTextsUpload::SendOnce() {
  std::string player = m_userData->PlayerId;
  if (std::vector<std::string> keys = m_userData->saved.Doubtful(); !keys.empty()) {
    bool isCertain = co_await FindHidden(std::move(keys));
    if (!isCertain || m_userData->PlayerId != player || !m_userData->saved.HasUnsent()) co_return isCertain;
  }
  SavedTexts::Texts texts = m_userData->saved.Send(player);
  OnlineOutcome outcome = co_await m_onlineService->ClientUpdateUserData(texts);
  if (m_userData->PlayerId != player) co_return true;
  if (outcome)
    m_userData->saved.Arrived(player, texts);
  else
    LogError("Error uploading what the player has changed");
  co_return bool(outcome);
}

Task<bool> SavedTextsUpload::FindHidden(std::vector<std::string> keys) {
  std::string player = m_userData->PlayerId;
  OnlineAnswer<GetUserDataResponse> answer = co_await m_onlineService->ClientGetUserData(keys);
  if (m_userData->PlayerId != player) co_return true;
  if (!answer || !answer.isWhole) co_return false;
  std::optional<UserDataRecords> told(std::move(answer.result.Data));
  m_userData->saved.Complete(player, *told);
  bool isHidden = std::ranges::any_of(keys, [this](auto& key) { return !m_userData->saved.IsUnsent(key); });
  SavedTexts::Texts none;
  for (const std::string& key : keys)
    if (!m_userData->saved.IsStored(key)) none[key];
  m_userData->saved.Arrived(player, none);
  if (!isHidden) co_return true;
  LogWarning("The backend holds what its last answer lacked");
  ParseOwnTexts(*m_userData, PlayerRecords(told));
  m_userData->OnUpdatePlayerData();
  co_return true;
}
