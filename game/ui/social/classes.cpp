#include "game/ui/social/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/social/counters/UINotificationCounter.h"
#include "game/ui/social/counters/UISocialScreenButton.h"
#include "game/ui/social/counters/UIUnseenNewsCountWatcher.h"
#include "game/ui/social/friends/UIAddFriendPopup.h"
#include "game/ui/social/friends/UIDeleteFriendPopup.h"
#include "game/ui/social/friends/UIFriendList.h"
#include "game/ui/social/friends/UIFriendScreen.h"
#include "game/ui/social/invitations/UIBattleProposalPanel.h"
#include "game/ui/social/invitations/UIInviteToBattlePopup.h"

void RegisterSocialClasses() {
  RegisterTopScreen<UIFriendScreen>("FriendScreen");
  RegisterScreen<UIConfirmedFriendsScreen, UIFriendPanel>("ConfirmedFriendsScreen");
  RegisterScreen<UIPendingFriendsScreen, UIFriendPanel>("PendingFriendsScreen");
  RegisterScreen<UIDeleteFriendPopup>("DeleteFriendConfirmationPopup");
  RegisterScreen<UIAddFriendPopUp>("AddFriendPopup");
  RegisterScreen<UIInviteToBattlePopup>("InviteToBattlePopup");
  RegisterClasses<UIBattleProposalPanel, UISocialScreenButton, UINotificationCounter, UIUnseenNewsCountWatcher>();
}
