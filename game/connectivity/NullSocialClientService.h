#pragma once
#include <stdexcept>

#include "game/base/Injector.h"
#include "game/contracts/ISocialClientService.h"

/// Replaces the social server: there are no friends, and the shop is empty. Throws for everything that only a server can do.
class NullSocialClientService : public Owner, public ISocialClientService {
 public:
  using Interfaces = Implements<ISocialClientService>;
  int ConnectedFriendsCount() const override { return 0; }
  int PendingFriendRequestsCount() const override { return 0; }

  Task<bool> Connect(std::string, std::string) override { return DoneTask(true); }
  void Disconnect() override {}
  Task<ShopResponse> RequestShopAsync() override { return DoneTask(ShopResponse{true, std::make_shared<::Shop>()}); }
  Task<PurchaseShopItemResponse> PurchaseShopItemAsync(std::string) override { throw Needed(); }

  Task<bool> AcceptChallengeAsync(std::string) override { return DoneTask(false); }
  Task<bool> CancelChallengeAsync(std::string) override { return DoneTask(true); }
  Task<bool> DeclineChallengeAsync(std::string) override { return DoneTask(true); }
  Task<std::optional<Invitation>> SendChallengeRequestAsync(std::string) override { throw Needed(); }

  Task<AddFriendErrorCode> SendFriendshipRequestAsync(std::string, std::string) override { throw Needed(); }
  Task<> AcceptFriendRequestAsync(std::string) override { return DoneTask(); }
  Task<> SendUnfriendRequestAsync(std::string) override { throw Needed(); }
  Task<> GetFriendListAsync() override { return DoneTask(); }
  std::optional<Friend> GetFriend(const std::string&) const override { return {}; }
  std::vector<Friend> GetFriends() const override { return {}; }

  Task<> NotifyInBattleAsync(std::string) override { return DoneTask(); }
  Task<> NotifyInMenuAsync() override { return DoneTask(); }
  Task<> RefreshPlayerDataAsync() override { return DoneTask(); }
  Task<DisplayNameErrorCodes> ChangeDisplayNameAsync(std::string) override { return DoneTask(DisplayNameErrorCodes::Ok); }
  Task<bool> ChangeAvatarAsync(std::string) override { return DoneTask(true); }
  Task<> ChangeSkinAsync(std::string) override { return DoneTask(); }
  Task<DateTime> RequestUtcServerTime() override { return DoneTask(Clock().Now()); }
  DESCRIBE(NullSocialClientService, Nothing)

 private:
  static std::runtime_error Needed() { return std::runtime_error("this needs the social server"); }
};
