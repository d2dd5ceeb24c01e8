#pragma once
#include "game/base/AudioManager.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/UserData.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/MonsterSkillsScreen/UISkillCollectionElementPanel.h"

/// What the monster does in battle: four places, the last one for a turbo skill, beside all that its race can learn.
class UIMonsterSkillsTab : public Screen {
 protected:
  void OnAwake() override;
  Task<> OnOpen() override;
  void OnClose() override { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

 private:
  void Show();
  /// The places have changed hands already.
  void ReadFromUI();
  void ShowWhatTakes(UISkillCollectionElementPanel* dragged);
  static void Fill(UISkillCollectionElementPanel& cell, std::shared_ptr<MonsterData> monster, const MonsterSkillDef* skill,
                   bool pool);

  std::vector<Ref<UISkillCollectionElementPanel>> equipped;
  std::vector<Ref<UISkillCollectionElementPanel>> m_cards;  // of the pool, also while a finger holds one
  Ref<Object> pool;
  Template cellTemplate;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<Injector> m_injector;
  Ref<AudioManager> m_audio;
  COMPONENT(UIMonsterSkillsTab, Screen, FIELDS(equipped, pool, cellTemplate) INJECTED(m_model, m_userData, m_injector, m_audio))
};
