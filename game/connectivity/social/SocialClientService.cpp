#include "game/connectivity/social/SocialClientService.h"

#include "engine/base/Log.h"

template <class... A> void SocialClientService::Forward(Signal<A...>& from, Signal<A...>& to) {
  from.Connect(this, [&to](A... values) { to(values...); });
}

SocialClientService::SocialClientService() {
  Forward(client().DisconnectedFromServerEvent, DisconnectedFromServerEvent);
  Forward(client().FriendPresenceStateChangedEvent, FriendPresenceStateChangedEvent);
  Forward(client().FriendshipRequestReceivedEvent, FriendshipRequestReceivedEvent);
  Forward(client().FriendshipRequestAcceptedEvent, FriendshipRequestAcceptedEvent);
  Forward(client().FriendRemovedEvent, FriendRemovedEvent);
  Forward(client().ChallengeRequestReceivedEvent, ChallengeRequestReceivedEvent);
  Forward(client().ChallengeRequestAcceptedEvent, ChallengeRequestAcceptedEvent);
  Forward(client().ChallengeRequestDeclinedEvent, ChallengeRequestDeclinedEvent);
  Forward(client().ChallengeRequestCancelledEvent, ChallengeRequestCancelledEvent);
}

Task<bool> SocialClientService::Connect(std::string playerId, std::string authToken) {
  bool connected = co_await m_manager.Connect(std::move(playerId), std::move(authToken));
  if (connected) OnConnectedToServer();
  co_return connected;
}

namespace {
template <class R> Task<bool> Agreed(Task<R> asked) {
  R answer = co_await asked;
  co_return answer.success;
}

/// For requests without a result: throws if the server refuses.
template <class R> Task<> Carried(Task<R> asked) {
  R answer = co_await asked;
  if (!answer.success) throw std::runtime_error("the social server refuses " + std::string(NameOf(answer.type)));
}

/// Reads a part of an answer that is JSON. Throws if it isn't valid JSON. Members of a wrong type are skipped.
template <class T> void ReadPart(const std::string& text, T& out, const JsonChoices& choices = {}) {
  ParsedJson parsed = ParseJson(text);
  if (!parsed) throw std::runtime_error("an answer of the social server can't be read: " + parsed.failure);
  Findings wrong = ReadJson(parsed.json, out, choices);
  if (!wrong.Empty()) LogWarning("In an answer of the social server: {}", wrong.Text());
}
}  // namespace

namespace {
PurchaseShopItemResponse ReadPurchase(const SocialServer::PurchaseShopItemResponse& answer) {
  PurchaseShopItemResponse response;
  response.success = answer.success;
  if (!answer.success) return response;
  PurchaseResultData& result = response.purchaseResultData;
  ReadJson(answer.purchaseResultData, result).ThrowIfAny();
  bool saysNothing = result.grantedItems.empty() && result.currencySpent.empty() && result.experienceGained.empty();
  if (saysNothing) throw std::runtime_error("the social server doesn't say what was bought");
  return response;
}
}  // namespace

Task<PurchaseShopItemResponse> SocialClientService::PurchaseShopItemAsync(std::string customData) {
  Task<SocialServer::PurchaseShopItemResponse> asked = client().PurchaseShopItemAsync(std::move(customData));
  bool isSent = !asked.Done();
  try {
    SocialServer::PurchaseShopItemResponse answer = co_await asked;
    co_return ReadPurchase(answer);
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    if (isSent) LogError("A purchase may have been carried out: {}", failure.what());
    if (isSent) client().Disconnect(DisconnectReason::ProtocolViolation);  // the next login brings the purchase
    throw;
  }
}

Task<ShopResponse> SocialClientService::RequestShopAsync() {
  SocialServer::ShopResponse answer = co_await client().RequestShopAsync();
  ShopResponse response;
  response.success = answer.success;
  if (!answer.Shop.empty()) ReadPart(answer.Shop, response.Shop, ShopSerializerSettings());
  co_return response;
}

Task<bool> SocialClientService::AcceptChallengeAsync(std::string id) { return Agreed(client().AcceptChallengeAsync(id)); }
Task<bool> SocialClientService::CancelChallengeAsync(std::string id) { return Agreed(client().CancelChallengeAsync(id)); }
Task<bool> SocialClientService::DeclineChallengeAsync(std::string id) { return Agreed(client().DeclineChallengeAsync(id)); }

Task<std::optional<Invitation>> SocialClientService::SendChallengeRequestAsync(std::string friendId) {
  SocialServer::ChallengeResponse answer = co_await client().SendChallengeRequestAsync(std::move(friendId));
  if (!answer.success) co_return std::nullopt;
  co_return answer.invitation;
}

Task<AddFriendErrorCode> SocialClientService::SendFriendshipRequestAsync(std::string friendId, std::string friendName) {
  Task<SocialServer::AddFriendResponse> asked = client().SendFriendshipRequestAsync(std::move(friendId), std::move(friendName));
  SocialServer::AddFriendResponse answer = co_await asked;
  bool isUnexplained = !answer.success && answer.ErrorCode == AddFriendErrorCode::Ok;
  if (isUnexplained) answer.ErrorCode = AddFriendErrorCode::Unknown;
  co_return answer.ErrorCode;
}

Task<> SocialClientService::AcceptFriendRequestAsync(std::string id) { return Carried(client().AcceptFriendRequestAsync(id)); }
Task<> SocialClientService::SendUnfriendRequestAsync(std::string id) { return Carried(client().SendUnfriendRequestAsync(id)); }
Task<> SocialClientService::GetFriendListAsync() { return Carried(client().GetFriendListAsync()); }

std::optional<Friend> SocialClientService::GetFriend(const std::string& playerId) const {
  const Friend* known = m_manager.Client().player().GetFriend(playerId);
  return known ? std::optional(*known) : std::nullopt;
}

Task<> SocialClientService::NotifyInBattleAsync(std::string opponent) { return Carried(client().NotifyInBattleAsync(opponent)); }
Task<> SocialClientService::NotifyInMenuAsync() { return Carried(client().NotifyInMenuAsync()); }
Task<> SocialClientService::RefreshPlayerDataAsync() { return Carried(client().RefreshPlayerDataAsync()); }

Task<DisplayNameErrorCodes> SocialClientService::ChangeDisplayNameAsync(std::string displayName) {
  SocialServer::ChangeNameResponse answer = co_await client().ChangeDisplayNameAsync(std::move(displayName));
  bool isUnexplained = !answer.success && answer.ErrorCode == DisplayNameErrorCodes::Ok;
  if (isUnexplained) answer.ErrorCode = DisplayNameErrorCodes::NameNotAvailable;
  co_return answer.ErrorCode;
}
Task<bool> SocialClientService::ChangeAvatarAsync(std::string avatarId) { return Agreed(client().ChangeAvatarAsync(avatarId)); }
Task<> SocialClientService::ChangeSkinAsync(std::string skin) { return Carried(client().ChangeSkinAsync(skin)); }

Task<DateTime> SocialClientService::RequestUtcServerTime() {
  SocialServer::PlayerResponseBase answer = co_await client().RequestUtcServerTime();
  std::optional<DateTime> time = DateTime::Parse(answer.CustomData);
  if (!time) throw std::runtime_error("the social server tells no time");
  co_return *time;
}
