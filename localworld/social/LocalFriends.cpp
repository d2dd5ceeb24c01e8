#include <algorithm>

#include "engine/base/Codec.h"
#include "engine/base/Find.h"
#include "engine/base/Json.h"
#include "engine/base/Waits.h"
#include "localworld/social/LocalSocialServer.h"

using Status = Friend::ConfirmationStatus;

namespace {
LocalFriend* FindFriend(LocalPlayer& player, const std::string& id) { return FindIn(player.friends, id, &LocalFriend::id); }
bool AreFriends(const LocalPlayer& player, const std::string& id) {
  return std::ranges::any_of(player.friends, [&](auto& f) { return f.id == id && f.status == Status::Confirmed; });
}
}  // namespace

Friend LocalSocialServer::SeenBy(const LocalPlayer& viewer, const LocalPlayer& person) {
  Friend seen{person.id, person.displayName};
  if (AreFriends(viewer, person.id)) seen.PresenceState = PresenceOf(person.id);
  return seen;
}

template <class E> E LocalSocialServer::WithCounts(E event, const LocalPlayer& player) {
  event.ConnectedFriendsCount = int16_t(std::ranges::count_if(player.friends, [&](const LocalFriend& f) {
    return f.status == Status::Confirmed && PresenceOf(f.id) != PlayerPresenceState::Offline;
  }));
  event.PendingFriendRequestsCount = int16_t(std::ranges::count(player.friends, Status::PendingIn, &LocalFriend::status));
  return event;
}
template SocialServer::AuthenticateResponse LocalSocialServer::WithCounts(SocialServer::AuthenticateResponse, const LocalPlayer&);

void LocalSocialServer::SetPresence(Guest& guest, PlayerPresenceState presence) {
  if (std::exchange(guest.presence, presence) == presence) return;
  const LocalPlayer& player = *m_backend.players.Find(guest.playerId);
  for (const LocalFriend& known : player.friends) {
    if (known.status != Status::Confirmed || !GuestOf(known.id)) continue;
    SocialServer::PresenceStateChangedEvent event{player.id, presence, player.displayName};
    Tell(known.id, WithCounts(event, *m_backend.players.Find(known.id)));
  }
}

LocalSocialServer::Response LocalSocialServer::FriendList(const LocalPlayer& player) {
  std::vector<Friend> friends;
  for (const LocalFriend& known : player.friends) {
    const LocalPlayer* person = m_backend.players.Find(known.id);
    if (!person) continue;  // the friend's file is gone
    friends.push_back(SeenBy(player, *person));
    friends.back().CurrentConfirmationStatus = known.status;
  }
  std::string packed = Gzip(WriteJson(friends).Text());
  Response answer;
  answer.success = true;
  answer.BinData = Bytes(packed.begin(), packed.end());
  return answer;
}

SocialServer::AddFriendResponse LocalSocialServer::AddFriend(LocalPlayer& player, const std::string& friendId) {
  SocialServer::AddFriendResponse answer;
  LocalPlayer* person = m_backend.players.Find(friendId);
  if (LocalFriend* known = FindFriend(player, friendId)) {
    if (known->status == Status::PendingIn) {  // both have asked each other
      SocialServer::AcceptFriendResponse accepted = AcceptFriend(player, friendId);
      Tell(player.id, WithCounts(SocialServer::FriendshipRequestAcceptedEvent{accepted.Friend}, player));
    }
  } else if (!person || person == &player) {
    answer.ErrorCode = AddFriendErrorCode::Unknown;
  } else if (player.friends.size() >= maxFriends) {
    answer.ErrorCode = AddFriendErrorCode::PlayerMaxFriends;
  } else if (person->friends.size() >= maxFriends) {
    answer.ErrorCode = AddFriendErrorCode::FriendMaxFriends;
  } else {
    player.friends.push_back({friendId, Status::PendingOut});
    person->friends.push_back({player.id, Status::PendingIn});
    m_backend.players.Save(player);
    m_backend.players.Save(*person);
    Tell(friendId, SocialServer::FriendshipRequestReceivedEvent{SeenBy(*person, player)});
    if (person->isBot) LetBotsAccept(player.id).Forget();
  }
  answer.success = answer.ErrorCode == AddFriendErrorCode::Ok;
  return answer;
}

SocialServer::AcceptFriendResponse LocalSocialServer::AcceptFriend(LocalPlayer& player, const std::string& friendId) {
  SocialServer::AcceptFriendResponse answer;
  LocalFriend* asking = FindFriend(player, friendId);
  LocalPlayer* person = m_backend.players.Find(friendId);
  if (!asking || asking->status != Status::PendingIn || !person) return answer;
  asking->status = Status::Confirmed;
  if (LocalFriend* asked = FindFriend(*person, player.id)) asked->status = Status::Confirmed;
  m_backend.players.Save(player);
  m_backend.players.Save(*person);
  Tell(friendId, WithCounts(SocialServer::FriendshipRequestAcceptedEvent{SeenBy(*person, player)}, *person));
  answer.success = true;
  answer.Friend = SeenBy(player, *person);
  return answer;
}

Task<> LocalSocialServer::LetBotsAccept(std::string playerId) {
  co_await RealSeconds(3);
  std::vector<LocalFriend> known = m_backend.players.Find(playerId)->friends;
  for (const LocalFriend& asked : known) {
    LocalPlayer* bot = m_backend.players.Find(asked.id);
    if (asked.status == Status::PendingOut && bot && bot->isBot) AcceptFriend(*bot, playerId);
  }
}

LocalSocialServer::Response LocalSocialServer::RemoveFriend(LocalPlayer& player, const std::string& friendId) {
  Response answer;
  answer.success = std::erase_if(player.friends, [&](const LocalFriend& f) { return f.id == friendId; }) > 0;
  m_backend.players.Save(player);
  LocalPlayer* person = m_backend.players.Find(friendId);
  if (!answer.success || !person) return answer;
  std::erase_if(person->friends, [&](const LocalFriend& f) { return f.id == player.id; });
  m_backend.players.Save(*person);
  Tell(friendId, WithCounts(SocialServer::FriendRemovedEvent{SeenBy(*person, player)}, *person));
  return answer;
}
