#include "game/ui/shop/goods/UIItem.h"

#include "engine/animation/Animator.h"
#include "engine/assets/AssetStore.h"
#include "engine/objects/World.h"
#include "engine/ui/controls/Button.h"
#include "game/data/GameDataLookups.h"
#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"
#include "game/data/ShopElements.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/screens/ScreenNavigation.h"
#include "game/ui/shop/MonsterMallScreen/UIContainer.h"

void UIItem::Initialize(std::shared_ptr<ShopItem> entry) {
  m_entry = std::move(entry);
  GoodsLook look = LookOfGoods(*m_entry, *m_userData);
  nameLabel->SetText(look.name);
  m_kind = look.kind;
  subLabel->SetText(m_entry->Subtitle.empty() ? "" : GetLocalizedValue(m_entry->Name));
  itemImage->SetSprite(look.picture);
  candy->SetSprite(look.picture);
  object->Get<Image>()->SetSprite(Assets().Now<Sprite>("panels/card_" + look.card));
  auto* part = dynamic_cast<OfferItem*>(m_entry.get());
  quantityLabel->SetText(part && part->Quantity > 1 ? FormatText("x{0}", part->Quantity) : "");
  if (infoButton) infoButton->SetActive(ChestForSale(*m_entry));
  VanishAt(EndOfSale(*m_entry)).Forget();
  ShowTime();
  ShowMarks();
  itemImage->object->Get<Animator>()->SetEnabled(m_entry->Price == 0 && !IsInStore() && !m_entry->Bought);
  Refresh();
}

void UIItem::Refresh() {
  ShowMonster();
  UIElement::Refresh();
}

UIItem::State UIItem::Judge() const {
  if (!m_entry || m_entry->Bought) return State::Claimed;
  if (IsOwned(*m_entry, *m_userData)) return State::Owned;
  std::shared_ptr<MonsterData> eater = Eater();
  if (m_entry->ItemType == "EXP" && (!eater || MonsterHasExperienceToMaxLevel(*eater))) return State::NotNeeded;
  return IsInStore() ? JudgeStore(m_entry->ItemType != "GEMS_FIXED", int(m_entry->Price)) : State::ForSale;
}

void UIItem::ShowPrice() {
  int amount = int(m_entry->Price);
  if (m_entry->ItemType == "GEMS_FIXED") return ShowStorePrice(m_entry->ItemId, amount);
  if (IsInStore()) return ShowTicketPrice(amount);
  const ItemDefinition* item = InCatalog(m_entry->ItemId);
  auto standard = uint32_t(m_entry->StandardPrice);
  if (uint32_t listed = item ? item->PriceIn(m_entry->Currency) : 0) standard = listed;
  price->Show(m_entry->Currency, amount, amount && m_entry->ItemType != "EXP" ? int(standard) : 0);
}

void UIItem::ShowTime() {
  DateTime end = EndOf(*m_entry);
  auto* shelf = object->Above<UIContainer>();
  if (end == DateTime::min || (shelf && shelf->end() == end)) return;
  world().Instantiate(timeTemplate, &*object)->Get<UITimeLeft>()->Until(end);
}

void UIItem::ShowMarks() {
  mark->SetActive(m_entry->MostValue || m_entry->Popular);
  mark->Below<Label>(true)->SetText(GetLocalizedValue(m_entry->MostValue ? "flag_best" : "flag_popular"));
  extra->SetActive(m_entry->Extra > 0);
  extra->Below<Label>(true)->SetText("+" + GetLocalizedValueFormat("percent", m_entry->Extra));
}

std::shared_ptr<MonsterData> UIItem::Eater() const {
  return m_entry->ItemType == "EXP" ? EaterOf(m_entry->CustomData, *m_userData) : nullptr;
}

void UIItem::ShowMonster() {
  std::shared_ptr<MonsterData> eater = Eater();
  fed->SetActive(eater != nullptr);
  itemImage->object->SetActive(!eater);
  if (!eater) return;
  SetImageWithMonsterHead(monsterHead, eater->SelectedSkinData).Forget();
  const CurveData& curve = CurveAt(Tables().MonsterLevelUpCurves, Tables().MonsterDefs[eater->monsterRaceID]->levelUpCurve);
  progressBar->Initialize(int(MonsterData::GetCandyForCurrentLevel(eater->level, eater->totalCandy, curve)),
                          int(curve[eater->level + 1]), true, true);
}

void UIItem::OnExperienceGained(const std::map<std::string, int>& experience) {
  std::shared_ptr<MonsterData> eater = Eater();
  for (auto& [race, candy] : experience)
    if (eater && AreOfOneLine(eater->monsterRaceID.text(), race)) progressBar->AddValue(candy, 1, 0);
}

void UIItem::ShowInformation() {
  m_information->item = m_entry;
  object->Above<ScreenNavigation>()->OpenPopup("ShopInformationPopup");
}

void UIItem::Buy() {
  IMonsterMallService::CustomData request{IsFixed() ? std::pair{"Fixed_ItemID", m_entry->ItemId}
                                                    : std::pair{"UID", m_entry->UID}};
  if (m_entry->ItemType == "GEMS_FIXED") return Pay(m_mall->BuyGemsFixedBundleAsync(m_entry->ItemId, object)).Forget();
  if (IsInStore()) return Pay(m_mall->BuyRealMoneyItemAsync(request, int(m_entry->Price), object)).Forget();
  m_confirmation->question.request = request;
  m_confirmation->question.name = !m_kind.empty() ? m_kind : nameLabel->text().empty() ? subLabel->text() : nameLabel->text();
  m_confirmation->question.currency = m_entry->Currency;
  m_confirmation->question.price = int(m_entry->Price);
  m_confirmation->question.items = {m_entry};
  m_confirmation->question.end = EndOfSale(*m_entry);
  m_confirmation->question.instigator = object;
  m_confirmation->question.callback = [tile = Ref<UIItem>(this)](bool success) {
    if (tile) tile->OnBuyRequestProcessed(success);
  };
  object->Above<ScreenNavigation>()->OpenPopup("ShopConfirmationPopup");
}

void UIItem::OnBought() {
  m_entry->Bought = !IsFixed();
  Tell(m_entry->Name, {{m_entry->ItemType, m_entry->ItemId, ""}}, m_entry->Currency, m_entry->Price);
  if (m_entry->ItemId.starts_with("MonsterSkin_")) UISystem::ShowToast(GetLocalizedValue("mall_skin_hint"));
  if (m_entry->ItemId.starts_with("Egg_")) UISystem::ShowToast(GetLocalizedValue("mall_egg_hint"));
}
