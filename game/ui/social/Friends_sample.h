#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IFriendsService.h"

/// Replaces the friends service in the gallery and in tests. Does everything at once, unless it is told to fail.
class SampleFriends : public Owner, public IFriendsService {
 public:
  using Interfaces = Implements<IFriendsService>;
  std::vector<Friend> friends;
  std::optional<Invitation> incoming;
  bool fails = false;
  bool refuses = false;  // refuses invitations, and answers to them
  int frames = 1;        // from a request to its answer
  std::string asked;     // lists the requests

  int ConnectedFriendsCount() const override;
  int PendingFriendRequestsCount() const override;
  std::optional<Invitation> PendingIncomingBattleRequest() const override { return incoming; }
  void Initialize() override {}
  void NotifyInMenu() override;
  void NotifyInBattle(std::string) override {}
  Task<bool> AcceptChallengeInvitation(Invitation invitation) override { return Answer("accept ", invitation); }
  Task<bool> DeclineChallengeInvitation(Invitation invitation) override { return Answer("decline ", invitation); }
  Task<bool> CancelBattleRequest(Invitation invitation) override { return Answer("cancel ", invitation); }
  Task<std::optional<Invitation>> SendBattleRequest(std::string playerId) override;
  bool CanSendBattleRequest() const override { return !fails; }
  Task<> RequestFriends() override { return Do("list "); }
  std::optional<Friend> GetFriend(const std::string& playerId) const override;
  std::vector<Friend> GetFriends() const override { return friends; }
  Task<> RequestAddfriend(std::string playerId, std::string) override { return Do("add " + playerId + " "); }
  Task<> AcceptFriendshipRequest(std::string playerId) override { return Do("befriend " + playerId + " "); }
  Task<> DeclineFriendshipRequest(std::string playerId) override { return Do("refuse " + playerId + " "); }
  Task<> RemoveFriend(std::string playerId) override { return Do("remove " + playerId + " "); }
  Task<> RefreshPlayerData() override { return DoneTask(); }
  DESCRIBE(SampleFriends, Nothing)

 private:
  Task<> Do(std::string what);
  Task<bool> Answer(std::string what, Invitation invitation);
};
