#pragma once
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IFriendsService.h"
#include "game/figures/portraits/PlayerPicture.h"

/// A friend wants to battle: lies over all screens of the menu until the player or the friend has decided.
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
  /// No battle, and not by the player's own choice: told once.
  void CallOff();
  void Hide();
  /// Whether the one that shows still waits for its answer.
  bool IsPending() const;

  Ref<Object> m_panel;
  Ref<Label> mMessage;
  Ref<PlayerPicture> m_picture;
  std::optional<Invitation> mInvitation;  // the one that shows
  bool m_isAnswering = false;
  Ref<IFriendsService> m_friendsService;
  Ref<AudioManager> m_audio;
  COMPONENT(UIBattleProposalPanel, Component,
            FIELDS(m_panel, mMessage, m_picture) INJECTED(m_friendsService, m_audio)
                CALLS(AcceptBattleproposal, DeclineBattleProposal))
};
