#include "game/ui/trainer/SampleDressing.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "engine/device/Files.h"
#include "engine/ui/Canvases.h"
#include "game/data/GameDataManager.h"
#include "game/data/GameIcons.h"
#include "game/data/LocalizationManager.h"

namespace {
std::vector<SamplePiece> Colours(const std::vector<Colour>& options, const std::string& tag) {
  std::vector<SamplePiece> pieces;
  for (const Colour& colour : options)
    pieces.push_back({"color_" + std::to_string(pieces.size()), tag, int(pieces.size()), colour, {}});
  return pieces;
}

/// As much as the sample game's backend asks.
std::shared_ptr<const Product> Sell(const std::string& id, const std::string& tag) {
  static const CatalogExported offers = [] {
    CatalogExported read;
    ReadJson(ReadFile("content/BackendData/SyncedData/catalog.json"), read).ThrowIfAny();
    return read;
  }();
  auto product = std::make_shared<SingleItem>();
  product->Id = product->ItemId = id;
  product->Tag = tag;
  auto sold = std::ranges::find(offers.Catalog, id, &ItemDefinition::ItemId);
  if (sold == offers.Catalog.end()) return product;
  for (auto& [code, amount] : sold->VirtualCurrencyPrices)
    product->Prices.push_back({amount, code == "GC" ? Currency::GOLD : Currency::GEMS});
  return product;
}

/// Something to save for in the middle of each row, while there is any.
std::vector<SamplePiece> Display(const std::vector<SamplePiece>& pieces) {
  std::vector<SamplePiece> shown, showpieces;
  for (const SamplePiece& piece : pieces)
    (piece.product->Prices[0].Currency == Currency::GEMS || piece.product->Prices[0].Amount >= 650 ? showpieces : shown)
        .push_back(piece);
  for (size_t i = 0; i < showpieces.size(); i++)
    shown.insert(shown.begin() + long(std::min(shown.size(), 3 * i + 1)), showpieces[showpieces.size() - 1 - i]);
  return shown;
}
}  // namespace

std::string TextOf(const TotalPrice& total, const UserData& player) {
  std::string text;
  for (auto& [currency, amount] : total) {
    bool isGold = currency == Currency::GOLD, isTooMuch = int(amount) > (isGold ? player.Gold() : player.Gems());
    std::string digits = std::to_string(amount);
    for (int i = int(digits.size()) - 3; i > 0; i -= 3) digits.insert(size_t(i), " ");
    std::string part = digits + " <sprite=\"ui_icons\" index=" + (isGold ? "1" : "0") + "> ";
    text += isTooMuch ? "<color=#ff5a5a>" + part + "</color>" : part;
  }
  return text;
}

void SampleCategory::Choose() { object->Above<SampleDressingRoom>()->GoToCategory(*this); }

Task<> SampleDressingRoom::OnOpen() {
  m_cart->Clear();
  GameDataManager& data = GameDataManager::Instance();
  if (data.TrainerVisualDefs.empty() || !data.TrainerColorOptions) {
    Task<bool> loading = data.LoadGameAssets();
    co_await loading;
  }
  const CharacterConfig& look = m_userData->CharacterConfig;
  m_skin = isNew ? data.Defaults->Skin_Female : look.Skin;
  std::shared_ptr<Outfit> worn = isNew ? nullptr : look.GetCurrentOutfit();
  bool isGirl = m_skin.gender == Gender::FEMALE;
  m_outfits.fill(worn ? *worn : isGirl ? data.Defaults->DefaultOutfit_Female : data.Defaults->DefaultOutfit_Male);
  if (!presets.empty())
    m_outfits = {{m_outfits[0],
                  OutfitOf({"shirt_stripes", "trousers_jeans", "socks_sky", "shoes_sky"}),
                  OutfitOf({"shirt_plain", "jacket_hoodie_sky", "trousers_plain", "shoes_hightops"}),
                  OutfitOf({"shirt_office", "trousers_shadow", "shoes_boots"}),
                  {}}};
  loading->SetActive(true);
  Task<> dressing = trainer->Initialize(m_skin, m_outfits[0]);
  co_await dressing;
  loading->SetActive(false);
  GoToCategory(*categories->Below<SampleCategory>());
  trainer->OnVisualsChangedEvent.Connect(this, [this] { Refresh(); });
  trainer->SkinColorPostChangeEvent.Connect(this, [this] { Refresh(); });
  trainer->IrisColorPostChangeEvent.Connect(this, [this] { Refresh(); });
  if (!presets.empty()) presets[0]->SetInteractable(false);
  Refresh();
  ShowCart();
}

Outfit SampleDressingRoom::OutfitOf(std::initializer_list<const char*> pieces) const {
  Outfit made;
  for (const char* piece : pieces)
    made.equippedClothes.push_back((m_skin.gender == Gender::FEMALE ? "f_" : "m_") + std::string(piece));
  return made;
}

void SampleDressingRoom::OnClose() {
  m_cart->Clear();
  if (m_category && !IsShop()) KeepLook();
}

void SampleDressingRoom::KeepLook() {
  CharacterConfig& look = m_userData->CharacterConfig;
  look.Skin = trainer->Skin();
  OutfitConfig& outfits = look.Skin.gender == Gender::FEMALE ? look.FemaleOutfitConfig : look.MaleOutfitConfig;
  outfits.SetCurrentOutfit(std::make_shared<Outfit>(trainer->Outfit()));
  m_userData->OnUserdDataChangedEvent();
}

void SampleDressingRoom::GoToCategory(SampleCategory& category) {
  m_category = &category;
  ShowName("");
  for (SampleCategory* other : categories->AllBelow<SampleCategory>())
    other->object->Get<Button>()->SetInteractable(other != &category);
  m_isNear = kind == SampleRoomKind::Body || category.tags.front() == "HAIRS" || category.tags.front() == "EYEBROWS";
  ShowZoom();
  orbit->SetDesiredHeightZoomRot(category.height, m_isNear ? category.zoom : 0, 0);
  Fill();
}

void SampleDressingRoom::Fill() {
  const std::string& tag = m_category->tags.front();
  bool isColour = tag == "SKIN" || tag == "IRIS";
  pieces->SetCellTemplate(isColour ? colourCell : tag == "GENDER" ? genderCell : cell, tag == "GENDER" ? 2 : 3);
  pieces->SetCellData(PiecesOf(*m_category));
}

std::vector<SamplePiece> SampleDressingRoom::PiecesOf(const SampleCategory& category) const {
  GameDataManager& data = GameDataManager::Instance();
  const std::string& tag = category.tags.front();
  if (tag == "GENDER") return {{"female_gender", tag, 1, {}, {}}, {"male_gender", tag, 0, {}, {}}};
  if (tag == "SKIN") return Colours(data.TrainerColorOptions->skinColorOptions, tag);
  if (tag == "IRIS") return Colours(data.TrainerColorOptions->irisColorOptions, tag);
  std::vector<SamplePiece> found;
  for (const VisualDef& def : data.TrainerVisualDefs) {
    bool isGuides = std::ranges::any_of(def->CustomTags, [](auto& custom) { return custom.starts_with("Zazeda"); });
    if (isGuides || def->gender != trainer->Skin().gender || !std::ranges::count(category.tags, def->categoryTag)) continue;
    SamplePiece piece{def->Id, def->categoryTag, 0, {}, {}};
    if (IsShop()) piece.product = Sell(def->Id, def->categoryTag);
    piece.isOwned = kind == SampleRoomKind::Body || def->Id == m_skin.hairId ||
                    std::ranges::count(m_outfits[0].equippedClothes, def->Id) || found.size() % 4 == (IsShop() ? 2 : 0) ||
                    (!IsShop() && found.size() % 4 != 3);
    piece.isOwned |= m_bought.contains(def->Id);
    if (IsShop() && (piece.product->Prices.empty() || piece.product->Prices[0].Amount == 0)) continue;  // not for sale
    found.push_back(piece);
  }
  if (IsShop()) return Display(found);
  std::ranges::stable_partition(found, &SamplePiece::isOwned);
  return found;
}

bool SampleDressingRoom::Wears(const SamplePiece& piece) const {
  if (piece.tag == "GENDER") return int(trainer->Skin().gender) == piece.number;
  if (piece.tag == "SKIN") return trainer->Skin().skinColorIndex == piece.number;
  if (piece.tag == "IRIS") return trainer->Skin().eyesColorIndex == piece.number;
  return trainer->IsVisualEquipped(piece.id);
}

Task<> SampleDressingRoom::Change(SamplePiece piece) {
  if (piece.tag == "GENDER") return trainer->SetGender(Gender(piece.number));
  if (piece.tag == "SKIN") return trainer->SetSkinColor(piece.number);
  if (piece.tag == "IRIS") {
    trainer->SetEyesColor(piece.number);
    return DoneTask();
  }
  return Wears(piece) && kind != SampleRoomKind::Body ? trainer->UnequipVisual(piece.id) : trainer->EquipVisual(piece.id);
}

Task<> SampleDressingRoom::PutOn(SamplePiece piece) {
  if (piece.product && HasInCart(piece)) {
    m_cart->RemoveProduct(*piece.product, true);
  } else if (piece.product) {
    for (const ShoppingCart::Entry& entry : std::vector(m_cart->GetProducts()))
      if (entry->Product->Tag == piece.tag) m_cart->RemoveProduct(*entry->Product, false);
    m_cart->AddProduct(piece.product);
    m_cart->GetProducts().back()->ChosenCurrency = piece.product->Prices.front().Currency;
  }
  Task<> changing = Change(piece);
  Task<> done = m_blocking->BlockUserInteractionWhile(key(), changing, {});
  co_await done;
  ShowName(Wears(piece) ? GetLocalizedValue(piece.id) : "");
  if (Wears(piece)) React();
  ShowCart();
  KeepInSight(piece.id);
}

Task<> SampleDressingRoom::TakeAnyLook() {
  ::Skin skin = trainer->Skin();
  for (SampleCategory* category : categories->AllBelow<SampleCategory>()) {
    std::vector<SamplePiece> all = PiecesOf(*category);
    const SamplePiece& any = all[size_t(Random().Whole(0, int(all.size()) - 1))];
    if (any.tag == "SKIN") skin.skinColorIndex = any.number;
    if (any.tag == "IRIS") skin.eyesColorIndex = any.number;
    if (any.tag == "HAIRS") skin.hairId = any.id;
    if (any.tag == "EYEBROWS") skin.eyebrowsId = any.id;
    if (any.tag == "EYES") skin.eyesId = any.id;
    if (any.tag == "MOUTHS") skin.mouthId = any.id;
  }
  Task<> changing = trainer->SetSkin(skin);
  Task<> done = m_blocking->BlockUserInteractionWhile(key(), changing, {});
  co_await done;
  ShowName("");
  React();
}

/// On the list's ribbon, where the room's own name stands until something is chosen.
void SampleDressingRoom::ShowName(std::string_view name) {
  selection->SetText(name);
  roomName->SetActive(name.empty());
}

/// A little hop, and sparks where something is new.
void SampleDressingRoom::React() {
  Object& figure = *trainer->object;
  Tween(*trainer, 0, 1, 0.32f, [&figure](float share) {
    float squeeze = std::sin(share * 9.42f) * (1 - share) * 0.07f;
    figure.transform.SetLocalScale({1 + squeeze, 1 - squeeze, 1 + squeeze});
  });
  sparkles->object->transform.SetLocalPosition({0, m_category->height, 0.25f});
  sparkles->Restart();
}

void SampleDressingRoom::Zoom() {
  m_isNear = !m_isNear;
  ShowZoom();
  orbit->SetDesiredHeightZoomRot(m_category->height, m_isNear ? m_category->zoom : 0, 0);
}

void SampleDressingRoom::Celebrate() {
  KeepLook();
  for (const ShoppingCart::Entry& entry : m_cart->GetProducts()) m_bought.insert(entry->Product->Id);
  m_cart->Clear();
  trainer->PlayAnimation("BattleIntro");
  sparkles->object->transform.SetLocalPosition({0, 0.9f, 0.25f});
  sparkles->Restart();
  sparkles->Emit(30);
  ShowCart();
  Fill();
}

void SampleDressingRoom::ShowZoom() {
  Object& button = *object->Find("Zoom");
  button.SetActive(m_category->zoom > 0);
  button.Find("Icon")->Get<Image>()->SetSprite(Assets().Now<Sprite>(m_isNear ? "ui_icons/zoom_out" : "ui_icons/zoom"));
}

void SampleDressingRoom::ChoosePreset(int slot) {
  ShowName("");
  m_outfits[size_t(m_preset)] = trainer->Outfit();
  m_preset = slot;
  for (size_t i = 0; i < presets.size(); i++) presets[i]->SetInteractable(int(i) != slot);
  trainer->ChangeToOutfit(m_outfits[size_t(slot)]).Forget();
}

void SampleDressingRoom::ShowCart() {
  Object* buy = object->Find("Buy");
  if (!buy) return;
  bool isAny = m_cart->GetProductCount() > 0;
  buy->SetActive(isAny);
  buy->Find("Count")->Get<Label>()->SetText(std::to_string(m_cart->GetProductCount()));
  buy->Find("Sum")->Get<Label>()->SetText(TextOf(m_cart->GetTotalPrice(), *m_userData));
  Rect& list = *pieces->object->rect();
  list.SetOffsets({list.offsetMin().x, isAny ? 168 : 20}, list.offsetMax());
}

/// The list has become shorter under the finger when the first thing lies in the cart.
void SampleDressingRoom::KeepInSight(const std::string& id) {
  Object* touched = pieces->object->Find(id);
  if (!touched) return;
  LayoutNow(*pieces->object);
  auto& scroll = *pieces->object->Get<ScrollView>();
  std::array<Vec3, 4> view = scroll.viewport()->rect()->Corners(), content = scroll.content()->rect()->Corners();
  float below = view[0].y - touched->rect()->Corners()[0].y, hidden = (content[2].y - content[0].y) - (view[2].y - view[0].y);
  if (below > 0 && hidden > 0) scroll.SetPosition(1, Clamp01(scroll.position().y - below / hidden));
}

/// Each by its most striking piece.
void SampleDressingRoom::ShowPresets() {
  for (size_t i = 0; i < presets.size(); i++) {
    const std::vector<std::string>& worn = int(i) == m_preset ? trainer->Outfit().equippedClothes : m_outfits[i].equippedClothes;
    std::string shown;
    for (const char* kind : {"_shirt_", "_jacket_"})
      for (const std::string& id : worn)
        if (id.find(kind) != id.npos) shown = id;
    Ref<Image> picture = presets[i]->object->Find("Piece")->Get<Image>();
    if (!shown.empty()) ShowWhenLoaded(picture, GetThumbnailForClothing(shown)).Forget();
  }
}

void SampleDressingRoom::Refresh() {
  pieces->ReloadData(false);
  ShowPresets();
}

void SamplePieceCell::UpdateContent(const SamplePiece& piece) {
  object->name = piece.id;
  m_piece = piece;
  if (piece.paint) {
    picture->SetColor(*piece.paint);
  } else {
    ShowWhenLoaded(picture, GetThumbnailForClothing(piece.id)).Forget();
    if (shadow) ShowWhenLoaded(shadow, GetThumbnailForClothing(piece.id)).Forget();
  }
  if (name) name->SetText(GetLocalizedValue(piece.id));
  if (piece.product && price) {
    const Price& cost = piece.product->Prices.front();
    price->SetText(std::to_string(cost.Amount));
    icon->SetSprite(Assets().Now<Sprite>(cost.Currency == Currency::GOLD ? "ui_icons/coin" : "ui_icons/gem"));
  }
  ShowState();
}

void SamplePieceCell::ShowState() {
  auto& room = *object->Above<SampleDressingRoom>();
  bool wears = room.Wears(m_piece), hasInCart = room.HasInCart(m_piece), isMine = m_piece.isOwned;
  auto show = [](const Ref<Object>& part, bool on) {
    if (part) part->SetActive(on);
  };
  show(chosen, room.IsShop() ? hasInCart : wears);
  show(worn, wears && !hasInCart);
  show(inCart, hasInCart);
  show(foot, !isMine);
  show(owned, isMine);
  show(locked, !isMine && !room.IsShop());
  if (shadow) shadow->object->SetActive(!isMine && !room.IsShop());
  picture->SetEnabled(isMine || room.IsShop());
  object->Get<Button>()->SetInteractable(room.IsShop() ? !isMine : isMine);
}

void SamplePieceCell::Choose() { object->Above<SampleDressingRoom>()->Choose(m_piece); }
