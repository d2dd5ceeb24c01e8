#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

class MonsterController;

/// A monster's energy: a segment for each point, and behind them how far the next one is.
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
  Template m_segment;  // with a clip player; its first child is lit or not
  Ref<MonsterController> mTarget;
  std::vector<Ref<ClipPlayer>> m_segments;
  int m_lit = 0;
  COMPONENT(UIEneryBar, Component, FIELDS(bar, segmentRoot, valueText) NAMED(m_segment, "segment"))
};
