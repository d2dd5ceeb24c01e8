#pragma once
#include "game/base/Injector.h"
#include "game/ui/framework/layer/BusyPanel.h"

class LoadingCoverComponent : public BusyPanel {
 protected:
  Object& Panel() const override { return *m_loadingCover; }

 private:
  Ref<Object> m_loadingCover;
  COMPONENT(LoadingCoverComponent, BusyPanel, FIELDS(m_loadingCover))
};

/// Covers the place where a screen will appear, while it loads.
class LoadingCover : public Owner, public ILoadingCover {
 public:
  using Interfaces = Implements<ILoadingCover>;
  void Initialize() override { m_loadingCover = MakePermanent<LoadingCoverComponent>("LoadingCover"); }
  Task<> ShowLoadingCoverWhile(Key instigator, Task<> task, ErrorCallback errorCallback) override {
    return m_loadingCover->ShowWhile(instigator, std::move(task), std::move(errorCallback));
  }

 private:
  Ref<LoadingCoverComponent> m_loadingCover;
};
