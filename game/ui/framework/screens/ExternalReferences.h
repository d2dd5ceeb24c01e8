#pragma once
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

/// The objects of a screen that others find by name, as the tutorial does.
class ExternalReferences : public Component {
 public:
  static constexpr bool single = true;
  std::vector<Ref<Object>> references;
  COMPONENT(ExternalReferences, Component, FIELDS(references))
};
