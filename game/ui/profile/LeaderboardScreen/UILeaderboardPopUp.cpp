#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"

#include <algorithm>
#include <set>

#include "engine/base/Log.h"
#include "game/records/trainer/LookHash.h"

/// Doesn't wait for the backend, so that the screen opens at once, and the player can leave it.
Task<> UILeaderboardPopUp::OnOpen() {
  m_ownRank->Show(m_userData->Fame);
  if (m_friendsService) m_friendsService->OnFriendListChangedEvent.Connect(this, [this] { Refresh(); });
  Refresh();
  return DoneTask();
}

void UILeaderboardPopUp::OnClose() {
  if (m_friendsService) m_friendsService->OnFriendListChangedEvent.Disconnect(this);
}

void UILeaderboardPopUp::Refresh() {
  std::string known = WhatRankingsTell();
  if (std::exchange(m_whatRankingsTell, known) == known) return;
  m_leaderboardEntries.clear();
  for (auto& place : m_podium) place->Forget();
  Switch(m_shown);
}

/// Gives the player's name, look and friends as a text. If it has changed, the rankings are outdated.
std::string UILeaderboardPopUp::WhatRankingsTell() const {
  std::shared_ptr<Outfit> outfit = m_userData->CharacterConfig.GetCurrentOutfit();
  std::string known = m_userData->DisplayName() + ":" + SkinHashCalculator::CalculateHash(m_userData->CharacterConfig.Skin) +
                      (outfit ? OutfitHashCalculator::CalculateHash(*outfit) : "");
  std::set<std::string> friends;
  for (const Friend& each : m_friendsService ? m_friendsService->GetFriends() : std::vector<Friend>())
    if (each.CurrentConfirmationStatus == Friend::ConfirmationStatus::Confirmed) friends.insert(each.PlayerId);
  for (const std::string& id : friends) known += " " + id;
  return known;
}

void UILeaderboardPopUp::Switch(RankingKind kind) {
  m_shown = kind;
  for (size_t i = 0; i < m_tabs.size(); i++) i == size_t(kind) ? m_tabs[i]->OnSelected() : m_tabs[i]->OnDeselect();
  if (kind == RankingKind::HallOfFame && m_hallOfFameEntries) return ShowHallOfFame(*m_hallOfFameEntries);
  if (auto known = m_leaderboardEntries.find(kind); known != m_leaderboardEntries.end()) return ShowPlayers(known->second);
  ShowState(mLoadingIcon.Get());
  (kind == RankingKind::HallOfFame ? AskHallOfFame() : AskPlayers(kind)).Forget();
}

Task<> UILeaderboardPopUp::AskPlayers(RankingKind kind) {
  OnlineAnswer<std::vector<LeaderboardEntry>> answer = co_await m_rankings->GetPlayers(kind);
  bool isKnown = answer && !answer.result.empty();  // each ranking contains at least the player
  if (!isKnown) LogError("Error retrieving leader board");
  if (isKnown) m_leaderboardEntries[kind] = std::move(answer.result);
  if (m_shown != kind) co_return;
  isKnown ? ShowPlayers(m_leaderboardEntries[kind]) : ShowState(m_failed.Get());
}

Task<> UILeaderboardPopUp::AskHallOfFame() {
  OnlineAnswer<std::vector<HallOfFameEntry>> answer = co_await m_rankings->GetHallOfFame();
  if (!answer) LogError("Error retrieving hall of fame");
  if (answer && answer.isWhole) m_hallOfFameEntries = answer.result;
  if (m_shown != RankingKind::HallOfFame) co_return;
  answer ? ShowHallOfFame(std::move(answer.result)) : ShowState(m_failed.Get());
}

/// Shows one of these objects, and hides all others.
void UILeaderboardPopUp::ShowState(const Object* shown) {
  for (Object* each : {mLoadingIcon.Get(), m_failed.Get(), emptyHallOfFameMessage.Get(), m_noFriends.Get(),
                       hallOfFameReusableList->object, leaderBoardReusableList->object})
    each->SetActive(each == shown);
}

void UILeaderboardPopUp::ShowPlayers(const std::vector<LeaderboardEntry>& players) {
  auto own = std::ranges::find(players, m_userData->PlayerId, &LeaderboardEntry::PlayerId);
  int place = own == players.end() ? -1 : int(own - players.begin());
  constexpr int visible = 4;  // rows that can be seen without scrolling
  bool mustScroll = m_shown != RankingKind::Global && place >= visible;
  size_t around = m_shown == RankingKind::Personal && place > 0 ? size_t(place) - 1 : 0;
  ShowPodium(players, around);
  if (players.size() < 2 && m_shown == RankingKind::Friends) return ShowState(m_noFriends.Get());
  ShowState(leaderBoardReusableList->object);
  leaderBoardReusableList->SetCellData(std::vector<std::any>(players.begin(), players.end()));
  leaderBoardReusableList->SetPosition(mustScroll ? place - 1 : 0);
}

void UILeaderboardPopUp::ShowPodium(const std::vector<LeaderboardEntry>& players, size_t first) {
  for (size_t i = 0; i < m_podium.size(); i++)
    m_podium[i]->Show(first + i < players.size() ? std::optional(players[first + i]) : std::nullopt);
}

void UILeaderboardPopUp::ShowHallOfFame(std::vector<HallOfFameEntry> seasons) {
  std::ranges::stable_sort(seasons, std::greater(), &HallOfFameEntry::SeasonId);
  std::vector<LeaderboardEntry> latest;
  if (!seasons.empty())
    for (const HallOfFamePlayerData& winner : seasons.front().Winners)
      latest.push_back({winner.DisplayName, winner.PlayFabId, int(latest.size()), winner.Fame, ""});
  ShowPodium(latest, 0);
  if (seasons.empty()) return ShowState(emptyHallOfFameMessage.Get());
  ShowState(hallOfFameReusableList->object);
  hallOfFameReusableList->SetCellData(std::move(seasons));
}
