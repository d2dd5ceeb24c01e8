#include "game/ui/shop/MonsterMallScreen/UIShopScreen_new.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "engine/objects/World.h"
#include "game/base/AudioManager.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/shop/MonsterMallScreen/UIContainer.h"
#include "game/ui/shop/goods/UIItem.h"
#include "game/ui/shop/goods/UIOffer.h"
#include "game/ui/shop/goods/UIRegistrationOffer.h"

namespace {
float LeftOf(const Object& thing) { return thing.rect()->Corners()[0].x; }
float RightOf(const Object& thing) { return thing.rect()->Corners()[2].x; }
}  // namespace

void UIShopTabButton::Initialize(const std::string& name, std::string_view colour, Ref<UIShopScreen_new> screen, int section) {
  nameLabel->SetText(GetLocalizedValue(name));
  object->Get<Image>()->SetSprite(Assets().Now<Sprite>("mall/way_" + std::string(colour)));
  object->Get<Button>()->click.Connect(this, [screen, section] { screen->GoToMainDivision(section); });
}

Task<> UIShopScreen_new::OnOpen() {
  OnResize();
  m_mall->ShopReceivedEvent.Connect(this, [this](std::shared_ptr<Shop> shop) { ShowShop(DoneTask(shop)).Forget(); });
  m_controller->SectionWantedEvent.Connect(this, [this] {
    if (m_shown && TakeWish()) GoToResourcesSection();
  });
  return ShowShop(m_mall->GetShop());
}

bool UIShopScreen_new::TakeWish() { return std::exchange(m_model->SectionToShowOnOpen, "") == "Resources"; }

void UIShopScreen_new::OnClose() {
  m_mall->ShopReceivedEvent.Disconnect(this);
  m_controller->SectionWantedEvent.Disconnect(this);
  if (m_model) TakeWish();  // it is still there if no goods have come
  EnableUserInput();
}

void UIShopScreen_new::Celebrate(const Object& tile, std::string_view sound) {
  std::array<Vec3, 4> corners = tile.rect()->Corners();
  stars->transform.SetPosition((corners[0] + corners[2]) / 2.f);
  stars->SetActive(false);
  stars->SetActive(true);
  m_audio->PlayOneShot(sound);
}

void UIShopScreen_new::TryAgain() {
  m_mall->Initialize().Forget();
  ShowShop(m_mall->GetShop()).Forget();
}

Task<> UIShopScreen_new::ShowShop(Task<std::shared_ptr<Shop>> request) {
  Latest::Ticket newest = m_builds.Begin();
  loadingCover->SetActive(ContentRoot->childCount() == 0);
  closedNote->SetActive(false);
  std::shared_ptr<Shop> shop = co_await request;
  co_await Until([this] { return !blockingCover->IsActive(); });  // the goods must not change during a purchase
  if (!newest) co_return;
  if (shop) co_await Build(shop, newest);
  if (!newest) co_return;
  loadingCover->SetActive(false);
  closedNote->SetActive(!shop);
  if (!shop) co_return;
  co_await NextFrame();  // what was built while the screen was closed has no places until then
  if (!newest) co_return;
  if (TakeWish()) strip->SetPosition(0, PlaceOf(int(ContentRoot->childCount()) - 1));
  OnWalked(strip->position());
  shop->newOfferAdded = shop->newItemAdded = shop->newDailyRotation = false;
  m_controller->OnOffersAndItemsViewedStateChangedEvent();
}

Task<> UIShopScreen_new::Build(std::shared_ptr<Shop> shop, Latest::Ticket newest) {
  if (shop == m_shown) co_return;              // nothing has changed
  if (m_shown) m_standing = WhereOneStands();  // else the street is only half built, as newer goods came meanwhile
  m_shown = nullptr;
  std::vector<Object*> old = ContentRoot->Children(), ways = TabsRoot->Children();
  auto nameOfWay = [](auto& section) { return section->Name + "Way"; };
  bool isSameStreet =
      std::ranges::equal(ways, shop->Children, {}, &Object::name, nameOfWay);  // whose signs may be under a finger
  if (!isSameStreet) old.insert(old.end(), ways.begin(), ways.end());
  for (Object* each : old) world().Destroy(each);
  for (m_section = 0; size_t(m_section) < shop->Children.size(); m_section++) {
    AddSection(shop->Children[size_t(m_section)], m_section);
    co_await NextFrame();  // each section is built in a frame of its own
    if (!newest) co_return;
    loadingCover->SetActive(false);
  }
  GoBackTo(m_standing);
  m_shown = shop;
}

std::vector<Object*> UIShopScreen_new::Stalls() const {
  std::vector<Object*> stalls;
  for (Object* section : ContentRoot->Children())
    for (Object* stall : section->Children()) stalls.push_back(stall);
  return stalls;
}

UIShopScreen_new::Standing UIShopScreen_new::WhereOneStands() {
  if (!m_walk.Running()) m_goal = -1;
  float edge = LeftOf(*strip->viewport());
  for (Object* stall : Stalls())
    if (RightOf(*stall) > edge) return {strip->position().x, stall->name, edge - LeftOf(*stall)};
  return {strip->position().x};
}

void UIShopScreen_new::GoBackTo(const Standing& standing) {
  if (m_goal >= 0) return GoToMainDivision(m_goal);
  std::vector<Object*> stalls = Stalls();
  auto same = std::ranges::find(stalls, standing.stall, [](Object* stall) { return stall->name; });
  strip->SetPosition(0, same == stalls.end() ? standing.place : PlaceAt(LeftOf(**same) + standing.way));
}

Object& UIShopScreen_new::Make(const Template& source, Object& parent, const std::string& name) {
  return *world().Instantiate(source, &parent, [&](Object& copy) {
    if (!name.empty()) copy.name = name;
    m_sceneInjector->InjectAllComponents(copy);
  });
}

void UIShopScreen_new::AddSection(const std::shared_ptr<Element>& node, int index) {
  const Element& section = *node;
  Object& made = Make(sectionTemplate, *ContentRoot, section.Name);
  if (TabsRoot->childCount() <= size_t(index))
    Make(tabTemplate, *TabsRoot, section.Name + "Way").Get<UIShopTabButton>()->Initialize(section.Name, Colour(), this, index);
  if (typeid(section) != typeid(Element)) return Add(node, made);  // the section itself is a stall, or has goods without one
  for (const std::shared_ptr<Element>& child : section.Children) Add(child, made);
}

template <class Tile, class Entry>
bool UIShopScreen_new::AddTile(const Template& source, const std::shared_ptr<Element>& node, Object& parent) {
  const Element& element = *node;
  if (typeid(element) != typeid(Entry)) return false;
  auto* item = dynamic_cast<ShopItem*>(node.get());
  Make(source, parent, item ? item->ItemId : node->Name).template Get<Tile>()->Initialize(std::static_pointer_cast<Entry>(node));
  return true;
}

void UIShopScreen_new::Add(const std::shared_ptr<Element>& node, Object& parent) try {
  Object* inside = &parent;
  if (auto* shelf = dynamic_cast<Container*>(node.get())) {
    UIContainer& stall = *Make(containerTemplate, parent, node->Name).Get<UIContainer>();
    stall.Initialize(*shelf, Colour());
    inside = &stall.Goods();
  }
  AddTile<UIOffer, Offer>(offerTemplate, node, parent) || AddTile<UIItem, SmallItem>(smallItemTemplate, node, parent) ||
      AddTile<UIItem, BigItem>(bigItemTemplate, node, parent) ||
      AddTile<UIRegistrationOffer, RegistrationOffer>(registrationTemplate, node, parent);
  for (const std::shared_ptr<Element>& child : node->Children) Add(child, *inside);
} catch (const std::exception& failure) {  // a wrong entry must not close the whole mall
  LogError("the mall can't show {}: {}", node->Name, failure.what());
}

float UIShopScreen_new::PlaceAt(float left) const {
  const Object &all = *strip->content(), &view = *strip->viewport();
  float hidden = RightOf(all) - LeftOf(all) - (RightOf(view) - LeftOf(view));
  return hidden <= 0 ? 0 : Clamp01((left - LeftOf(all)) / hidden);
}

float UIShopScreen_new::PlaceOf(int section) const { return PlaceAt(LeftOf(*ContentRoot->Child(size_t(section)))); }

void UIShopScreen_new::GoToMainDivision(int index) {
  m_walk.Cancel();
  m_goal = index;
  if (index < 0 || size_t(index) >= ContentRoot->childCount()) return;  // Build() goes there when that section is ready
  strip->Stop();
  float from = strip->position().x, to = PlaceOf(index);
  m_walk = Tween(*this, from, to, 0.25f + 0.5f * std::abs(to - from), [this](float place) { strip->SetPosition(0, place); });
  m_walk.SetEase(Ease::OutCubic);
}

void UIShopScreen_new::OnWalked(Vec2 position) {
  street->transform.SetLocalRotation(TurnAbout({0, 1, 0}, glm::mix(turns.x, turns.y, Clamp01(position.x))));
  int here = 0;
  for (int i = 0; i < int(ContentRoot->childCount()); i++)
    if (PlaceOf(i) <= position.x + 0.01f) here = i;
  for (size_t i = 0; i < TabsRoot->childCount(); i++) TabsRoot->Child(i)->Get<UIShopTabButton>()->SetHere(int(i) == here);
}

void UIShopScreen_new::OnResize() {
  if (strip && strip->content())
    strip->content()->transform.SetLocalScale(std::min(strip->object->rect()->size().y / height, largest));
}
