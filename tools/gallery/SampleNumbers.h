#pragma once
#include "game/ui/framework/lists/UIReusableList.h"

/// Fills the recycling list beside it with numbers.
class SampleNumbers : public Component {
 protected:
  void OnStart() override;

 private:
  int count = 10000;
  COMPONENT(SampleNumbers, Component, FIELDS(count))
};

/// Shows a number in its first text.
class SampleNumberRow : public BaseCell {
 public:
  void UpdateContent(const CellItem& item) override;
  COMPONENT(SampleNumberRow, BaseCell)
};
