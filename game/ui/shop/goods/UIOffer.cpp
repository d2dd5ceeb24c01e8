#include "game/ui/shop/goods/UIOffer.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Text.h"
#include "engine/objects/World.h"
#include "game/base/DataKeys.h"
#include "game/data/GameDataManager.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/data/ShopElements.h"
#include "game/ui/framework/screens/ScreenNavigation.h"

void UIOfferItem::Initialize(const OfferItem& part) {
  GoodsLook look = LookOfGoods(part, *m_userData);
  nameLabel->SetText(look.name);
  quantityLabel->SetText(part.Quantity > 1 ? FormatText("x{0}", part.Quantity) : "");
  itemImage->SetSprite(look.picture);
  if (part.ItemType == "EXP")
    if (std::shared_ptr<MonsterData> eater = EaterOf(part.CustomData, *m_userData))
      SetImageWithMonsterHead(itemImage, eater->SelectedSkinData).Forget();
}

void UIOffer::Initialize(std::shared_ptr<Offer> offer) {
  m_offer = std::move(offer);
  nameLabel->SetText(Title());
  VanishAt(EndOfSale(*m_offer)).Forget();
  oneTimeLabel->SetActive(m_offer->OneTimePurchaseLabel);
  valuePanel->SetActive(m_offer->ValueMultiplierPanel);
  valueLabel->SetText(WithLocalDecimals(FormatText("x{0:0.#}", m_offer->ValueMultiplier)));
  picture->SetSprite(Assets().Load<Sprite>(m_offer->BackgroundAsset));
  if (!m_offer->PanelColor.empty()) object->Get<Image>()->SetSprite(Assets().Now<Sprite>("panels/card_" + m_offer->PanelColor));
  AddItems();
  infoButton->SetActive(Chest());
  Refresh();
}

void UIOffer::ShowPrice() {
  int amount = int(m_offer->Price);
  if (m_offer->Currency == PlayfabKeys::CURRENCY_NAME_REAL_MONEY && amount > 0) return ShowTicketPrice(amount);
  price->Show(m_offer->Currency, amount, int(m_offer->StandardPrice));
}

void UIOffer::OnBought() {
  m_offer->Bought = true;
  std::vector<ShopPurchaseEventArgs::Product> products;
  for (const OfferItem& part : m_offer->Items) products.push_back({"", part.ItemId, ""});
  Tell(m_offer->Name, std::move(products), m_offer->Currency, m_offer->Price);
}

std::string UIOffer::Title() const {
  if (!Icontains(m_offer->Name, "MonsterPack")) return GetLocalizedValue(m_offer->Name);
  auto monster = std::ranges::find_if(m_offer->Items, [](const OfferItem& part) { return part.ItemId.starts_with("Monster_"); });
  return GetLocalizedValueFormat("MonsterPack", monster == m_offer->Items.end() ? "" : LookOfGoods(*monster, *m_userData).name);
}

const OfferItem* UIOffer::Chest() const {
  auto chest = std::ranges::find_if(m_offer->Items, [](const OfferItem& part) { return ChestForSale(part); });
  return chest == m_offer->Items.end() ? nullptr : &*chest;
}

void UIOffer::ShowInformation() {
  m_information->item = std::make_shared<OfferItem>(*Chest());
  object->Above<ScreenNavigation>()->OpenPopup("ShopInformationPopup");
}

void UIOffer::AddItems() {
  for (const OfferItem& part : m_offer->Items) {
    Ref<Object> row =
        world().Instantiate(itemTemplate, itemsContainer.Get(), [&](Object& copy) { m_injector->InjectAllComponents(copy); });
    row->Get<UIOfferItem>()->Initialize(part);
  }
}

UIOffer::State UIOffer::Judge() const {
  if (!m_offer || m_offer->Bought) return State::Claimed;
  return m_offer->Currency == PlayfabKeys::CURRENCY_NAME_REAL_MONEY ? JudgeStore(true, int(m_offer->Price)) : State::ForSale;
}

void UIOffer::Buy() {
  IMonsterMallService::CustomData request{{"UID", m_offer->UID}};
  if (m_offer->Currency == PlayfabKeys::CURRENCY_NAME_REAL_MONEY)
    return Pay(m_mall->BuyRealMoneyItemAsync(request, int(m_offer->Price), object)).Forget();
  m_confirmation->question.request = request;
  m_confirmation->question.name = nameLabel->text();
  m_confirmation->question.currency = m_offer->Currency;
  m_confirmation->question.price = int(m_offer->Price);
  m_confirmation->question.items.clear();
  for (const OfferItem& part : m_offer->Items) m_confirmation->question.items.push_back(std::make_shared<OfferItem>(part));
  m_confirmation->question.end = EndOfSale(*m_offer);
  m_confirmation->question.instigator = object;
  m_confirmation->question.callback = [tile = Ref<UIOffer>(this)](bool success) {
    if (tile) tile->OnBuyRequestProcessed(success);
  };
  object->Above<ScreenNavigation>()->OpenPopup("ShopConfirmationPopup");
}
