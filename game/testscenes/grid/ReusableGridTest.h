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

/// Tries a list that uses its cells again: the key D fills it anew, A and S change what its cells are made of.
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
