#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/CameraImage.h"
#include "game/figures/monsters/MonsterView.h"

/// Shows one monster outside battles, on a stage of its own: in its colours, from the front or from behind, all of it in the
/// picture.
class MonsterViewRenderController : public Component {
 public:
  /// None before the first one, and while another is being made.
  MonsterView* monsterView() const { return m_monsterView.Get(); }
  /// Gives whether it shows: not when it has no picture, or when another one was wanted meanwhile.
  Task<bool> SetMonster(MonsterSkinData skin, SpriteOrientation orientation);
  /// The other side of it.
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
