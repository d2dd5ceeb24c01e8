#include "game/ui/profile/LeaderboardScreen/LeaderboardRows.h"

#include "game/base/RankIconImagesLoader.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/profile/LeaderboardScreen/UILeaderboardPopUp.h"

namespace {
Asset<Sprite> RankIconFor(int fame) {
  return RankIconImagesLoader::LoadRankSprite(int(GetVisualRankFromFame(fame)), RankIconSize::SMALL);
}
}  // namespace

void UILeaderboardPlayerEntry::UpdateContent(const CellItem& item) {
  const auto& player = item.As<LeaderboardEntry>();
  object->name = "Place" + std::to_string(player.Position + 1);
  playerId = player.PlayerId;
  positionLabel->SetText(std::to_string(player.Position + 1));
  nameLabel->SetPlain(player.DisplayName);
  fameLabel->SetText(FormatNumber(player.StatValue, "#,0", ' '));
  rankIcon->SetSprite(RankIconFor(player.StatValue));
  const Asset<Sprite>* medals[] = {&top1Icon, &top2Icon, &top3Icon};
  bool hasMedal = player.Position >= 0 && player.Position < 3;
  backgroundPositionIcon->SetSprite(hasMedal ? *medals[player.Position] : restIcon);
  object->Get<Image>()->SetSprite(player.PlayerId == m_userData->PlayerId ? highlightSprite : normalSprite);
  trainerThumbnailImage->Show(player.PlayerId);
}

void UILeaderboardPlayerEntry::OnClick() { object->Above<UILeaderboardPopUp>()->OnPlayerEntryCellClick(playerId); }

void UILeaderboardArenaEntry::UpdateContent(const CellItem& item) {
  const auto& arena = item.As<RankDef>();
  const std::vector<RankDef>& all = Tables().RankDefs.AsList();
  nameLabel->SetText(GetLocalizedValue(arena.localizedNameKey));
  size_t next = size_t(arena.arena);
  bool isLast = next >= all.size() || all[next].minRankPoints == arena.minRankPoints;
  fameRangeLabel->SetText(isLast ? FormatText("{0}+", arena.minRankPoints)
                                 : FormatText("{0} - {1}", arena.minRankPoints, all[next].minRankPoints - 1));
}

void UIHallOfFameEntry::UpdateContent(const CellItem& item) {
  const auto& season = item.As<HallOfFameEntry>();
  seasonLabel->SetText(GetLocalizedValueFormat("LeaderboardSeasonTitle", season.SeasonId));
  for (size_t i = 0; i < nameLabels.size(); i++) {
    bool isTaken = i < season.Winners.size();
    nameLabels[i]->SetPlain(isTaken ? season.Winners[i].DisplayName : "-");
    fameLabels[i]->SetText(isTaken ? FormatNumber(season.Winners[i].Fame, "#,0", ' ') : "-");
    rankIconImages[i]->SetEnabled(isTaken);
    avatarImages[i]->object->SetActive(isTaken);
    if (!isTaken) continue;
    rankIconImages[i]->SetSprite(RankIconFor(season.Winners[i].Fame));
    avatarImages[i]->Show(season.Winners[i].PlayFabId);
  }
}

void UILeaderboardTabButton::Show(bool isSelected) {
  myButton->SetInteractable(!isSelected);
  buttonLabel->object->SetActive(isSelected);
  Rect& rect = *object->rect();
  rect.SetSize({isSelected ? openWidth : closedWidth, rect.size().y});
}
