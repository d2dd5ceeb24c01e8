#include "game/ui/trainer/shop/TrainerShopScreen.h"

#include "game/base/AudioManager.h"
#include "game/data/Currencies.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/Toasts.h"

void ShowTotal(const ShoppingCart& cart, UIPriceTag& gold, UIPriceTag& gems) {
  TotalPrice total = cart.GetTotalPrice();
  for (auto [tag, currency] : {std::pair(&gold, Currency::GOLD), std::pair(&gems, Currency::GEMS)}) {
    tag->Show(NamesOf(currency).code, int(total[currency]));
    tag->object->SetActive(total[currency] > 0);
  }
}

Task<> TrainerShopScreen::OnOpen() {
  Latest::Ticket visit = m_visits.Begin();
  m_cart->Clear();
  m_base = StoredLook();
  if (hatsOff) TakeHatOff();
  ShowBag();
  Task<> asked = m_shop->RetrieveShopContents(shopId);  // comes first, so that the panel doesn't show the last shop's products
  Task<> dressing = panel().Begin(m_base);
  bool isOpen = co_await Ask(asked);
  if (!visit) co_return;
  if (!isOpen) {
    object->Get<ScreenNavigation>()->GoToPreviousScreen();
    co_return;
  }
  m_cart->ShoppingCartChangedEvent.Connect(this, [this] { OnShoppingCartUpdated(); });
  m_shop->ProductsPurchasedEvent.Connect(this, [this] { OnProductsPurchased(); });
  panel().Fill();
  ChooseAgain(std::exchange(m_wanted, {}));
  co_await dressing;
}

void TrainerShopScreen::ChooseAgain(std::vector<std::string> wanted) {
  for (CategoryButton* category : object->AllBelow<CategoryButton>())
    for (const TrainerPiece& piece : PiecesOf(*category))
      if (std::ranges::count(wanted, piece.id) && StateOf(piece) == PieceState::Available) m_cart->AddProduct(piece.product);
}

void TrainerShopScreen::TakeHatOff() {
  std::vector<std::string> worn = m_base.Outfit.equippedClothes;
  for (const std::string& id : worn)
    if (VisualDef piece = FindVisual(id); piece && piece->OccupiesSlot(VisualSlots::HAT)) m_base.TakeOff(piece);
}

void TrainerShopScreen::OnClose() {
  m_visits.Begin();
  if (m_shop) m_shop->ProductsPurchasedEvent.Disconnect(this);
  if (!m_cart) return;  // the screen is being destroyed with the menu
  m_cart->ShoppingCartChangedEvent.Disconnect(this);
  if (GoesForMoney())
    for (const ShoppingCart::Entry& entry : m_cart->GetProducts())
      if (entry->Confirmed) m_wanted.push_back(entry->Product->Id);
  m_cart->Clear();
}

std::vector<TrainerPiece> TrainerShopScreen::PiecesOf(const CategoryButton& category) const {
  std::vector<TrainerPiece> pieces;
  for (auto& product : m_shop->GetProductsWithCategoriesForGender(m_base.Skin.gender, category.tags))
    pieces.push_back({.id = product->Id, .visual = FindVisual(product->GetLocalizableName()), .product = product});
  return pieces;
}

PieceState TrainerShopScreen::StateOf(const TrainerPiece& piece) const {
  if (m_cart->ContainsProduct(piece.product->Id)) return PieceState::InShoppingCart;
  return m_shop->IsProductOwned(*piece.product) ? PieceState::Owned : PieceState::Available;
}

void TrainerShopScreen::Choose(const TrainerPiece& piece) {
  m_touched = piece.id;
  if (m_cart->ContainsProduct(piece.product->Id)) return m_cart->RemoveProduct(*piece.product, true);
  std::vector<ShoppingCart::Entry> before = m_cart->GetProducts();
  for (const ShoppingCart::Entry& entry : before)
    if (entry->Product->Tag == piece.product->Tag) m_cart->RemoveProduct(*entry->Product, false);
  m_cart->AddProduct(piece.product);
}

void TrainerShopScreen::OnShoppingCartUpdated() {
  WornLook look = m_base;
  std::vector<ShoppingCart::Entry> entries = m_cart->GetProducts();
  for (const ShoppingCart::Entry& entry : entries) look.PutOn(FindVisual(entry->Product->GetLocalizableName()));
  for (const ShoppingCart::Entry& entry : entries) {
    TrainerPiece tried{.id = entry->Product->Id, .visual = FindVisual(entry->Product->GetLocalizableName())};
    if (tried.visual && !look.Wears(tried)) m_cart->RemoveProduct(*entry->Product, false);
  }
  bool isNew = m_cart->ContainsProduct(m_touched);
  panel().Wear(std::move(look), isNew ? m_touched : "");
  ShowBag();
}

void TrainerShopScreen::OnProductsPurchased() {
  bool hasClothes = false;
  for (const ShoppingCart::Entry& entry : m_cart->GetProducts()) {
    if (!entry->Confirmed) continue;
    VisualDef piece = FindVisual(entry->Product->GetLocalizableName());
    hasClothes |= piece && piece->IsClothing();
    m_base.PutOn(piece);
  }
  if (hasClothes) UISystem::ShowToast(GetLocalizedValue("trainer_shop_bought"));  // names the wardrobe, where they can be put on
  m_touched.clear();
  panel().Celebrate();
  m_audio->PlayOneShot(sound);
}

void TrainerShopScreen::ShowBag() {
  constexpr float withButton = 168, without = 20;  // the room below the list
  int things = m_cart->GetProductCount();
  buy->SetActive(things > 0);
  count->SetText(std::to_string(things));
  ShowTotal(*m_cart, *gold, *gems);
  panel().SetFoot(things > 0 ? withButton : without, m_touched);
}
