// Sends the client's requests to the social server.
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "game/connectivity/social/SocialClient.h"

template <class R> Task<R> SocialClient::Ask(Request type, std::string customData, std::function<void(R&)> onSuccess) {
  Completion<R> answer;
  auto receive = [answer, type, onSuccess = std::move(onSuccess)](const Bytes* message) {
    try {
      if (!message) throw NotConnectedException();
      R response = SocialServer::ReadResponse<R>(*message, type);
      if (response.success && onSuccess) onSuccess(response);
      answer.Set(std::move(response));
    } catch (...) {
      answer.Fail(std::current_exception());
    }
  };
  try {
    Send(type, std::move(customData), std::move(receive));
  } catch (const WireFailure&) {  // the request is too long
    answer.Fail(std::current_exception());
  }
  return answer.task();
}

namespace {
/// Reads the compressed JSON list that the server sends. Throws if it can't be read.
std::vector<Friend> ReadFriendList(const Bytes& packed) {
  constexpr size_t maxText = 1 << 20;
  std::optional<std::string> text = Gunzip({reinterpret_cast<const char*>(packed.data()), packed.size()}, maxText);
  if (!text) throw std::runtime_error("the friend list can't be unpacked");
  ParsedJson parsed = ParseJson(*text);
  if (!parsed.json.IsList()) throw std::runtime_error("the friend list can't be read: " + parsed.failure);
  std::vector<Friend> friends;
  Findings wrong = ReadJson(parsed.json, friends);
  if (!wrong.Empty()) LogWarning("In the friend list: {}", wrong.Text());
  std::erase_if(friends, [](const Friend& listed) { return listed.PlayerId.empty(); });
  for (Friend& listed : friends) {
    if (NameOf(listed.PresenceState).empty()) listed.PresenceState = PlayerPresenceState::Offline;
    if (NameOf(listed.CurrentConfirmationStatus).empty())
      listed.CurrentConfirmationStatus = Friend::ConfirmationStatus::Confirmed;
  }
  return friends;
}
}  // namespace

Task<SocialClient::Response> SocialClient::GetFriendListAsync() {
  return Ask<Response>(Request::GetFriendList, {},
                       [this](Response& answer) { m_player->SetFriends(ReadFriendList(answer.BinData)); });
}

Task<SocialServer::AddFriendResponse> SocialClient::SendFriendshipRequestAsync(std::string friendId, std::string displayName) {
  Friend asked{friendId, std::move(displayName)};
  return Ask<SocialServer::AddFriendResponse>(Request::AddFriend, std::move(friendId),
                                              [this, asked](auto&) { m_player->AddPendingOutFriend(asked); });
}

Task<SocialServer::AcceptFriendResponse> SocialClient::AcceptFriendRequestAsync(std::string friendId) {
  return Ask<SocialServer::AcceptFriendResponse>(Request::AcceptFriend, friendId, [this, friendId](auto& answer) {
    m_player->AcceptFriend(friendId);
    m_player->OnFriendshipRequestAccepted(answer.Friend);  // the presence is only sent to friends
  });
}

Task<SocialClient::Response> SocialClient::SendUnfriendRequestAsync(std::string friendId) {
  return Ask<Response>(Request::RemoveFriend, friendId, [this, friendId](auto&) { m_player->RemoveFriend(friendId); });
}

Task<SocialServer::ChallengeResponse> SocialClient::SendChallengeRequestAsync(std::string friendId) {
  return Ask<SocialServer::ChallengeResponse>(Request::Challenge, std::move(friendId),
                                              [this](auto& answer) { m_player->AddInvitation(answer.invitation.Id); });
}

Task<SocialClient::Response> SocialClient::AcceptChallengeAsync(std::string invitationId) {
  return Ask<Response>(Request::AcceptChallenge, invitationId,
                       [this, invitationId](auto&) { m_player->OnInvitationAccepted(invitationId); });
}
Task<SocialClient::Response> SocialClient::DeclineChallengeAsync(std::string invitationId) {
  return Ask<Response>(Request::DeclineChallenge, invitationId,
                       [this, invitationId](auto&) { m_player->OnInvitationRefused(invitationId); });
}
Task<SocialClient::Response> SocialClient::CancelChallengeAsync(std::string invitationId) {
  return Ask<Response>(Request::CancelChallenge, invitationId,
                       [this, invitationId](auto&) { m_player->OnInvitationRefused(invitationId); });
}

Task<SocialClient::Response> SocialClient::NotifyInBattleAsync(std::string playerToBattle) {
  return Ask(Request::EnterInBattle, std::move(playerToBattle));
}
Task<SocialClient::Response> SocialClient::NotifyInMenuAsync() { return Ask(Request::EnterInMenu); }
Task<SocialClient::Response> SocialClient::RefreshPlayerDataAsync() { return Ask(Request::RefreshPlayerData); }

Task<SocialServer::ShopResponse> SocialClient::RequestShopAsync() { return Ask<SocialServer::ShopResponse>(Request::GetShop); }
Task<SocialServer::PurchaseShopItemResponse> SocialClient::PurchaseShopItemAsync(std::string customData) {
  return Ask<SocialServer::PurchaseShopItemResponse>(Request::Purchase, std::move(customData));
}

Task<SocialServer::ChangeNameResponse> SocialClient::ChangeDisplayNameAsync(std::string displayName) {
  return Ask<SocialServer::ChangeNameResponse>(Request::ChangeDisplayName, std::move(displayName));
}
Task<SocialClient::Response> SocialClient::ChangeAvatarAsync(std::string avatarId) {
  return Ask(Request::ChangeAvatar, std::move(avatarId));
}
Task<SocialClient::Response> SocialClient::ChangeSkinAsync(std::string serializedSkin) {
  return Ask(Request::ChangeSkin, std::move(serializedSkin));
}
Task<SocialClient::Response> SocialClient::RequestUtcServerTime() { return Ask(Request::RequestUtcTime); }
