#pragma once
#include "engine/ui/Image.h"

/// Shows a monster's head in shades of one colour.
class SampleHead : public Component {
 public:
  using Required = Neighbours<Image>;

 protected:
  void OnCreate() override { Show().Forget(); }

 private:
  Task<> Show();
  std::string kind = "feline";  // a drawing of monsters/heads
  Colour coat{1, 1, 1, 1};
  COMPONENT(SampleHead, Component, FIELDS(kind, coat))
};
