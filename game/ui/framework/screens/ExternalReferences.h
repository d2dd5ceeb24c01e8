#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

/// Objects of a screen that others can find by their names, like the tutorial.
class ExternalReferences : public Component {
 public:
  static constexpr bool single = true;
  std::vector<Ref<Object>> references;
  COMPONENT(ExternalReferences, Component, FIELDS(references))
};
