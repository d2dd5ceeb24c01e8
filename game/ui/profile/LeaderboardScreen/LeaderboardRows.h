#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/lists/UIReusableList.h"
#include "game/ui/profile/LeaderboardScreen/Rankings.h"

/// A player in the ranking. A tap opens the profile.
class UILeaderboardPlayerEntry : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;
  void OnClick();

 private:
  std::string playerId;
  Ref<Label> nameLabel, fameLabel, positionLabel;
  Ref<Image> rankIcon, backgroundPositionIcon;
  Ref<PlayerPicture> trainerThumbnailImage;
  Asset<Sprite> normalSprite, highlightSprite;  // the row's pictures; the second is for the local player
  Asset<Sprite> top1Icon, top2Icon, top3Icon, restIcon;
  Ref<UserData> m_userData;
  COMPONENT(UILeaderboardPlayerEntry, BaseCell,
            FIELDS(nameLabel, fameLabel, positionLabel, rankIcon, backgroundPositionIcon, trainerThumbnailImage, normalSprite,
                   highlightSprite, top1Icon, top2Icon, top3Icon, restIcon) INJECTED(m_userData) CALLS(OnClick))
};

/// A line between two players, which shows where an arena begins.
class UILeaderboardArenaEntry : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;

 private:
  Ref<Label> nameLabel, fameRangeLabel;
  COMPONENT(UILeaderboardArenaEntry, BaseCell, FIELDS(nameLabel, fameRangeLabel))
};

/// A season with its winners.
class UIHallOfFameEntry : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;

 private:
  Ref<Label> seasonLabel;
  // These have an entry for each winner who is shown.
  std::vector<Ref<Label>> nameLabels, fameLabels;
  std::vector<Ref<Image>> rankIconImages;
  std::vector<Ref<PlayerPicture>> avatarImages;
  COMPONENT(UIHallOfFameEntry, BaseCell, FIELDS(seasonLabel, nameLabels, fameLabels, rankIconImages, avatarImages))
};

class UIHallOfFameScrollList : public UIReusableListGeneric<HallOfFameEntry> {
  COMPONENT(UIHallOfFameScrollList, UIReusableListGeneric<HallOfFameEntry>)
};

/// A tab's button. If the tab is open, it has a text, and otherwise only a picture.
class UILeaderboardTabButton : public Component {
 public:
  void OnSelected() { Show(true); }
  void OnDeselect() { Show(false); }

 private:
  void Show(bool isSelected);
  Ref<Button> myButton;
  Ref<Label> buttonLabel;
  float openWidth = 400, closedWidth = 150;  // in units
  COMPONENT(UILeaderboardTabButton, Component, FIELDS(myButton, buttonLabel, openWidth, closedWidth))
};
