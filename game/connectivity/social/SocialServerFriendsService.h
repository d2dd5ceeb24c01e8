#pragma once
#include "game/base/Injector.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IMatchmakingService.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/UserData.h"

/// Friends and invitations from the social server.
class SocialServerFriendsService : public Owner, public IFriendsService {
 public:
  using Interfaces = Implements<IFriendsService>;
  static constexpr double BATTLE_REQUEST_COOLDOWN_SECONDS = 2;

  int ConnectedFriendsCount() const override { return m_socialClientService->ConnectedFriendsCount(); }
  int PendingFriendRequestsCount() const override { return m_socialClientService->PendingFriendRequestsCount(); }
  std::optional<Invitation> PendingIncomingBattleRequest() const override { return m_pendingIncomingBattleRequest; }

  void Initialize() override;
  void NotifyInMenu() override { TellInMenu().Forget(); }
  void NotifyInBattle(std::string playerToBattle) override;

  Task<bool> AcceptChallengeInvitation(Invitation invitation) override;
  Task<bool> DeclineChallengeInvitation(Invitation invitation) override;
  Task<bool> CancelBattleRequest(Invitation invitation) override;
  Task<std::optional<Invitation>> SendBattleRequest(std::string playerId) override;
  bool CanSendBattleRequest() const override;

  Task<> RequestFriends() override;
  std::optional<Friend> GetFriend(const std::string& playerId) const override {
    return m_socialClientService->GetFriend(playerId);
  }
  std::vector<Friend> GetFriends() const override { return m_socialClientService->GetFriends(); }
  Task<> RequestAddfriend(std::string playerId, std::string displayName) override;
  Task<> AcceptFriendshipRequest(std::string playerId) override;
  Task<> DeclineFriendshipRequest(std::string playerId) override { return RemoveFriend(std::move(playerId)); }
  Task<> RemoveFriend(std::string playerId) override;
  Task<> RefreshPlayerData() override { return m_socialClientService->RefreshPlayerDataAsync(); }

 private:
  Task<> TellInMenu();
  /// Waits for the request, and then tells that the list may have changed. Throws if the request has failed.
  Task<> ChangeList(Task<> request);
  void OnChallengeAccepted(const Invitation& invitation);
  /// Forgets the invitation if it is the one that the player could answer.
  void DropPending(const Invitation& invitation);
  /// Both players search with the id of the one who has sent the invitation.
  void StartFriendlyMatch(const std::string& inviterId);

  std::optional<Invitation> m_pendingIncomingBattleRequest;
  std::optional<double> m_lastBattleRequest;  // real time
  bool m_isBusy = false;                      // fights or looks for a battle; a friend who agrees now comes too late
  Ref<UserData> m_userData;
  Ref<IMatchmakingService> m_matchmakingService;
  Ref<ISocialClientService> m_socialClientService;
  DESCRIBE(SocialServerFriendsService, Nothing, INJECTED(m_userData, m_matchmakingService, m_socialClientService))
};
