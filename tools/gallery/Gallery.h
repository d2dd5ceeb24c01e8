#pragma once
#include <memory>

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "game/ui/framework/registry/SampleMenu.h"

/// Shows all pages of content/gallery, all templates of content/shared with their own values, all screens with sample data, the
/// scenes of content/scenes, and the whole menu. There is a button for each page, and "back" leads back.
class Gallery : public Component {
 public:
  /// The names of all pages, in their order.
  static std::vector<std::string> Pages();
  void Open(std::string page);
  /// Opens a page that "back" can't leave.
  void Stay(std::string page);

 protected:
  void OnCreate() override;
  void OnUpdate(float) override;

 private:
  void AddTemplates(Object& page, size_t first);

  std::unique_ptr<SampleMenu> m_menu;
  Ref<Object> m_home;
  Ref<Object> m_page;
  bool m_stays = false;
  COMPONENT(Gallery, Component, CALLS(Open))
};
