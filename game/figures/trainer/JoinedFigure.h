#pragma once
#include "game/figures/trainer/Character.h"

/// Draws all that a character wears as one mesh, in its colours and without what is hidden below. So single garments need no
/// drawing of their own.
class JoinedFigure : public Component {
 public:
  int TriangleCount() const { return m_triangles; }

 protected:
  void OnCreate() override;
  void OnLateUpdate(float gameSeconds) override;

 private:
  void Join();

  Ref<SkinnedMesh> m_figure;
  Ref<Character> m_character;
  bool m_round = false;  // for a figure that is seen from near
  bool m_changed = false;
  int m_triangles = 0;
  COMPONENT(JoinedFigure, Component, NAMED(m_figure, "figure") NAMED(m_round, "round"))
};
