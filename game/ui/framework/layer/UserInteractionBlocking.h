#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/layer/BusyPanel.h"

class UserInteractionBlockingComponent : public BusyPanel {
 protected:
  Object& Panel() const override { return *m_blockingPanel; }

 private:
  Ref<Object> m_blockingPanel;  // covers the whole screen, and catches all touches
  COMPONENT(UserInteractionBlockingComponent, BusyPanel, FIELDS(m_blockingPanel))
};

class UserInteractionBlocking : public Owner, public IUserInteractionBlocking {
 public:
  using Interfaces = Implements<IUserInteractionBlocking>;
  void Initialize() override {
    m_userInteractionBlocker = MakePermanent<UserInteractionBlockingComponent>("UserInteractionBlocking");
  }
  Task<> BlockUserInteractionWhile(Key blocker, Task<> task, ErrorCallback errorCallback) override {
    return m_userInteractionBlocker->ShowWhile(blocker, std::move(task), std::move(errorCallback));
  }

 private:
  Ref<UserInteractionBlockingComponent> m_userInteractionBlocker;
};
