#include "game/services/device/DeviceServicesInstaller.h"

void DeviceServicesInstaller::CreateAll() {
  notifications = Make<FakeLocalNotifications>();
  ads = Make<FakeRewardedAds>();
  store = Make<FakePhoneStore>();
  analytics = Make<FakeAnalytics>();
  attribution = Make<FakeAttribution>();
  storeReview = Make<FakeStoreReview>();
  reporting = Make<FakeUserReporting>();
  purchases = Make<IAPManager>();
}

void DeviceServicesInstaller::BindAll(Injector& injector) {
  injector.BindAs<ILocalNotifications>(notifications.Get());
  injector.BindAs<IRewardedAds>(ads.Get());
  injector.BindAs<IPhoneStore>(store.Get());
  injector.BindAs<IAnalytics>(analytics.Get());
  injector.BindAs<IAttribution>(attribution.Get());
  injector.BindAs<IStoreReview>(storeReview.Get());
  injector.BindAs<IUserReporting>(reporting.Get());
  injector.Bind(purchases);
}

void DeviceServicesInstaller::InjectAll(Injector& injector) {
  injector.Inject(*purchases);
  purchases->Listen();
}
