#pragma once
#include "localworld/battles/BattleStory.h"
#include "tools/gallery/SampleLine.h"

/// A whole battle between two of the game's own players, as the near one sees it, for pictures of what happens in it:
/// `--seed 7` names the battle, `--near 3 --far 1` the players' grades, `--level 5` their monsters', `--place HarbourStage`
/// where.
/// `--near me`: whoever looks plays it, or a script, which always meets the same battle with `--fast`.
class SampleBattle : public Component {
 protected:
  void OnCreate() override;
  void OnUpdate(float seconds) override;
  void OnDestroy() override;

 private:
  Task<> Begin();
  void Open();

  Ref<Object> m_arena, m_canvas;
  std::unique_ptr<SampleLine> m_line;
  Owned<BattleRoom> m_room;
  Owned<BattleStory> m_story;  // writes into the log
  COMPONENT(SampleBattle, Component)
};
