#pragma once
#include "game/figures/trainer/Character.h"

/// Draws everything that a character wears as a single mesh, in its colours and without the hidden parts.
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
  bool m_round = false;  // whether to round it, for a figure that is seen from near
  bool m_changed = false;
  int m_triangles = 0;
  COMPONENT(JoinedFigure, Component, NAMED(m_figure, "figure") NAMED(m_round, "round"))
};
