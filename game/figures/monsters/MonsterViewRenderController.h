#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/CameraImage.h"
#include "game/figures/monsters/MonsterView.h"

/// Shows a single monster outside battles, on a stage of its own. All of it fits into the picture.
class MonsterViewRenderController : public Component {
 public:
  /// Null before the first monster, and while another one is being made.
  MonsterView* monsterView() const { return m_monsterView.Get(); }
  /// Whether the monster is shown now. False if it has no picture, or if another one was wanted meanwhile.
  Task<bool> SetMonster(MonsterSkinData skin, SpriteOrientation orientation);
  /// Shows its other side.
  void FlipOrientation();
  void PlayMonsterViewSound(const std::string& soundName);
  void AnimateMonster(const std::string& animationName);
  void Hide();

 private:
  void Turn(SpriteOrientation orientation);

  Ref<Object> stand;  // where it stands, before the picture's camera
  Ref<CameraImage> picture;
  Ref<MonsterView> m_monsterView;
  SpriteOrientation m_currentOrientation = SpriteOrientation::FRONT;
  Latest m_newest;
  COMPONENT(MonsterViewRenderController, Component, FIELDS(stand, picture) CALLS(FlipOrientation))
};
