#include "engine/base/MainLoop.h"
#include "engine/base/Waits.h"
#include "engine/device/App.h"
#include "engine/device/Files.h"
#include "game/base/DataKeys.h"
#include "game/contracts/IPlayerNames.h"
#include "game/contracts/ITrainerServices.h"
#include "game/data/GameDataManager.h"
#include "game/data/TrainerShopMaker.h"
#include "game/ui/common/GameData_sample.h"
#include "game/ui/trainer/dressing/WornLook.h"
#include "game/ui/trainer/shop/TrainerShop.h"

namespace {
/// Sells the same as the local world, a moment after each request. With `--refuse` it refuses everything, and with `--empty` it
/// has nothing to sell.
struct SampleTrainerServices : Owner, IShopService, IBodyLabService, ICharacterDataService {
  using Interfaces = Implements<IShopService, IBodyLabService, ICharacterDataService>;
  Ref<UserData> player;
  bool refuses = std::ranges::count(App().arguments, "--refuse") > 0;

  Task<ShopContents> GetShopContents(std::string shopId) override {
    if (std::ranges::count(App().arguments, "--empty")) return DoneTask(ShopContents());
    CatalogExported offers;
    ReadJson(ReadFile("content/BackendData/SyncedData/catalog.json"), offers).ThrowIfAny();
    return DoneTask(MakeTrainerShop(shopId, offers.Catalog, GameDataManager::Instance().TrainerVisualDefs));
  }
  Task<> Answer() {
    co_await Seconds(1.2);
    if (refuses) throw std::runtime_error("the sample was told to refuse");
  }
  Task<> Purchase(std::string, const ShoppingCart& cart) override { return Sell(cart.GetProducts(), cart.GetTotalPrice()); }
  Task<> Sell(std::vector<ShoppingCart::Entry> entries, TotalPrice price) {
    co_await Answer();
    player->ChargePrice(price);
    for (const ShoppingCart::Entry& entry : entries)
      if (entry->Confirmed) Own(*player, entry->Product->Id);
    player->OnUserdDataChangedEvent();
  }
  static void Own(UserData& player, const std::string& id) {
    VisualDef visual = FindVisual(id);
    if (!visual) return;
    if (visual->OccupiesSlot(VisualSlots::HAIR)) player.CharacterConfig.Skin.hairId = id;
    if (visual->OccupiesSlot(VisualSlots::EYEBROWS)) player.CharacterConfig.Skin.eyebrowsId = id;
    auto garment = std::make_shared<Garment>();
    garment->ItemDefId = garment->UID = id;
    if (visual->IsClothing()) player.Inventory.push_back(garment);
  }
  Task<> PurchaseBodyChange(BodyChange change) override {
    co_await Answer();
    Skin& skin = player->CharacterConfig.Skin;
    if (skin.gender != change.Gender) skin = WornLook{skin, {}}.As(change.Gender).Skin;
    skin.skinColorIndex = change.SkinColorIndex;
    skin.eyesId = change.EyesId;
    skin.eyesColorIndex = change.EyesColorIndex;
    skin.mouthId = change.MouthId;
    if (player->TotalBodyChanges++ > 0) player->Charge(PlayfabKeys::CURRENCY_NAME_GEMS, 500);
    player->OnUserdDataChangedEvent();
  }
  Task<> SaveTrainerInitialConfig(CharacterConfig, std::string) override { return Answer(); }
};

/// Says that all names are free. With `--refuse` it can't tell.
struct SampleFreeNames : Owner, IPlayerNames {
  using Interfaces = Implements<IPlayerNames>;
  Task<std::optional<bool>> IsFree(std::string) override {
    bool refuses = std::ranges::count(App().arguments, "--refuse") > 0;
    return DoneTask(refuses ? std::nullopt : std::optional(true));
  }
  Task<std::optional<DisplayNameErrorCodes>> ChangeName(std::string) override {
    return DoneTask(std::optional(DisplayNameErrorCodes::Ok));
  }
  Task<bool> ChangeAvatar(int) override { return DoneTask(true); }
};

void SampleTrainer(SampleData& data) {
  if (!data.Has<IPlayerNames>()) data.Add<SampleFreeNames>();
  GameDataManager& definitions = GameDataManager::Instance();
  if (definitions.TrainerVisualDefs.empty() || !definitions.TrainerColorOptions) {
    Task<bool> loading = definitions.LoadGameAssets();
    MainLoop::Get().RunUntil([&] { return loading.Done(); }, 30);
  }
  UserData& player = SamplePlayer(data);
  if (player.Inventory.empty())
    for (size_t i = 0; i < definitions.TrainerVisualDefs.size(); i++)
      if (const VisualDef& visual = definitions.TrainerVisualDefs[i];
          visual->IsClothing() && (i % 4 < 2 || visual->Id.ends_with("_plain") || visual->Id.ends_with("_glory")))
        SampleTrainerServices::Own(player, visual->Id);
  if (data.Has<TrainerShop>()) return;
  data.Add<SampleTrainerServices>().player = &player;
  data.Add<ShopsVersions>();
  data.Add<TrainerShop>();
}

/// The cart costs more gems than the player has.
void SampleCart(SampleData& data) {
  SampleTrainer(data);
  ShoppingCart& cart = data.Get<ShoppingCart>();
  cart.Clear();
  for (auto& [id, price] : {std::pair("f_crown_gold", Price{1234, Currency::GEMS}),
                            {"f_jacket_lagoon", {123, Currency::GOLD}},
                            {"f_shoes_sky", {223, Currency::GOLD}}}) {
    auto product = std::make_shared<SingleItem>();
    product->Id = product->ItemId = id;
    product->Prices = {price};
    cart.AddProduct(product);
  }
}

const ScreenSamples rooms{
    {"WardrobeScreen", SampleTrainer}, {"FashionShopScreen", SampleTrainer},       {"HairSalonScreen", SampleTrainer},
    {"BodyLabScreen", SampleTrainer},  {"CharacterCreationScreen", SampleTrainer}, {"ShoppingCartPopup", SampleCart},
};
}  // namespace
