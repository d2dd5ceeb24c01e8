#include "game/ui/home/MessageInbox.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "game/base/DataKeys.h"
#include "game/data/PlayerRecords.h"

namespace {
/// Gives the id of the chest to which the message belongs.
std::string ChestOf(const PlayerInboxMessage& message) { return message.Data["ItemInstanceID"].AsText(); }
}  // namespace

Task<> MessageInbox::ShowAll() {
  std::vector<PlayerInboxMessage> messages = m_userData->MessageInbox;
  std::vector<std::string> seen;
  for (size_t i = messages.size(); i-- > 0;) {
    bool isSeen = co_await Show(messages[i]);
    if (isSeen) seen.push_back(ChestOf(messages[i]));
  }
  if (seen.empty()) co_return;
  co_await Remove(std::move(seen));
}

Task<bool> MessageInbox::Show(PlayerInboxMessage message) {
  SeasonEndRewardMessage reward;
  Findings wrong = ReadJson(message.Data, reward);
  if (message.Type != PlayerInboxMessageTypes::SEASON_END_REWARD) co_return false;
  if (!wrong.Empty()) {
    LogError("Error processing inbox message: {}", wrong.Text());
    co_return false;
  }
  if (!m_userData->FindChest(reward.ItemInstanceID)) co_return true;  // the chest was already opened before a restart
  if (!m_userData->MayOpenByItself(reward.ItemInstanceID)) co_return false;
  Completion<bool> closed;
  m_uiFacade->OpenSeasonRewardPopup(reward, [closed](bool success) { closed.Set(success); });
  bool success = co_await closed.task();
  if (!success) LogWarning("Error processing inbox message: {}", message.Data.Text());
  co_return success;
}

/// Fetches the inbox again first, as the backend may have added messages meanwhile.
Task<> MessageInbox::Remove(std::vector<std::string> chestIds) {
  auto isSeen = [&](const std::string& chest) { return std::ranges::count(chestIds, chest) > 0; };
  std::erase_if(m_userData->MessageInbox, [&](const PlayerInboxMessage& message) { return isSeen(ChestOf(message)); });
  OnlineAnswer<GetUserDataResponse> present = co_await m_onlineService->ClientGetUserData({MESSAGE_INBOX_KEY});
  if (!present) co_return;
  m_userData->saved.Complete(present.result.Data);
  Json inbox = ReadStoredJson(MESSAGE_INBOX_KEY, present.result.Data[MESSAGE_INBOX_KEY].Value);
  if (!inbox.IsList()) co_return;
  Json rest = Json::List();
  for (const Json& message : inbox.items())
    if (!isSeen(message["Data"]["ItemInstanceID"].AsText())) rest.Add(message);
  m_userData->Save({{MESSAGE_INBOX_KEY, rest.Text()}});
}
