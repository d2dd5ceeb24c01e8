#pragma once
#include "engine/base/Task.h"
#include "game/base/Injector.h"
#include "game/contracts/IRewardedAds.h"

/// Replaces an advertising package: asks whether the advertisement was watched to its end.
class FakeRewardedAds : public Owner, public IRewardedAds {
 public:
  using Interfaces = Implements<IRewardedAds>;
  bool IsInitialized() const override { return m_initialized; }
  void Initialize() override { m_initialized = true; }
  bool IsReady() const override { return m_ready; }
  void Load() override { LoadOne().Forget(); }
  void Show() override { ShowOne().Forget(); }

 private:
  Task<> LoadOne();
  Task<> ShowOne();
  bool m_initialized = false;
  bool m_ready = false;
};
