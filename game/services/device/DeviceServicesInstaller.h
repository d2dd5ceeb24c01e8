#pragma once
#include "game/base/Contexts.h"
#include "game/services/commerce/IAPManager.h"
#include "game/services/device/FakeAnalytics.h"
#include "game/services/device/FakeAttribution.h"
#include "game/services/device/FakeLocalNotifications.h"
#include "game/services/device/FakePhoneStore.h"
#include "game/services/device/FakeRewardedAds.h"
#include "game/services/device/FakeStoreReview.h"
#include "game/services/device/FakeUserReporting.h"

/// Creates stand-ins for the services that a phone has and this computer hasn't.
class DeviceServicesInstaller : public InstallerBase {
 public:
  void CreateAll() override;
  void BindAll(Injector& injector) override;
  void InjectAll(Injector& injector) override;

 private:
  Owned<FakeLocalNotifications> notifications;
  Owned<FakeRewardedAds> ads;
  Owned<FakePhoneStore> store;
  Owned<FakeAnalytics> analytics;
  Owned<FakeAttribution> attribution;
  Owned<FakeStoreReview> storeReview;
  Owned<FakeUserReporting> reporting;
  Owned<IAPManager> purchases;
  COMPONENT(DeviceServicesInstaller, InstallerBase)
};
