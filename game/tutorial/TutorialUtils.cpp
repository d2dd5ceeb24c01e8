#include "game/tutorial/TutorialUtils.h"

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "game/base/Contexts.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/widgets/UIWindowBase.h"

Spotlight::Spotlight(TutorialUtils& utils, Ref<Object> element, Gesture gesture, Around around)
    : m_utils(&utils), m_element(element) {
  utils.HighLightElement(element.Get(), gesture, around);
}

Spotlight::~Spotlight() {
  if (m_utils) m_utils->DisableHighLight(m_element.Get());
}

void TutorialUtils::OnStart() {
  if (SceneContext* context = world().First<SceneContext>()) m_popupManager = context->injector().TryGet<IPopupManager>();
  if (UIWindowBase* window = world().First<UIWindowBase>()) m_exitQuestion = window->object->Get<Canvas>();
}

void TutorialUtils::HighLightElement(Object* element, Spotlight::Gesture gesture, Spotlight::Around around) {
  Lower();
  m_highlight = {element, element == nullptr, gesture, around};
  OnLateUpdate(0);
}

void TutorialUtils::DisableHighLight(Object* element) {
  if (!m_highlight || m_highlight->element.Get() != element) return;
  Lower();
  m_highlight.reset();
  OnLateUpdate(0);
}

void TutorialUtils::Lift(Object& element) {
  if (std::exchange(m_isLifted, true)) return;
  Canvas* own = element.Get<Canvas>();
  m_orderBefore = own ? std::optional(own->drawOrder()) : std::nullopt;
  (own ? *own : element.Add<Canvas>()).SetDrawOrder(liftedOrder);
}

void TutorialUtils::Lower() {
  if (!std::exchange(m_isLifted, false) || !m_highlight->element) return;
  Object& element = *m_highlight->element;
  Canvas& lifting = *element.Get<Canvas>();
  if (m_orderBefore) return lifting.SetDrawOrder(*m_orderBefore);
  if (Raycaster* raycaster = element.Get<Raycaster>()) world().Destroy(raycaster);
  world().Destroy(&lifting);
}

/// Whether it is visible on an open screen, without a popup above it.
bool TutorialUtils::IsInSight(const Object* element) const {
  if (!element || !element->IsActive() || (m_popupManager && m_popupManager->CurrentPopup())) return false;
  if (m_exitQuestion && m_exitQuestion->enabled()) return false;
  for (const Object* each = element; each; each = each->parent())
    if (const Canvas* canvas = each->Get<Canvas>(); canvas && !canvas->enabled()) return false;
  return true;
}

void TutorialUtils::OnLateUpdate(float) {
  hint->SetActive(IsInSight(m_hintIsAbout.Get()));
  bool isInSight = m_highlight && IsInSight(m_highlight->element.Get());
  bool isDark = m_highlight && m_highlight->around == Spotlight::Around::Dark;
  greyScreen->SetActive(isDark && (isInSight || m_highlight->isWhole));
  auto shows = [&](Spotlight::Gesture gesture) { return isInSight && m_highlight->gesture == gesture; };
  glow->SetActive(isInSight && isDark && !shows(Spotlight::Gesture::None));
  handPointer->SetActive(shows(Spotlight::Gesture::Tap));
  handDrag->SetActive(shows(Spotlight::Gesture::Drag));
  if (!isInSight) return Lower();
  if (isDark) Lift(*m_highlight->element);
  Follow(*handPointer);
  Follow(*handDrag);
}

/// Called in each frame, as elements may move. The hand is below the element, above it if there is no room, and left of it at the
/// screen's right edge.
void TutorialUtils::Follow(Object& hand) {
  std::array<Vec3, 4> corners = m_highlight->element->rect()->Corners();
  Vec2 low = corners[0], high = corners[2];
  Vec3 middle((low + high) / 2.f, 0);
  glow->transform.SetPosition(middle);
  float unit = float(TheCanvases().screen().y) / glow->parent()->rect()->height();
  glow->rect()->SetSize((high - low) / unit + Vec2(150));
  bool isLow = middle.y < 0.28f * float(TheCanvases().screen().y);
  bool isAtEdge = &hand == handPointer.Get() && middle.x + 150 * unit > float(TheCanvases().screen().x);
  hand.transform.SetPosition(middle);
  hand.transform.SetLocalScale({isAtEdge ? -1.f : 1.f, isLow ? -1.f : 1.f, 1});
}

void TutorialUtils::ShowTutorialHint(const std::string& key, const Object& about) {
  hintText->SetText(GetLocalizedValue(key));
  m_hintIsAbout = &about;
}

void TutorialUtils::HideTutorialHint() {
  m_hintIsAbout = nullptr;
  hint->SetActive(false);
}

/// Lets confetti fall for a few seconds.
void TutorialUtils::ShowFeast() {
  feast->SetActive(true);
  world().After(*feast, 6, [falling = feast] { falling->SetActive(false); });
}

void TutorialUtils::HideAll() {
  if (m_highlight) DisableHighLight(m_highlight->element.Get());
  HideTutorialHint();
  characterManager->Hide();
}
