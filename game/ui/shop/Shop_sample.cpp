#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Waits.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IGiftService.h"
#include "game/contracts/IPhoneStore.h"
#include "game/contracts/IRegistration.h"
#include "game/contracts/IRewardEventQueue.h"
#include "game/contracts/ScreenModels.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/records/shop/ShopFile.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/shop/MonsterMallScreenController.h"
#include "game/ui/shop/goods/GoodsLook.h"

namespace {
ItemDefinition ItemOf(std::string itemClass, std::string id, std::string name) {
  ItemDefinition item;
  item.ItemId = std::move(id);
  item.ItemClass = std::move(itemClass);
  item.DisplayName = std::move(name);
  return item;
}

/// Loads what the mall sells, unless a backend has already told it.
void NeedGoods() {
  GameDataManager& data = GameDataManager::Instance();
  if (data.ShopBundleSprites.empty()) data.ShopBundleSprites = Assets().AllNow<Sprite>("ShopBundles/");
  if (std::ranges::count(data.LegacyCatalog, "Bundle", &ItemDefinition::ItemClass)) return;
  for (const BundleDef& bundle : Tables().BundleDefs) {
    ItemDefinition item = ItemOf("Bundle", "Bundle_" + std::to_string(bundle.id), bundle.bundleName);
    item.VirtualCurrencyPrices = {{PlayfabKeys::CURRENCY_NAME_GOLD, bundle.goldPrice},
                                  {PlayfabKeys::CURRENCY_NAME_GEMS, bundle.gemsPrice},
                                  {PlayfabKeys::CURRENCY_NAME_REAL_MONEY, bundle.realMoneyPrice}};
    item.Bundle.emplace().BundledVirtualCurrencies = {{PlayfabKeys::CURRENCY_NAME_GOLD, bundle.goldReward},
                                                      {PlayfabKeys::CURRENCY_NAME_GEMS, bundle.gemsReward},
                                                      {PlayfabKeys::CURRENCY_NAME_RAINBOW_STONES, bundle.stonesReward}};
    data.LegacyCatalog.push_back(std::move(item));
  }
  for (uint32_t price : {499, 999}) {
    data.LegacyCatalog.push_back(ItemOf("Ticket", "Ticket_" + std::to_string(price), ""));
    data.LegacyCatalog.back().VirtualCurrencyPrices = {{PlayfabKeys::CURRENCY_NAME_REAL_MONEY, price}};
  }
}

/// Replaces the phone's store, and asks like one.
struct SampleStore : Owner, IPhoneStore {
  using Interfaces = Implements<IPhoneStore>;
  void Initialize() override {}
  bool IsInitialized() const override { return true; }
  std::optional<StoreProduct> Product(std::string_view id) const override {
    const ItemDefinition* item = InCatalog(id);
    if (!item) return {};
    uint32_t price = item->VirtualCurrencyPrices.at(PlayfabKeys::CURRENCY_NAME_REAL_MONEY);
    return StoreProduct{std::string(id), FormatText("{0},{1:00} €", price / 100, price % 100), "EUR", price};
  }
  void Buy(std::string productId, std::string) override { Ask(std::move(productId)).Forget(); }
  void Confirm(const std::string&) override {}
  Task<> Ask(std::string productId) {
    int answer = co_await Alert("Store", "Pay " + Product(productId)->priceText + "?", {"Pay", "Cancel"});
    if (answer == 0)
      purchased({productId, "", "", ""});
    else
      notPurchased(productId, true);
  }
};

/// Sells the same as the local world, a moment after each request.
struct SampleMallService : Owner, IMonsterMallService {
  using Interfaces = Implements<IMonsterMallService>;
  std::shared_ptr<Shop> shop;
  Ref<UserData> player;
  Ref<IPhoneStore> store;
  bool refuses = std::ranges::count(App().arguments, "--refuse") > 0;  // the mall is closed

  Task<> Initialize() override { return DoneTask(); }
  Task<std::shared_ptr<Shop>> GetShop() override { return DoneTask(refuses ? nullptr : shop); }
  void Update() override {}
  Task<ShopServicePurchaseResult> BuyGemsFixedBundleAsync(std::string itemId, Ref<Object>) override {
    return Pay(ToLower(itemId));
  }
  Task<ShopServicePurchaseResult> BuyRealMoneyItemAsync(CustomData, int, Ref<Object>) override { return Pay("ticket_499"); }
  Task<ShopServicePurchaseResult> BuyItemAsync(CustomData wanted, Ref<Object>) override {
    co_await Seconds(0.9);
    std::string id = wanted.begin()->second;
    for (auto& section : shop->Children)
      for (auto& shelf : section->Children)
        for (auto& sold : shelf->Children)
          if (auto* item = dynamic_cast<ShopItem*>(sold.get()); item && (item->UID == id || item->ItemId == id)) {
            player->Charge(item->Currency, int(item->Price));
            ShopServicePurchaseResult result{true, {}};
            if (item->ItemType == "EXP") result.ExperienceGained[item->CustomData["monsterRaceId"]] = 20;
            co_return result;
          } else if (auto* offer = dynamic_cast<Offer*>(sold.get()); offer && offer->UID == id) {
            player->Charge(offer->Currency, int(offer->Price));
            co_return ShopServicePurchaseResult{true, {}};
          }
    throw MonsterMallException("nobody sells " + id);
  }

 private:
  Task<ShopServicePurchaseResult> Pay(std::string productId) {
    store->Buy(productId, "");
    Task<StorePurchase> bought = Next(store->purchased);
    Task<std::tuple<std::string, bool>> refused = Next(store->notPurchased);
    int which = co_await First(bought, refused);
    if (which != 0) throw MonsterMallException("not paid", "mall_cancelled");
    co_return ShopServicePurchaseResult{true, {}};
  }
};

/// Some goods are for a certain monster. This changes them to monsters that the player has.
void FitTo(const UserData& player, Element& node) {
  if (auto* item = dynamic_cast<ShopItem*>(&node); item && item->CustomData.contains("monsterRaceId")) {
    std::string& race = item->CustomData["monsterRaceId"];
    if (race.starts_with("team ") && !player.MonsterPool.empty())
      race = player.MonsterPool[size_t(race.back() - '1') % player.MonsterPool.size()]->monsterRaceID;
  }
  for (auto& child : node.Children) FitTo(player, *child);
}

/// Replaces the registration, as a sample has no account.
struct SampleRegistration : Owner, IRegistration {
  using Interfaces = Implements<IRegistration>;
  void GoToRegisterPopup() override { OnUserAccountClosedEvent(); }
};

void SampleMall(SampleData& data) {
  UserData& player = SamplePlayer(data);
  NeedGoods();
  auto& store = data.Add<SampleStore>();
  auto& mall = data.Add<SampleMallService>();
  DateTime now = Clock().Now();
  mall.shop = std::make_shared<Shop>(ReadShopFile(ReadFile("localworld/title/Mall.json"), now, now - TimeSpan::Days(1.6)));
  for (auto& section : mall.shop->Children) FitTo(player, *section);
  mall.shop->Children[0]->Children.insert(mall.shop->Children[0]->Children.begin(), std::make_shared<RegistrationOffer>());
  mall.shop->newOfferAdded = true;
  if (player.MonsterSkins.empty()) player.MonsterSkins.push_back({"dusk", "skin"});
  mall.player = &player;
  mall.store = &store;
  if (!data.Has<IRegistration>()) data.Add<SampleRegistration>();
  if (!data.Has<IGiftService>()) data.AddNone<IGiftService>();
  if (!data.Has<IRewardEventQueue>()) data.AddNone<IRewardEventQueue>();
  data.Add<ShopConfirmationModel>();
  data.Add<ShopInformationModel>();
  data.Add<MonsterMallScreenController>();
}

void SampleConfirmation(SampleData& data) {
  SampleMall(data);
  MallQuestion& model = data.Get<ShopConfirmationModel>().question;
  model.request = {{"Fixed_ItemID", "Chest_31"}};
  model.name = GetLocalizedValue("Chest_Shop_1");
  model.currency = PlayfabKeys::CURRENCY_NAME_GEMS;
  model.price = 160;
  auto chest = std::make_shared<SmallItem>();
  chest->ItemId = "Chest_31";
  chest->ItemType = "BOX_FIXED";
  chest->Currency = PlayfabKeys::CURRENCY_NAME_GEMS;
  chest->Price = 160;
  model.items = {chest};
}

void SampleInformation(SampleData& data) {
  SampleConfirmation(data);
  data.Get<ShopInformationModel>().item = data.Get<ShopConfirmationModel>().question.items[0];
}

const ScreenSamples shops{
    {"MonsterMallScreen", SampleMall},
    {"ShopSelectionScreen", SampleMall},
    {"ShopConfirmationPopup", SampleConfirmation},
    {"ShopInformationPopup", SampleInformation},
};
}  // namespace
