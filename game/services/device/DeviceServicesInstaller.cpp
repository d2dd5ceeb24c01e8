#include "game/services/device/DeviceServicesInstaller.h"

void DeviceServicesInstaller::CreateAll() {
  notifications = Make<FakeLocalNotifications>();
  ads = Make<FakeRewardedAds>();
  store = Make<FakePhoneStore>();
  purchases = Make<IAPManager>();
}

void DeviceServicesInstaller::BindAll(Injector& injector) {
  injector.BindAs<ILocalNotifications>(notifications.Get());
  injector.BindAs<IRewardedAds>(ads.Get());
  injector.BindAs<IPhoneStore>(store.Get());
  injector.Bind(purchases);
}

void DeviceServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*purchases);
  purchases->Listen();
}
