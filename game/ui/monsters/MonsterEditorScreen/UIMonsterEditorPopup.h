#pragma once
#include "engine/ui/Label.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/screens/Screen.h"

/// Shows a large monster, with a page for everything that can be changed. The pages change the player's own record of the
/// monster, and then call Keep().
class UIMonsterEditorPopup : public Screen {
 public:
  const std::shared_ptr<MonsterData>& Monster() const { return m_model->MonsterData; }
  /// Call this after a page has changed the monster's skills, style, attributes or look.
  void Keep();
  /// Shows the monster with another look. `owned` says whether the player has it.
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
