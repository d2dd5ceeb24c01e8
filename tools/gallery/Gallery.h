#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"

/// Shows the pages of content/gallery, and every template of content/shared as it is without further values.
/// A button for each page leads there, "back" leads back.
class Gallery : public Component {
 public:
  /// The names of all pages, in their order.
  static std::vector<std::string> Pages();
  void Open(std::string page);

 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

 private:
  void AddTemplates(Object& page, size_t first);

  Ref<Object> m_home;
  Ref<Object> m_page;
  COMPONENT(Gallery, Component, CALLS(Open))
};
