#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/MonsterSkillsScreen/UISkillCollectionElementPanel.h"

/// Lets the player choose the monster's four skills, the last of them a turbo skill, from all that its race can learn.
class UIMonsterSkillsTab : public Screen {
 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

 private:
  void Show();
  /// Stores the skills that the slots show after a change.
  void ReadFromUI();
  void ShowWhatTakes(UISkillCollectionElementPanel* dragged);
  static void Fill(UISkillCollectionElementPanel& cell, std::shared_ptr<MonsterData> monster, const MonsterSkillDef* skill,
                   bool pool);

  std::vector<Ref<UISkillCollectionElementPanel>> equipped;
  std::vector<Ref<UISkillCollectionElementPanel>> m_cards;  // the cards of the pool, including one that is being dragged
  Ref<Object> pool;
  Template cellTemplate;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<Injector> m_injector;
  Ref<AudioManager> m_audio;
  COMPONENT(UIMonsterSkillsTab, Screen, FIELDS(equipped, pool, cellTemplate) INJECTED(m_model, m_userData, m_injector, m_audio))
};
