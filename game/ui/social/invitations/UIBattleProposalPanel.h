#pragma once
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IFriendsService.h"
#include "game/figures/portraits/PlayerPicture.h"

/// Shows a friend's invitation to a battle above all screens of the menu, until one of the two has decided.
class UIBattleProposalPanel : public Component {
 protected:
  void OnCreate() override;

 private:
  void ShowBattleNotification(const Invitation& invitation);
  void AcceptBattleproposal() { Accept().Forget(); }
  void DeclineBattleProposal() { Decline().Forget(); }
  Task<> Accept();
  Task<> Decline();
  void OnOnBattleProposalDeclined();
  void OnFriendStateChanged(const std::string& friendId, PlayerPresenceState presence);
  void OnInMenuNotified();
  /// Tells the player that there won't be a battle, and hides the panel.
  void CallOff();
  void Hide();
  /// Whether the visible invitation still waits for an answer.
  bool IsPending() const;

  Ref<Object> m_panel;
  Ref<Label> mMessage;
  Ref<PlayerPicture> m_picture;
  std::optional<Invitation> m_invitation;  // the one that is visible
  bool m_isAnswering = false;
  Ref<IFriendsService> m_friendsService;
  Ref<AudioManager> m_audio;
  COMPONENT(UIBattleProposalPanel, Component,
            FIELDS(m_panel, mMessage, m_picture) INJECTED(m_friendsService, m_audio)
                CALLS(AcceptBattleproposal, DeclineBattleProposal))
};
