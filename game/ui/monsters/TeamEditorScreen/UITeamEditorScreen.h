#pragma once
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterPoolPanel.h"

/// The selected team stands above the whole collection: monsters are dragged up into it.
class UITeamEditorScreen : public Screen, public WatchesSize {
 public:
  /// A tablet has room for another row of cards.
  void OnResize() override;
  void OnTeamSwitch(int team);
  /// One of the team says that it is there.
  void PointOut(const MonsterData& member);
  void OnTeamViewerButtonClicked() { m_gameUIFacade->OpenTeamViewerPopup(); }

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Show();
  /// Somebody was dropped on somebody: the team follows the places.
  void ApplyDrop();
  /// Lets the places shine while somebody is in the air.
  void ShowTargets(bool shown);

  std::vector<Ref<UIMonsterElementPanel>> places;
  std::vector<Ref<Button>> tabs;  // a team each
  Ref<UIMonsterPoolPanel> pool;
  Ref<Object> shelf, above;  // the pool's panel, and the room that it leaves
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UITeamEditorScreen, Screen,
            FIELDS(places, tabs, pool, shelf, above) INJECTED(m_userData, m_gameUIFacade)
                CALLS(OnTeamSwitch, OnTeamViewerButtonClicked))
};
