#pragma once
#include "game/connectivity/MatchmakerCalls.h"
#include "game/connectivity/social/SocialClient.h"
#include "localworld/TestWorld.h"

/// A friend of the player with a device of her own, who connects again after each failure. She invites the player, accepts most
/// invitations, and sometimes ends the friendship and asks for it again. She never appears in the battle itself.
class Companion : public SocialClient {
 public:
  Companion(TestWorld& servers, LocalPlayer& other) : m_servers(servers), m_other(other.id) {
    LocalPlayer& self = servers->backend.players.Create();
    m_id = self.id;
    self.displayName = "Ann";
    self.friends.push_back({m_other, Friend::ConfirmationStatus::Confirmed});
    other.friends.push_back({m_id, Friend::ConfirmationStatus::Confirmed});
    for (const LocalPlayer* player : {&self, &other}) servers->backend.players.Save(*player);
    ChallengeRequestReceivedEvent.Connect(this, [this](const Invitation& asked) { Consider(asked).Forget(); });
    ChallengeRequestAcceptedEvent.Connect(this, [this](const Invitation&) { Search(m_id).Forget(); });
    Live().Forget();
  }

 private:
  Task<> Live() {
    while (true) {
      co_await Seconds(Random().Float(1, 20));
      Update();
      if (State() == States::Disconnected) LogIn();
      if (State() != States::Connected) continue;
      int mood = Random().Whole(0, 9);
      if (mood < 3) SendChallengeRequestAsync(m_other).Forget();
      if (mood == 3) SendFriendshipRequestAsync(m_other, "").Forget();
      if (mood == 4) SendUnfriendRequestAsync(m_other).Forget();
    }
  }
  void LogIn() {
    LocalBackend& backend = m_servers->backend;
    m_session = backend.LogIn(*backend.players.Find(m_id), {}, false)["SessionTicket"].AsText();
    ConnectWithCredentialsAsync(m_id, m_session).Forget();
  }
  Task<> Consider(Invitation asked) {
    co_await Seconds(Random().Float(0, 5));
    bool isWelcome = Random().Whole(0, 3) > 0;
    isWelcome ? AcceptChallengeAsync(asked.Id).Forget() : DeclineChallengeAsync(asked.Id).Forget();
    if (isWelcome) Search(asked.SenderPlayerId).Forget();
  }
  /// Looks for the battle to which the challenger has invited.
  Task<> Search(std::string challenger) {
    ClientCreateTicketRequest wish;
    wish.AuthToken = m_session;
    wish.GameMode = 1;
    wish.PartyPass = challenger;
    co_await MakeApiCall<ClientCreateTicketResponse>("/api/MatchMaker/clientCreateTicket", wish);
  }

  TestWorld& m_servers;
  std::string m_other, m_id, m_session;
};
