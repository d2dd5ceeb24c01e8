#include "game/services/trainer/TrainerServices.h"

#include <algorithm>

#include "game/records/TextCodec.h"

void ApplyToUser(UserData& userData, const PlayerActionList& actions) {
  for (const std::shared_ptr<PlayerAction>& action : actions) {
    if (auto* look = dynamic_cast<const PlayerUpdatedSkin*>(action.get())) userData.CharacterConfig.Skin = look->Skin;
    if (auto* granted = dynamic_cast<const ItemsGranted*>(action.get()))
      for (const std::shared_ptr<Item>& item : granted->Items)
        if (item && !userData.HasItem(item->UID)) userData.Inventory.push_back(item);
    if (auto* left = dynamic_cast<const VirtualCurrencyChanged*>(action.get()))
      for (auto& [currency, balance] : left->Currencies)
        currency == Currency::GOLD ? userData.SetGold(balance) : userData.SetGems(balance);
  }
}

Task<ShopContents> TrainerServices::GetShopContents(std::string shopId) {
  Json wish = Claimed(WriteJson(GetShopRequest{shopId}));  // only a request with a claim is repeated if it fails
  OnlineAnswer<Json> answer = co_await m_onlineService->RunFunction("GetShop", std::move(wish));
  if (!answer) throw OnlineServiceException(answer.message);
  ShopContents contents;
  std::optional<std::string> text = PlainText(answer.result["ShopContents"].AsText());
  ReadJson(text.value_or(""), contents, ShopContentsSerializerSettings()).ThrowIfAny();
  co_return contents;
}

Task<> TrainerServices::Purchase(std::string shopId, const ShoppingCart& cart) {
  PurchaseOrderRequest order{shopId, {}};
  TotalPrice total = cart.GetTotalPrice();
  ShopPurchaseEventArgs told;
  told.ShopId = shopId;
  told.GoldPrice = total[Currency::GOLD];
  told.GemsPrice = total[Currency::GEMS];
  for (const ShoppingCart::Entry& entry : cart.GetProducts()) {
    if (!entry->Confirmed) continue;
    order.Products.push_back({entry->Product->Id, entry->ChosenCurrency});
    told.Products.push_back({"", entry->Product->Id, std::string(NameOf(entry->ChosenCurrency))});
  }
  return BuyProducts(WriteJson(order, {.enumNames = true}), std::move(told));
}

Task<> TrainerServices::BuyProducts(Json order, ShopPurchaseEventArgs told) {
  co_await Buy("Purchase", std::move(order));
  AnalyticsEvents().ShopPurchase(told);
}

Task<> TrainerServices::PurchaseBodyChange(BodyChange change) {
  int changes = m_userData->TotalBodyChanges + 1;
  co_await Buy("PurchaseBodyChange", WriteJson(PurchaseBodyChangeRequest{change}, {.enumNames = true}));
  m_userData->TotalBodyChanges = std::max(m_userData->TotalBodyChanges, changes);
  m_userData->OnUserdDataChangedEvent();
}

Task<> TrainerServices::Buy(std::string function, Json request) {
  auto response = std::make_shared<PurchaseResponse>();
  Json wish = Claimed(std::move(request));
  auto paying = Pay(m_onlineService->RunFunction(std::move(function), std::move(wish)), [=, this](const Json& answer) {
    ReadJson(answer, *response).ThrowIfAny();
    if (!response->Error) ApplyToUser(*m_userData, DeserializeActions(response->ActionsPayload));
    return !response->Error;
  });
  OnlineAnswer<Json> answer = co_await paying;
  if (!answer) throw OnlineServiceException(answer.message);
  if (response->Error) throw ShopServiceException(*response->Error);
}

Task<> TrainerServices::SaveTrainerInitialConfig(CharacterConfig look, std::string name) {
  auto result = std::make_shared<CharacterCreationResult>();
  Json wish = Claimed(WriteJson(CharacterCreationRequest{name, look.Skin}, {.enumNames = true}));
  auto creating = Pay(m_onlineService->RunFunction("CreateCharacter", std::move(wish)), [=, this](const Json& answer) {
    ReadJson(answer, *result).ThrowIfAny();
    if (result->Error) return false;
    m_userData->SetDisplayName(name);
    m_userData->CharacterConfig = look;
    return true;
  });
  OnlineAnswer<Json> answer = co_await creating;
  if (!answer) throw OnlineServiceException(answer.message);
  if (result->Error) throw CharacterCreationException(result->Error->Message);
}
