#include "game/services/trainer/TrainerServices.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "game/records/TextCodec.h"

void ApplyToUser(UserData& userData, const PlayerActionList& actions) {
  for (const std::shared_ptr<PlayerAction>& action : actions) {
    if (auto* look = dynamic_cast<const PlayerUpdatedSkin*>(action.get())) userData.CharacterConfig.Skin = look->Skin;
    if (auto* granted = dynamic_cast<const ItemsGranted*>(action.get()))
      for (const std::shared_ptr<Item>& item : granted->Items)
        if (item && std::ranges::none_of(userData.Inventory, [&](auto& owned) { return owned->UID == item->UID; }))
          userData.Inventory.push_back(item);
    if (auto* left = dynamic_cast<const VirtualCurrencyChanged*>(action.get()))
      for (auto& [currency, balance] : left->Currencies)
        currency == Currency::GOLD ? userData.SetGold(balance) : userData.SetGems(balance);
  }
}

template <class TResult, class TParam> Task<TResult> TrainerServices::Ask(std::string function, TParam parameter) {
  constexpr double longest = 8;
  for (double pause = 0.5;; pause *= 2) {
    Task<TResult> asked = m_onlineService->ExecuteFunction<TResult>(function, parameter);
    std::optional<TResult> answer;
    try {
      answer = co_await asked;
    } catch (const OnlineServiceException& failure) {
      if (pause > longest) throw;
      LogInfo("{} is asked again: {}", function, failure.what());
    }
    if (answer) co_return std::move(*answer);
    Wait moment = RealSeconds(pause);
    co_await moment;
  }
}

template <class TResponse> Task<> TrainerServices::Take(Task<TResponse> asked) {
  std::exception_ptr failure;
  BalanceWatch watch(*m_userData);
  try {
    TResponse answer = co_await asked;
    if (answer.Error) throw ShopServiceException(*answer.Error);
    watch.End();
    ApplyToUser(*m_userData, DeserializeActions(answer.ActionsPayload));
    if (!watch.hasChanged) co_return;
  } catch (const ::Ended&) {
    throw;
  } catch (const ShopServiceException&) {
    throw;
  } catch (const std::exception&) {
    failure = std::current_exception();
  }
  Task<> renewed = m_renewal->Renew();
  co_await renewed;
  if (failure) std::rethrow_exception(failure);
}

Task<ShopContents> TrainerServices::GetShopContents(std::string shopId) {
  Task<GetShopResponse> asked = Ask<GetShopResponse>("GetShop", GetShopRequest{shopId});
  GetShopResponse answer = co_await asked;
  ShopContents contents;
  ReadJson(PlainText(answer.ShopContents).value_or(""), contents, ShopContentsSerializerSettings()).ThrowIfAny();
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
  return Buy(std::move(order), std::move(told));
}

Task<> TrainerServices::Buy(PurchaseOrderRequest order, ShopPurchaseEventArgs told) {
  Task<> taken = Take(Ask<PurchaseResponse>("Purchase", order));
  co_await taken;
  m_userData->OnUserdDataChangedEvent();
  AnalyticsEvents().ShopPurchase(told);
}

Task<> TrainerServices::PurchaseBodyChange(BodyChange change) {
  PurchaseBodyChangeRequest request{change};
  Task<> taken = Take(Ask<PurchaseBodyChangeResponse>("PurchaseBodyChange", request));
  co_await taken;
  m_userData->TotalBodyChanges++;
  m_userData->OnUserdDataChangedEvent();
}

Task<> TrainerServices::SaveTrainerInitialConfig(CharacterConfig look, std::string name) {
  CharacterCreationRequest request{name, look.Skin};
  Task<CharacterCreationResult> asked = Ask<CharacterCreationResult>("CreateCharacter", request);
  std::exception_ptr failure;
  CharacterCreationResult answer;
  try {
    answer = co_await asked;
  } catch (const OnlineServiceException&) {
    failure = std::current_exception();
  }
  if (failure) {
    Task<> renewed = m_renewal->Renew();  // finds out whether the session has expired: then only a new start helps
    co_await renewed;
    std::rethrow_exception(failure);
  }
  if (answer.Error) throw CharacterCreationException(answer.Error->Message);
  m_userData->SetDisplayName(name);
  m_userData->CharacterConfig = look;
  m_userData->OnUpdatePlayerData();
}
