#include "game/ui/shop/MonsterMallScreenController.h"

#include "engine/base/Log.h"
#include "game/contracts/ISocialClientService.h"
#include "game/data/LocalizationManager.h"

void MonsterMallScreenController::Listen() {
  m_mall->PurchaseArrivedEvent.Connect(this, [this] { m_toasts->ShowToast(GetLocalizedValue("mall_arrived")); });
}

void MonsterMallScreenController::OpenMonsterMallScreen(std::string sectionName) {
  m_model->SectionToShowOnOpen = std::move(sectionName);
  m_screenManager->GoToScreen("/MonsterMallScreen").Forget();
  SectionWantedEvent();
}

MonsterMallScreenController::Result MonsterMallScreenController::BuyItemAsync(CustomData data, Ref<Object> instigator) {
  return Told(m_mall->BuyItemAsync(std::move(data), instigator));
}
MonsterMallScreenController::Result MonsterMallScreenController::BuyGemsFixedBundleAsync(std::string id, Ref<Object> instigator) {
  return Told(m_mall->BuyGemsFixedBundleAsync(std::move(id), instigator));
}
MonsterMallScreenController::Result MonsterMallScreenController::BuyRealMoneyItemAsync(CustomData id, int price,
                                                                                       Ref<Object> instigator) {
  return Told(m_mall->BuyRealMoneyItemAsync(std::move(id), price, instigator));
}

MonsterMallScreenController::Result MonsterMallScreenController::Told(Result purchase) {
  ShopServicePurchaseResult result;
  try {
    result = co_await purchase;
  } catch (const MonsterMallItemNotGrantedException& failure) {
    LogInfo("{}", failure.what());
    m_dialogs->ShowDialog(GetLocalizedValue("PurchaseError_AskDev_Title"), GetLocalizedValue("PurchaseError_AskDev_Message"));
  } catch (const MonsterMallException& failure) {
    LogInfo("{}", failure.what());
    m_toasts->ShowToast(GetLocalizedValue(failure.LocalizableMessage));
  } catch (const ::Ended&) {
    throw;
  } catch (const NotConnectedException& failure) {  // an alert says so
    LogError("a purchase has no answer: {}", failure.what());
  } catch (const std::exception& failure) {  // nobody has foreseen this, but the question mustn't stay open for ever
    LogError("a purchase has failed: {}", failure.what());
    m_toasts->ShowToast(GetLocalizedValue("NET_ERR_UNKNOWN"));  // it may already have been paid
  }
  co_return result;
}
