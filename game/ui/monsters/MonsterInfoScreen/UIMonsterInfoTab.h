#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"

/// Shows how far the monster has grown, and the button for its next level or its evolution.
class UIMonsterInfoTab : public Screen {
 public:
  void LevelUpButtonOnClick();
  /// Candy is missing for the next level, and the player has pressed the grey button. A message says how much is missing.
  void OnHungryMonsterClicked();
  void EvolveButtonOnClick();
  void OnFavouriteMonsterButtonClick();

 protected:
  Task<> OnOpen() override;
  void OnClose() override { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

 private:
  void Show();
  std::string FavouriteId() const;
  void SetCurrentMonsterAsFavorite();

  Ref<Label> description, level, hp, nextHp, points, nextPoints;
  Ref<UIAnimatedProgressBar> candy;
  Ref<Button> levelUpButton, evolveButton;
  Ref<UIPriceTag> levelUpPrice, evolvePrice;
  Ref<Object> favouriteOn, nextArrows, candyMissing;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  Ref<GenericDialogController> m_dialogs;
  COMPONENT(UIMonsterInfoTab, Screen,
            FIELDS(description, level, hp, nextHp, points, nextPoints, candy, levelUpButton, evolveButton, levelUpPrice,
                   evolvePrice, favouriteOn, nextArrows, candyMissing) INJECTED(m_model, m_userData, m_gameUIFacade, m_dialogs)
                CALLS(LevelUpButtonOnClick, OnHungryMonsterClicked, EvolveButtonOnClick, OnFavouriteMonsterButtonClick))
};
