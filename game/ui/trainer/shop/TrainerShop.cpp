#include "game/ui/trainer/shop/TrainerShop.h"

#include <algorithm>

#include "engine/base/Log.h"
#include "engine/device/Prefs.h"
#include "game/data/LocalizationManager.h"
#include "game/data/TrainerItems.h"
#include "game/ui/framework/layer/Toasts.h"

namespace {
std::string ContentsKey(const std::string& shopId) { return "Cached" + shopId; }
std::string VersionKey(const std::string& shopId) { return "Cached" + shopId + "Version"; }
constexpr int unknown = -1;

std::shared_ptr<const CharacterVisualDef> VisualOf(const Product& product) {
  auto* single = dynamic_cast<const SingleItem*>(&product);
  std::shared_ptr<const TrainerItem> item = single ? GetItemDef(single->ItemId) : nullptr;
  return item ? item->visualDef : nullptr;
}

/// Gives the key of a text that says what the player can do now.
const char* AdviceFor(ShopErrorCode code) {
  switch (code) {
    case ShopErrorCode::NotEnoughCurrency: return "trainer_shop_too_little";
    case ShopErrorCode::ProductNotFound:
    case ShopErrorCode::PriceNotFound:
    case ShopErrorCode::ShopNotFound: return "trainer_shop_changed";
    case ShopErrorCode::Unknown: break;
  }
  return "service_failed";
}
}  // namespace

std::optional<TrainerShop::Known> TrainerShop::ReadKept(const std::string& shopId, int version) const {
  if (version == unknown || Prefs().GetInt(VersionKey(shopId), unknown) != version) return {};
  auto contents = std::make_shared<ShopContents>();
  Findings wrong = ReadJson(Prefs().GetText(ContentsKey(shopId)), *contents, ShopContentsSerializerSettings());
  if (wrong.Empty()) return Known{version, contents};
  LogError("Error found when reading shop data from cache. Will retrieve from service");
  LogError("{}", wrong.Text());
  return {};
}

Task<> TrainerShop::RetrieveShopContents(std::string shopId) {
  auto newest = m_shopsVersions->versions.find(shopId);
  int version = newest == m_shopsVersions->versions.end() ? unknown : newest->second;
  m_shopId = shopId;
  if (auto known = m_known.find(shopId); known != m_known.end() && known->second.version == version) co_return;
  m_known.erase(shopId);
  std::optional<Known> kept = ReadKept(shopId, version);
  if (!kept) {
    ShopContents contents = co_await m_service->GetShopContents(shopId);
    kept = Known{version, std::make_shared<ShopContents>(std::move(contents))};
    Prefs().Set(ContentsKey(shopId), WriteJson(*kept->contents, ShopContentsSerializerSettings()).Text());
    Prefs().Set(VersionKey(shopId), version);
  }
  m_known[shopId] = *kept;
}

/// Forgets the stored products, as the backend sells others now.
void TrainerShop::Forget(const std::string& shopId) {
  m_known.erase(shopId);
  Prefs().Remove(VersionKey(shopId));
}

std::vector<std::shared_ptr<const Product>> TrainerShop::GetProductsWithCategoriesForGender(
    Gender gender, const std::vector<std::string>& categories) const {
  std::vector<std::shared_ptr<const Product>> found;
  auto known = m_known.find(m_shopId);
  if (known == m_known.end()) return found;
  auto isWanted = [&](const std::string& category) { return std::ranges::count(categories, category) > 0; };
  for (const std::shared_ptr<Product>& product : known->second.contents->Products) {
    if (!std::ranges::any_of(product->Categories, isWanted) || product->Prices.empty()) continue;
    std::shared_ptr<const CharacterVisualDef> visual = VisualOf(*product);
    if (!visual) LogError("[{}Model] - itemDef not found for product {}", m_shopId, product->Id);
    if (visual && visual->gender == gender) found.push_back(product);
  }
  return found;
}

bool TrainerShop::IsProductOwned(const Product& product) const {
  std::shared_ptr<const CharacterVisualDef> visual = VisualOf(product);
  if (!visual) return false;
  const Skin& skin = m_userData->CharacterConfig.Skin;
  return visual->IsClothing() ? m_userData->UserOwnsItem(visual->Id) : skin.hairId == visual->Id || skin.eyebrowsId == visual->Id;
}

/// Whether the player has everything from the cart. The purchase may have succeeded even if its answer was lost.
bool TrainerShop::HasAllThatWasOrdered() const {
  return std::ranges::all_of(m_cart->GetProducts(),
                             [this](auto& entry) { return !entry->Confirmed || IsProductOwned(*entry->Product); });
}

Task<bool> TrainerShop::ConfirmPurchase() {
  const char* advice = nullptr;
  try {
    co_await m_service->Purchase(m_shopId, *m_cart);
  } catch (const ::Ended&) {
    throw;
  } catch (const ShopServiceException& refusal) {
    LogInfo("The shop refuses: {}", refusal.what());
    advice = AdviceFor(refusal.code);
    if (refusal.code != ShopErrorCode::NotEnoughCurrency) Forget(m_shopId);
  } catch (const std::exception& failure) {
    LogInfo("The purchase failed: {}", failure.what());
    if (!HasAllThatWasOrdered()) advice = "service_failed";
  }
  if (advice) {
    UISystem::ShowToast(GetLocalizedValue(advice));
    co_return false;
  }
  ProductsPurchasedEvent();
  m_cart->Clear();
  co_return true;
}
