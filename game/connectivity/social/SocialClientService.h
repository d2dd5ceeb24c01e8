#pragma once
#include "game/base/Injector.h"
#include "game/connectivity/social/SocialClientManager.h"
#include "game/contracts/ISocialClientService.h"

/// The game's services use this to talk with the social server.
class SocialClientService : public Owner, public ISocialClientService {
 public:
  using Interfaces = Implements<ISocialClientService>;
  SocialClientService();
  SocialClient::States State() const { return m_manager.Client().State(); }

  int ConnectedFriendsCount() const override { return m_manager.Client().player().ConnectedFriendsCount; }
  int PendingFriendRequestsCount() const override { return m_manager.Client().player().PendingFriendRequestsCount; }

  Task<bool> Connect(std::string playerId, std::string authToken) override;
  void Disconnect() override { m_manager.Disconnect(); }

  Task<PurchaseShopItemResponse> PurchaseShopItemAsync(std::string customData) override;
  Task<ShopResponse> RequestShopAsync() override;

  Task<bool> AcceptChallengeAsync(std::string invitationId) override;
  Task<bool> CancelChallengeAsync(std::string invitationId) override;
  Task<bool> DeclineChallengeAsync(std::string invitationId) override;
  Task<std::optional<Invitation>> SendChallengeRequestAsync(std::string friendId) override;

  Task<AddFriendErrorCode> SendFriendshipRequestAsync(std::string friendId, std::string friendName) override;
  Task<> AcceptFriendRequestAsync(std::string friendId) override;
  Task<> SendUnfriendRequestAsync(std::string friendId) override;
  Task<> GetFriendListAsync() override;
  std::optional<Friend> GetFriend(const std::string& playerId) const override;
  std::vector<Friend> GetFriends() const override { return m_manager.Client().player().GetFriends(); }

  Task<> NotifyInBattleAsync(std::string playerToBattle) override;
  Task<> NotifyInMenuAsync() override;
  Task<> RefreshPlayerDataAsync() override;
  Task<DisplayNameErrorCodes> ChangeDisplayNameAsync(std::string displayName) override;
  Task<bool> ChangeAvatarAsync(std::string avatarId) override;
  Task<> ChangeSkinAsync(std::string trainerSkinSerialized) override;
  Task<DateTime> RequestUtcServerTime() override;
  DESCRIBE(SocialClientService, Nothing)

 private:
  template <class... A> void Forward(Signal<A...>& from, Signal<A...>& to);
  SocialClient& client() { return m_manager.Client(); }
  SocialClientManager m_manager;
};
