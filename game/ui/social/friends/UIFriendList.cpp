#include "game/ui/social/friends/UIFriendList.h"

#include <algorithm>

#include "engine/objects/World.h"
#include "engine/ui/layout/Grid.h"

Task<> UIFriendList::OnOpen() {
  m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { Populate(); });
  Populate();
  return DoneTask();
}

void UIFriendList::OnClose() {
  if (m_friendsService) m_friendsService->OnFriendListChangedEvent.Disconnect(this);
}

void UIFriendList::OnResize() {
  Grid& grid = *m_friendListContentRoot->Get<Grid>();
  float width = m_friendListContentRoot->rect()->width() - grid.spacing().x;
  grid.SetCellSize({width / 2, grid.cellSize().y});
}

Object* UIFriendList::FindRow(const std::string& playerId) const {
  for (Object* row : m_friendListContentRoot->Children())
    if (row->name == playerId) return row;
  return nullptr;
}

Object& UIFriendList::MakeRow(const std::string& playerId) {
  return *world().Instantiate(m_row, m_friendListContentRoot.Get(), [&](Object& row) {
    m_injector->InjectAllComponents(row);
    row.name = playerId;
  });
}

void UIFriendList::Populate() {
  std::vector<Friend> friends = m_friendsService->GetFriends();
  std::erase_if(friends, [this](const Friend& person) { return !Shows(person); });
  for (Object* row : m_friendListContentRoot->Children())
    if (!std::ranges::count(friends, row->name, &Friend::PlayerId)) row->SetActive(false);
  // Each row moves to the top in turn, so friends who can be invited must be the last.
  std::ranges::stable_partition(friends, [](const Friend& f) { return f.PresenceState != PlayerPresenceState::Online; });
  for (const Friend& person : friends) {
    Object* row = FindRow(person.PlayerId);
    if (!row) row = &MakeRow(person.PlayerId);
    row->Get<UIFriendPanel>()->Initialize(person);
    row->SetActive(true);
  }
  m_nobody->SetActive(friends.empty());
}

Task<> UIConfirmedFriendsScreen::OnOpen() {
  m_friendsService->OnFriendStateChangedEvent.Connect(
      this, [this](const std::string& friendId, PlayerPresenceState) { UpdateFriendState(friendId); });
  return UIFriendList::OnOpen();
}

void UIConfirmedFriendsScreen::OnClose() {
  if (m_friendsService) m_friendsService->OnFriendStateChangedEvent.Disconnect(this);
  UIFriendList::OnClose();
}

void UIConfirmedFriendsScreen::UpdateFriendState(const std::string& friendId) {
  if (!FindRow(friendId)) Populate();
  Object* row = FindRow(friendId);
  std::optional<Friend> person = m_friendsService->GetFriend(friendId);
  if (row && person) row->Get<UIFriendPanel>()->UpdateStatus(*person);
}
