#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/framework/widgets/UIAnimatedProgressBar.h"

/// How far the monster has grown, and the one next step that it can take.
class UIMonsterInfoTab : public Screen {
 public:
  void LevelUpButtonOnClick();
  void EvolveButtonOnClick();
  void OnFavouriteMonsterButtonClick();

 protected:
  Task<> OnOpen() override;
  void OnClose() override { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

 private:
  void Show();
  void ShowPrice(const Ref<Button>& button, int gold, bool possible);
  std::string FavouriteId() const;

  Ref<Label> description, level, hp, nextHp, points, nextPoints;
  Ref<UIAnimatedProgressBar> candy;
  Ref<Button> levelUpButton, evolveButton;
  Ref<Object> favouriteOn, nextArrows, candyMissing;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UIMonsterInfoTab, Screen,
            FIELDS(description, level, hp, nextHp, points, nextPoints, candy, levelUpButton, evolveButton, favouriteOn,
                   nextArrows, candyMissing) INJECTED(m_model, m_userData, m_gameUIFacade)
                CALLS(LevelUpButtonOnClick, EvolveButtonOnClick, OnFavouriteMonsterButtonClick))
};
