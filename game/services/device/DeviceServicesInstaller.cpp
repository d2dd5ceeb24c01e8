#include "game/services/device/DeviceServicesInstaller.h"

#include "game/services/commerce/IAPManager.h"
#include "game/services/device/FakeAnalytics.h"
#include "game/services/device/FakeAttribution.h"
#include "game/services/device/FakeLocalNotifications.h"
#include "game/services/device/FakePhoneStore.h"
#include "game/services/device/FakeRewardedAds.h"
#include "game/services/device/FakeStoreReview.h"
#include "game/services/device/FakeUserReporting.h"

void DeviceServicesInstaller::CreateAll() {
  Provide<FakeLocalNotifications, FakeRewardedAds, FakePhoneStore, FakeAnalytics, FakeAttribution, FakeStoreReview,
          FakeUserReporting, IAPManager>();
}

void DeviceServicesInstaller::InitializeAll(Injector& injector) { injector.Get<IAPManager>()->Listen(); }
