#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"

/// Shows a panel while somebody works. Several instigators may ask for it at the same time, and the panel hides when none is
/// left. If the same one asks twice, the first Hide() ends both.
class BusyPanel : public Component {
 public:
  void Show(Key instigator);
  void Hide(Key instigator);
  /// Shows the panel until the task has ended, and then ends, too. If the task fails, the callback gets the exception.
  Task<> ShowWhile(Key instigator, Task<> task, ErrorCallback errorCallback);
  bool IsShown() const { return !m_instigators.empty(); }

 protected:
  /// The object that is shown. The template names it.
  virtual Object& Panel() const = 0;
  void OnCreate() override { Panel().SetActive(false); }
  void OnUpdate(float) override;

 private:
  std::vector<Key> m_instigators;
  COMPONENT(BusyPanel, Component)
};

/// Makes a copy of a template that survives all scenes. Throws if the template is missing, or has no such component.
Object& MakePermanent(const std::string& address);
template <class T> Ref<T> MakePermanent(const std::string& address) {
  T* component = MakePermanent(address).Get<T>();
  if (!component) throw std::runtime_error("the template \"" + address + "\" has no " + T::className + " on its root");
  return component;
}
