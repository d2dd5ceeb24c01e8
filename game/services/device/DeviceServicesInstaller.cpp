#include "game/services/device/DeviceServicesInstaller.h"

void DeviceServicesInstaller::CreateAll() {
  notifications = Make<FakeLocalNotifications>();
  ads = Make<FakeRewardedAds>();
}

void DeviceServicesInstaller::BindAll(Injector& injector) {
  injector.BindAs<ILocalNotifications>(notifications.Get());
  injector.BindAs<IRewardedAds>(ads.Get());
}
