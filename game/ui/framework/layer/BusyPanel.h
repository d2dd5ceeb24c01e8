#pragma once
#include "game/ui/framework/screens/ScreenContracts.h"

/// Shows a panel while anybody's work runs. Several may ask at once; each counts once, however much of its work runs, and
/// the first of it to end counts as its end.
class BusyPanel : public Component {
 public:
  void Show(Key instigator);
  void Hide(Key instigator);
  /// Ends when the task has ended, however it did. The failure goes to the callback.
  Task<> ShowWhile(Key instigator, Task<> task, ErrorCallback errorCallback);
  bool IsShown() const { return !m_instigators.empty(); }

 protected:
  /// The object that the template names for it.
  virtual Object& Panel() const = 0;
  void OnCreate() override { Panel().SetActive(false); }

 private:
  std::vector<Key> m_instigators;
  COMPONENT(BusyPanel, Component)
};

/// Copies a built-in template that survives all scenes; throws when it is missing or has no such component.
Object& MakePermanent(const std::string& address);
template <class T> Ref<T> MakePermanent(const std::string& address) {
  T* component = MakePermanent(address).Get<T>();
  if (!component) throw std::runtime_error("the template \"" + address + "\" has no " + T::className + " on its root");
  return component;
}
