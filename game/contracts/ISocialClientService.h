#pragma once
#include <optional>

#include "engine/base/Task.h"
#include "game/contracts/OnlineItems.h"
#include "game/records/shop/Shop.h"
#include "game/records/social/Friend.h"
#include "game/records/social/Invitation.h"
#include "game/records/social/SocialCodes.h"

/// What a purchase in the monster mall has changed.
struct PurchaseResultData {
  std::vector<ItemInstanceData> grantedItems;
  std::vector<ItemInstanceData> revokedItems;
  std::map<std::string, int> currencySpent;     // by currency code
  std::map<std::string, int> experienceGained;  // by monster race
  DESCRIBE(PurchaseResultData, Nothing, FIELDS(grantedItems, revokedItems, currencySpent, experienceGained))
};
struct PurchaseShopItemResponse {
  bool success = false;
  PurchaseResultData purchaseResultData;
};
struct ShopResponse {
  bool success = false;
  std::shared_ptr<::Shop> Shop;  // none when the server sent none
};

/// The game's one way to the social server. Requests fail their task when the connection is missing or ends; a refusal is an
/// answer.
class ISocialClientService {
 public:
  virtual ~ISocialClientService() = default;

  virtual int ConnectedFriendsCount() const = 0;  // friends online
  virtual int PendingFriendRequestsCount() const = 0;

  Signal<> OnConnectedToServer;  // after a login that succeeded
  Signal<DisconnectReason> DisconnectedFromServerEvent;
  Signal<std::string, std::string, PlayerPresenceState> FriendPresenceStateChangedEvent;  // player's id, display name
  Signal<Friend> FriendshipRequestReceivedEvent;
  Signal<Friend> FriendshipRequestAcceptedEvent;
  Signal<Friend> FriendRemovedEvent;
  Signal<Invitation> ChallengeRequestReceivedEvent;
  Signal<Invitation> ChallengeRequestAcceptedEvent;
  Signal<Invitation> ChallengeRequestDeclinedEvent;
  Signal<Invitation> ChallengeRequestCancelledEvent;

  /// Whether the player is connected now. Keeps a connection that stands, and waits for an attempt under way.
  virtual Task<bool> Connect(std::string playerId, std::string authToken) = 0;
  /// Because the game wants it, as when the player changes. Nobody is alarmed.
  virtual void Disconnect() = 0;

  /// `customData` is the shop item's own, as JSON.
  virtual Task<PurchaseShopItemResponse> PurchaseShopItemAsync(std::string customData) = 0;
  virtual Task<ShopResponse> RequestShopAsync() = 0;

  // Invitations to a battle; each says whether the server agreed.
  virtual Task<bool> AcceptChallengeAsync(std::string invitationId) = 0;
  virtual Task<bool> CancelChallengeAsync(std::string invitationId) = 0;
  virtual Task<bool> DeclineChallengeAsync(std::string invitationId) = 0;
  /// The invitation that the server made of it, or none when it refused.
  virtual Task<std::optional<Invitation>> SendChallengeRequestAsync(std::string friendId) = 0;

  virtual Task<AddFriendErrorCode> SendFriendshipRequestAsync(std::string friendId, std::string friendName) = 0;
  virtual Task<> AcceptFriendRequestAsync(std::string friendId) = 0;
  /// Also rejects a request.
  virtual Task<> SendUnfriendRequestAsync(std::string friendId) = 0;
  /// Loads the list that the next two read.
  virtual Task<> GetFriendListAsync() = 0;
  virtual std::optional<Friend> GetFriend(const std::string& playerId) const = 0;
  virtual std::vector<Friend> GetFriends() const = 0;

  /// `playerToBattle` is the opponent's id, or empty.
  virtual Task<> NotifyInBattleAsync(std::string playerToBattle) = 0;
  virtual Task<> NotifyInMenuAsync() = 0;
  /// The server reads the player's data anew.
  virtual Task<> RefreshPlayerDataAsync() = 0;
  virtual Task<DisplayNameErrorCodes> ChangeDisplayNameAsync(std::string displayName) = 0;
  virtual Task<bool> ChangeAvatarAsync(std::string avatarId) = 0;
  virtual Task<> ChangeSkinAsync(std::string trainerSkinSerialized) = 0;
  virtual Task<DateTime> RequestUtcServerTime() = 0;
};
