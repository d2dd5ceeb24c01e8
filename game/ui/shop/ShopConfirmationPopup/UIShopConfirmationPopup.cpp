#include "game/ui/shop/ShopConfirmationPopup/UIShopConfirmationPopup.h"

#include "engine/base/Waits.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/base/DateTimeHelper.h"
#include "game/data/LocalizationManager.h"

void UIShopConfirmationPopup::OnAwake() {
  m_userData->OnVirtualCurrencyChangedEvent.Connect(this, [this](auto, auto) {
    if (!loadingEffect->IsActive()) ShowSum();
  });
}

Task<> UIShopConfirmationPopup::OnOpen() {
  m_question = m_model->question;
  titleLabel->SetText(m_question.name);
  SetBusy(false);
  for (const std::shared_ptr<ShopItem>& item : m_question.items) {
    Ref<Object> tile = world().Instantiate(m_question.items.size() == 1 ? bigItemTemplate : itemTemplate, itemsContainer.Get(),
                                           [&](Object& copy) { m_sceneInjector->InjectAllComponents(copy); });
    tile->Get<UIItem>()->Initialize(item);
    tile->Get<UIItem>()->SetClickEnabled(false);
  }
  ShowSum();
  if (price->Missing() > 0) m_audio->PlayOneShot("NotEnoughGoldGems");
  return DoneTask();
}

/// Closes the popup if the goods aren't on sale any more.
void UIShopConfirmationPopup::OnUpdate(float) {
  bool isOver = m_question.end != DateTime::min && m_question.end <= DateTimeHelper::UtcNow();
  if (!isOver || loadingEffect->IsActive()) return;
  UISystem::ShowToast(GetLocalizedValue("mall_gone"));
  m_question.end = DateTime::min;
  TriggerClose();
}

void UIShopConfirmationPopup::OnClose() {
  m_question.end = DateTime::min;
  std::vector<Object*> tiles = itemsContainer->Children();
  for (Object* tile : tiles) world().Destroy(tile);
}

void UIShopConfirmationPopup::ShowSum() {
  sum->Show(m_question.currency, m_question.price);
  gift->SetActive(m_question.price == 0);
  price->Show(m_question.currency, m_question.price);
  buyButton->object->SetActive(price->Missing() == 0);
  getMore->SetActive(price->Missing() > 0);
}

Task<> UIShopConfirmationPopup::Buy() {
  SetBusy(true);
  std::function<void(bool)> callback = m_question.callback;  // the next question may replace it before it is called
  ShopServicePurchaseResult result = co_await m_mall->BuyItemAsync(m_question.request, m_question.instigator);
  if (result.Success && !result.ExperienceGained.empty()) {
    for (UIItem* tile : itemsContainer->AllBelow<UIItem>()) tile->OnExperienceGained(result.ExperienceGained);
    co_await Seconds(1.5);  // meanwhile the candy is counted
  }
  SetBusy(false);
  if (callback) callback(result.Success);
  TriggerClose();
}

void UIShopConfirmationPopup::SetBusy(bool busy) {
  buyButton->SetInteractable(!busy);
  loadingEffect->SetActive(busy);
  price->object->SetActive(!busy);
  closeButton->SetActive(!busy);
}

void UIShopConfirmationPopup::GetMore() {
  TriggerClose();
  m_mall->OpenResourcesSection();
}
