#include "tools/gallery/Gallery.h"

#include <algorithm>

#include "engine/assets/AssetStore.h"
#include "engine/device/App.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/layout/Grid.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/registry/ScreenCheck.h"

namespace {
constexpr int columns = 4, rows = 3, templatesOnPage = columns * rows;

std::vector<std::string> Below(const std::string& folder) {
  std::vector<std::string> addresses;
  for (const CatalogueEntry* entry : Assets().catalogue.Below(folder, {"template"})) addresses.push_back(entry->address);
  std::ranges::sort(addresses);
  return addresses;
}

std::string NameOfAddress(const std::string& address) { return address.substr(address.rfind('/') + 1); }

/// Turns "HomeScreen" into "Home Screen", which fits on a button.
std::string InWords(const std::string& name) {
  std::string words;
  for (char letter : name) {
    if (letter >= 'A' && letter <= 'Z' && !words.empty()) words += ' ';
    words += letter;
  }
  return words;
}

Object& AddFill(std::string name, Object& parent) {
  Object& made = *parent.world().Create(std::move(name), &parent);
  made.NeedRect().SetInsets(0, 0, 0, 0);
  return made;
}

/// Places a sample in the middle. If it would fill its parent, it gets the size of its content.
void PlaceInMiddle(Object& sample) {
  Rect& rect = *sample.rect();
  Vec2 size = rect.sizeDelta();
  for (int axis : {0, 1}) {
    if (rect.anchorMin()[axis] == rect.anchorMax()[axis]) continue;
    size[axis] = axis == 0 ? 260 : 176;
    for (Object* child : sample.Children())
      if (child->rect()->anchorMin() == child->rect()->anchorMax())
        size[axis] = std::max(size[axis], child->rect()->size()[axis] * 1.2f);
  }
  rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect.SetPivot({0.5f, 0.5f});
  rect.SetSize(size);
  rect.SetPosition({0, 0});
}

/// Shows a sample on a card, small enough for it, with its name below.
void AddSample(const std::string& address, Object& cell) {
  Image& card = cell.Add<Image>();
  card.SetSprite(Assets().Now<Sprite>("panels/inset"));
  card.SetType(ImageType::Sliced);
  card.SetColor({0.9f, 0.84f, 0.78f, 1});  // light and dark samples can both be seen on it
  Object& room = AddFill("Room", cell);
  room.rect()->SetInsets(36, 40, 36, 56);
  Object& sample = *cell.world().Instantiate(Assets().Now<TemplateData>(address), &room);
  PlaceInMiddle(sample);
  LayoutNow(sample);
  Vec2 size = sample.rect()->size(), free = room.rect()->size();
  sample.transform.SetLocalScale(std::min({1.f, free.x / size.x, free.y / size.y}));
  Object& caption = *cell.world().Create("Name", &cell);
  caption.rect()->SetAnchors({0, 0}, {1, 0});
  caption.rect()->SetOffsets({0, 8}, {0, 52});
  Label& label = caption.Add<Label>();
  label.SetText(NameOfAddress(address) + (sample.Below<Graphic>() ? "" : " (draws nothing)"));
  label.SetFontSize(28);
  label.SetColor({0.3f, 0.2f, 0.35f, 1});
  label.SetAlign(TextAlign::Center, TextPlace::Middle);
}
}  // namespace

std::vector<std::string> Gallery::Pages() {
  std::vector<std::string> pages;
  for (const std::string& address : Below("gallery/"))
    if (address != "gallery/Home") pages.push_back(NameOfAddress(address));
  for (size_t first = 0; first < Below("shared/").size(); first += templatesOnPage)
    pages.push_back("Templates_" + std::to_string(first / templatesOnPage + 1));
  for (const std::string& scene : Below("scenes/")) pages.push_back(scene);
  pages.push_back("Menu");
  for (const RegisteredScreen& screen : RegisteredScreens()) pages.push_back(screen.address);
  return pages;
}

void Gallery::OnCreate() {
  m_home = object->Find("Home");
  if (std::ranges::count(App().arguments, "--safe")) world().Named("Device", true)->SetActive(true);
  Object& buttons = *object->Find("Pages");
  Template button = Assets().Now<TemplateData>("shared/TextButton");
  for (const std::string& page : Pages()) {
    Object& made = *world().Instantiate(button, &buttons, [&](Object& copy) { copy.name = NameOfAddress(page); });
    made.Below<Label>()->SetText(InWords(NameOfAddress(page)));
    made.Get<Button>()->click.Connect(this, [this, page] { Open(page); });
  }
}

void Gallery::Open(std::string page) {
  world().Destroy(m_page);
  m_home->SetActive(false);
  if (page == "Menu" || FindScreen(page)) {
    m_page = &AddFill(page, *object);
    m_menu = std::make_unique<SampleMenu>(page == "Menu" ? "menu/Menu" : "SampleMenu");
    UISystem::Init().Forget();
    if (page != "Menu") m_menu->Open(page).Forget();
  } else if (page.starts_with("scenes/")) {
    m_page = world().Instantiate(Assets().Now<TemplateData>(page));
  } else if (page.starts_with("Templates_")) {
    m_page = &AddFill(page, *object);
    AddTemplates(*m_page, size_t(std::stoi(page.substr(page.find('_') + 1)) - 1) * templatesOnPage);
  } else {
    m_page = world().Instantiate(Assets().Now<TemplateData>(page.find('/') == page.npos ? "gallery/" + page : page), object);
  }
}

void Gallery::Stay(std::string page) {
  m_stays = true;
  Open(std::move(page));
}

void Gallery::AddTemplates(Object& page, size_t first) {
  LayoutNow(page);  // it has no size before this
  Grid& grid = page.Add<Grid>();
  Vec2 room = page.rect()->size();
  constexpr int gap = 20;
  grid.SetCellSize((room - Vec2(gap)) / Vec2(columns, rows) - Vec2(gap));
  grid.SetConstraint(GridConstraint::FixedColumnCount, columns);
  grid.SetSpacing({gap, gap});
  grid.SetPadding({gap, gap, gap, gap});
  std::vector<std::string> addresses = Below("shared/");
  for (size_t i = first; i < std::min(first + templatesOnPage, addresses.size()); i++)
    world().Create(NameOfAddress(addresses[i]) + "Cell", &page);
  LayoutNow(page);
  for (size_t i = 0; i < page.childCount(); i++) AddSample(addresses[first + i], *page.Child(i));
}

void Gallery::OnUpdate(float) {
  if (std::ranges::count(App().arguments, "--long")) LengthenTexts();
  if (!m_page || m_stays || !Keys(KeyCode::Escape).pressed) return;
  m_menu.reset();
  world().Destroy(m_page);
  m_home->SetActive(true);
}
