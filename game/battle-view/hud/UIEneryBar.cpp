#include "game/battle-view/hud/UIEneryBar.h"

#include "engine/objects/World.h"
#include "game/battle/monster/MonsterController.h"

void UIEneryBar::Init(MonsterController& target) {
  m_target = &target;
  MakeSegments();
}

/// Another monster may have another maximum.
void UIEneryBar::MakeSegments() {
  for (Object* child : segmentRoot->Children()) world().Destroy(child);
  m_segments.clear();
  m_lit = 0;
  for (int i = 0; i < m_target->MaxMP(); i++)
    m_segments.push_back(world().Instantiate(m_segment, segmentRoot.Get())->Get<ClipPlayer>());
}

void UIEneryBar::OnUpdate(float) {
  if (!m_target || !m_target->HasData()) return;
  if (int(m_segments.size()) != m_target->MaxMP()) MakeSegments();
  int points = std::min(int(m_target->CurMP()), int(m_segments.size()));
  for (; m_lit < points; m_lit++) m_segments[size_t(m_lit)]->Play("UIEnergyBarSegmentLit");
  while (m_lit > points) m_segments[size_t(--m_lit)]->Play("UIEnergyBarSegmentFadeOut");
  bar->SetFillAmount(m_target->MaxMP() > 0 ? m_target->CurMP() / float(m_target->MaxMP()) : 0);
  valueText->SetText(std::to_string(points));
}
