#pragma once
// Replace parts that a screen or a context doesn't have. They do nothing.
#include "game/base/Injector.h"
#include "game/ui/framework/screens/ScreenContracts.h"

class NullScreenAnimation : public Owner, public IScreenAnimation {
 public:
  static NullScreenAnimation& Animation();
  Task<> PlayAnimation(std::string) override { return DoneTask(); }
  bool HasAnimation(std::string_view) const override { return false; }
};

class NullScreenOptimizer : public Owner, public IScreenOptimizer {
 public:
  static NullScreenOptimizer& Optimizer();
  void Optimize() override {}
  void Release() override {}
};

class NullScene : public Owner, public IScene {
 public:
  static NullScene& Scene();
  Task<> Show() override { return DoneTask(); }
  Task<> Hide() override { return DoneTask(); }
  void SendHierarchyToRoot() override {}
  void Destroy() override {}
  void DisableRendering() override {}
  void EnableRendering() override {}
  void ResetCameraPos() override {}
};

/// For contexts that have popups, but no screens.
class NullScreenManager : public Owner, public IScreenManager {
 public:
  using Interfaces = Implements<IScreenManager>;
  Ref<IScreen> RootScreen() const override { return {}; }
  void DisableRendering(bool) override {}
  void EnableRendering(bool) override {}
  Task<> GoToPreviousScreen() override { return DoneTask(); }
  Task<Ref<IScreen>> GoToScreen(std::string) override { return DoneTask(Ref<IScreen>()); }
  Task<> GoToParentScreen() override { return DoneTask(); }
  Ref<IScreen> CurrentScreen() const override { return {}; }
  Task<> FirstScreen() const override { return DoneTask(); }
};
