#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IFriendsService.h"

/// Replaces the social server's friends service, with one invented friend.
class NullFriendsService : public Owner, public IFriendsService {
 public:
  using Interfaces = Implements<IFriendsService>;
  int ConnectedFriendsCount() const override { return 1; }
  int PendingFriendRequestsCount() const override { return 2; }
  std::optional<Invitation> PendingIncomingBattleRequest() const override { return m_pendingIncomingBattleRequest; }

  void Initialize() override {}
  void NotifyInMenu() override {}
  void NotifyInBattle(std::string) override {}

  Task<bool> AcceptChallengeInvitation(Invitation) override;
  Task<bool> DeclineChallengeInvitation(Invitation) override;
  Task<bool> CancelBattleRequest(Invitation) override;
  Task<std::optional<Invitation>> SendBattleRequest(std::string) override;
  bool CanSendBattleRequest() const override { return true; }

  Task<> RequestFriends() override { return ListChanged(); }
  std::optional<Friend> GetFriend(const std::string&) const override { return {}; }
  std::vector<Friend> GetFriends() const override;
  Task<> RequestAddfriend(std::string, std::string) override { return DoneTask(); }
  Task<> AcceptFriendshipRequest(std::string) override { return DoneTask(); }
  Task<> DeclineFriendshipRequest(std::string) override { return DoneTask(); }
  Task<> RemoveFriend(std::string) override { return ListChanged(); }
  Task<> RefreshPlayerData() override { return DoneTask(); }

  /// Call this in each frame of a test scene. The key A brings an invitation from the friend.
  void Update();
  DESCRIBE(NullFriendsService, Nothing)

 private:
  Task<> ListChanged();
  std::optional<Invitation> m_pendingIncomingBattleRequest;
};
