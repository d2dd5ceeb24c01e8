#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class MonsterController;

/// Shows a monster's energy: a segment for each point, and behind them a bar that fills up to the next one.
class UIEneryBar : public Component {
 public:
  void Init(MonsterController& target);

 protected:
  void OnUpdate(float) override;

 private:
  void MakeSegments();

  Ref<Image> bar;
  Ref<Object> segmentRoot;
  Ref<Label> valueText;
  Template m_segment;  // has a ClipPlayer that lights it and puts it out
  Ref<MonsterController> m_target;
  std::vector<Ref<ClipPlayer>> m_segments;
  int m_lit = 0;
  COMPONENT(UIEneryBar, Component, FIELDS(bar, segmentRoot, valueText) NAMED(m_segment, "segment"))
};
