#pragma once
#include <memory>

#include "game/data/UserData.h"
#include "game/testscenes/trainer/DummyLocalizationManager.h"
#include "game/ui/framework/registry/SampleMenu.h"

/// Opens a single screen with its sample data. The scene's template says how the trainer looks.
class UITestInstallerBase : public Component {
 protected:
  void OnStart() override;
  void OnDestroy() override;
  /// Loads what the screen needs.
  virtual Task<> InitializeDependencies();
  virtual Task<> OpenScreenToBeTested();

  UserData& player() const { return *m_menu->injector().Get<UserData>(); }
  /// Gives the player's skin, with the gender and colour that are set here.
  Skin ChosenSkin() const;

  std::string m_screenToLoad;
  Gender m_gender = Gender::FEMALE;
  int m_skinColorIndex = 0;
  std::vector<std::string> m_outfit;   // if it is empty, the sample player's outfit is used
  std::unique_ptr<SampleMenu> m_menu;  // exists once everything has been loaded

 private:
  Task<> Begin();
  DummyLocalizationManager m_texts;
  COMPONENT(UITestInstallerBase, Component, FIELDS(m_screenToLoad, m_gender, m_skinColorIndex, m_outfit))
};
