#pragma once
#include <memory>

#include "game/data/UserData.h"
#include "game/testscenes/trainer/DummyLocalizationManager.h"
#include "game/ui/framework/registry/SampleMenu.h"

/// Opens one screen alone, with its sample data, for a player whose trainer looks as the scene's template says.
class UITestInstallerBase : public Component {
 protected:
  void OnStart() override;
  void OnDestroy() override;
  /// What the screen needs before it can open.
  virtual Task<> InitializeDependencies();
  virtual Task<> OpenScreenToBeTested();

  UserData& player() const { return *m_menu->injector().Get<UserData>(); }
  /// The player's, with the gender and the colour that are set here.
  Skin ChosenSkin() const;

  std::string m_screenToLoad;
  Gender m_gender = Gender::FEMALE;
  int m_skinColorIndex = 0;
  std::vector<std::string> m_outfit;   // empty: the sample player's own
  std::unique_ptr<SampleMenu> m_menu;  // once the dependencies are there

 private:
  Task<> Begin();
  DummyLocalizationManager m_texts;
  COMPONENT(UITestInstallerBase, Component, FIELDS(m_screenToLoad, m_gender, m_skinColorIndex, m_outfit))
};
