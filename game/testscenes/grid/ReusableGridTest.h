#pragma once
#include "engine/ui/Label.h"
#include "game/ui/framework/lists/UIReusableList.h"

struct BaseCellTestData {
  std::string text;
};

class BaseCellTest : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;

 private:
  Ref<Label> text;
  COMPONENT(BaseCellTest, BaseCell, FIELDS(text))
};

/// Tries a list that reuses its cells. The key D fills it again, and A and S change the template of its cells.
class ReusableGridTest : public Component {
 protected:
  void OnUpdate(float) override;

 private:
  void Fill();
  void Switch(const Template& cell);

  Ref<UIReusableList> grid;
  Template firstTemplate, secondTemplate;
  COMPONENT(ReusableGridTest, Component, FIELDS(grid, firstTemplate, secondTemplate))
};
