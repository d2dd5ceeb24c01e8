#pragma once
#include "engine/ui/controls/Button.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/TeamEditorScreen/UIMonsterPoolPanel.h"

/// Shows the selected team, and below it all monsters. The player drags monsters into the team.
class UITeamEditorScreen : public Screen, public WatchesSize {
 public:
  /// On a tablet there is room for another row of cards.
  void OnResize() override;
  void OnTeamSwitch(int team);
  /// Lets a monster of the team show where it is.
  void PointOut(const MonsterData& member);
  void OnTeamViewerButtonClicked() { m_gameUIFacade->OpenTeamViewerPopup(); }

 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Show();
  /// The player has dropped a card, so the team is changed to what the places show.
  void ApplyDrop();
  /// Highlights the team's places while the player drags a monster.
  void ShowTargets(bool shown);

  std::vector<Ref<UIMonsterElementPanel>> places;
  std::vector<Ref<Button>> tabs;  // one for each team
  Ref<UIMonsterPoolPanel> pool;
  Ref<Object> shelf, above;  // the pool's panel, and the room above it
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UITeamEditorScreen, Screen,
            FIELDS(places, tabs, pool, shelf, above) INJECTED(m_userData, m_gameUIFacade)
                CALLS(OnTeamSwitch, OnTeamViewerButtonClicked))
};
