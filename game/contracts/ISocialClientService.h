#pragma once
#include <optional>
#include <stdexcept>

#include "engine/base/Task.h"
#include "game/contracts/OnlineItems.h"
#include "game/records/shop/Shop.h"
#include "game/records/social/Friend.h"
#include "game/records/social/Invitation.h"
#include "game/records/social/SocialCodes.h"

/// What a purchase in the monster mall has changed for the player.
struct PurchaseResultData {
  std::vector<ItemInstanceData> grantedItems;
  std::vector<ItemInstanceData> revokedItems;
  std::map<std::string, int> currencySpent;     // by the currency's code
  std::map<std::string, int> experienceGained;  // by the race of the monsters
  DESCRIBE(PurchaseResultData, Nothing, FIELDS(grantedItems, revokedItems, currencySpent, experienceGained))
};
struct PurchaseShopItemResponse {
  bool success = false;
  PurchaseResultData purchaseResultData;
};
struct ShopResponse {
  bool success = false;
  std::shared_ptr<::Shop> Shop;  // null if the server didn't send it
};

/// A request has failed because there is no connection to the social server, or because it has ended before the answer.
struct NotConnectedException : std::runtime_error {
  NotConnectedException() : std::runtime_error("there is no connection to the social server") {}
};

/// The game's connection to the social server. If it is missing or ends, requests throw a NotConnectedException. If the server
/// refuses something, that is an ordinary answer.
class ISocialClientService {
 public:
  virtual ~ISocialClientService() = default;

  virtual int ConnectedFriendsCount() const = 0;  // friends who are online
  virtual int PendingFriendRequestsCount() const = 0;

  Signal<> OnConnectedToServer;  // is sent after each successful login
  Signal<DisconnectReason> DisconnectedFromServerEvent;
  Signal<std::string, std::string, PlayerPresenceState> FriendPresenceStateChangedEvent;  // a friend's id and name
  Signal<Friend> FriendshipRequestReceivedEvent;
  Signal<Friend> FriendshipRequestAcceptedEvent;
  Signal<Friend> FriendRemovedEvent;
  Signal<Invitation> ChallengeRequestReceivedEvent;
  Signal<Invitation> ChallengeRequestAcceptedEvent;
  Signal<Invitation> ChallengeRequestDeclinedEvent;
  Signal<Invitation> ChallengeRequestCancelledEvent;

  /// Whether the player is connected now. If there is a connection already, it stays. If one is just being made, this waits for
  /// it.
  virtual Task<bool> Connect(std::string playerId, std::string authToken) = 0;
  /// Ends the connection because the game wants it, for example for another player. The player gets no alert.
  virtual void Disconnect() = 0;

  /// `customData` is the CustomData of the shop's item, as JSON.
  virtual Task<PurchaseShopItemResponse> PurchaseShopItemAsync(std::string customData) = 0;
  virtual Task<ShopResponse> RequestShopAsync() = 0;

  // Invitations to a battle. These are false if the server has refused.
  virtual Task<bool> AcceptChallengeAsync(std::string invitationId) = 0;
  virtual Task<bool> CancelChallengeAsync(std::string invitationId) = 0;
  virtual Task<bool> DeclineChallengeAsync(std::string invitationId) = 0;
  /// Gives the new invitation, or an empty result if the server has refused.
  virtual Task<std::optional<Invitation>> SendChallengeRequestAsync(std::string friendId) = 0;

  virtual Task<AddFriendErrorCode> SendFriendshipRequestAsync(std::string friendId, std::string friendName) = 0;
  virtual Task<> AcceptFriendRequestAsync(std::string friendId) = 0;
  /// Removes a friend, or declines a request.
  virtual Task<> SendUnfriendRequestAsync(std::string friendId) = 0;
  /// Loads the list for the next two functions.
  virtual Task<> GetFriendListAsync() = 0;
  virtual std::optional<Friend> GetFriend(const std::string& playerId) const = 0;
  virtual std::vector<Friend> GetFriends() const = 0;

  /// `playerToBattle` is the opponent's id, or empty.
  virtual Task<> NotifyInBattleAsync(std::string playerToBattle) = 0;
  virtual Task<> NotifyInMenuAsync() = 0;
  /// Lets the server read the player's data again.
  virtual Task<> RefreshPlayerDataAsync() = 0;
  virtual Task<DisplayNameErrorCodes> ChangeDisplayNameAsync(std::string displayName) = 0;
  virtual Task<bool> ChangeAvatarAsync(std::string avatarId) = 0;
  virtual Task<> ChangeSkinAsync(std::string trainerSkinSerialized) = 0;
  virtual Task<DateTime> RequestUtcServerTime() = 0;
};
