#pragma once
#include <map>

#include "game/contracts/IFriendsService.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/profile/LeaderboardScreen/LeaderboardRows.h"
#include "game/ui/profile/LeaderboardScreen/LeaderboardScreenController.h"
#include "game/ui/profile/LeaderboardScreen/PodiumPlace.h"
#include "game/ui/profile/RankRoadPopup/RankStep.h"

/// The ranking: three trainers on the podium, and all players in the list. Each ranking is only loaded once, unless the player's
/// name, look or friends have changed since. An answer is only shown if its tab is still open.
class UILeaderboardPopUp : public Screen {
 public:
  void OnSwitchToHallOfFameClick() { Switch(RankingKind::HallOfFame); }
  void OnSwitchToGlobalLeaderboardClick() { Switch(RankingKind::Global); }
  void OnSwitchToFriendLeaderboardClick() { Switch(RankingKind::Friends); }
  void OnSwitchToPersonalLeaderboardClick() { Switch(RankingKind::Personal); }
  void OnPlayerEntryCellClick(const std::string& playerId) { m_leaderboardScreenController->GoToPlayerProfile(playerId); }
  void Retry() { Switch(m_shown); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Refresh();
  std::string WhatRankingsTell() const;
  void Switch(RankingKind kind);
  Task<> AskPlayers(RankingKind kind);
  Task<> AskHallOfFame();
  void ShowState(const Object* shown);
  void ShowPlayers(const std::vector<LeaderboardEntry>& players);
  void ShowHallOfFame(std::vector<HallOfFameEntry> seasons);
  /// Shows the first three, or the player with the neighbours in the ranking.
  void ShowPodium(const std::vector<LeaderboardEntry>& players, size_t first);

  RankingKind m_shown = RankingKind::Global;
  std::string m_whatRankingsTell;  // the player's name, look and friends when the rankings were loaded; empty before that
  std::map<RankingKind, std::vector<LeaderboardEntry>> m_leaderboardEntries;
  std::optional<std::vector<HallOfFameEntry>> m_hallOfFameEntries;

  Ref<Object> mLoadingIcon, m_failed, emptyHallOfFameMessage, m_noFriends;
  Ref<UIHallOfFameScrollList> hallOfFameReusableList;
  Ref<UIReusableList> leaderBoardReusableList;
  std::vector<Ref<UILeaderboardTabButton>> m_tabs;  // in the order of RankingKind
  std::vector<Ref<PodiumPlace>> m_podium;           // the first, the second and the third place
  Ref<RankStep> m_ownRank;
  Ref<UserData> m_userData;
  Ref<IRankings> m_rankings;
  Ref<IFriendsService> m_friendsService;  // may be empty
  Ref<LeaderboardScreenController> m_leaderboardScreenController;
  COMPONENT(UILeaderboardPopUp, Screen,
            FIELDS(mLoadingIcon, m_failed, emptyHallOfFameMessage, m_noFriends, hallOfFameReusableList, leaderBoardReusableList,
                   m_tabs, m_podium, m_ownRank) INJECTED(m_userData, m_rankings, m_friendsService, m_leaderboardScreenController)
                CALLS(OnSwitchToHallOfFameClick, OnSwitchToGlobalLeaderboardClick, OnSwitchToFriendLeaderboardClick,
                      OnSwitchToPersonalLeaderboardClick, Retry))
};
