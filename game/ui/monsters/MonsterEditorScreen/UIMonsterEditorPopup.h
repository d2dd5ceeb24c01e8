#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/screens/Screen.h"

/// One monster, large, with a page for each thing that can be done with it. Pages change the pool's record, and say so.
class UIMonsterEditorPopup : public Screen {
 public:
  const std::shared_ptr<MonsterData>& Monster() const { return m_model->MonsterData; }
  /// After a page has changed what the monster wears.
  void Keep();
  /// Tries a look on; false: it isn't the player's.
  void ShowLook(MonsterSkinData skin, bool owned, bool cry);
  void ChangeNicknameButtonOnClick();
  void OnTurnMonsterClicked() { object->Get<MonsterViewRenderController>()->FlipOrientation(); }

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Show();
  void OnUserDataChanged();
  Task<> Come(MonsterSkinData skin, bool cry);

  Ref<Label> nickname, race;
  Ref<Image> attribute1, attribute2;
  Ref<Object> lockImage, stylesButton, customizationButton;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UIMonsterEditorPopup, Screen,
            FIELDS(nickname, race, attribute1, attribute2, lockImage, stylesButton, customizationButton)
                INJECTED(m_model, m_userData, m_gameUIFacade) CALLS(ChangeNicknameButtonOnClick, OnTurnMonsterClicked))
};
