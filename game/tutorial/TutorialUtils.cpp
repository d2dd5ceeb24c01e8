#include "game/tutorial/TutorialUtils.h"

#include "engine/objects/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Canvases.h"
#include "game/data/LocalizationManager.h"

Spotlight::Spotlight(TutorialUtils& utils, Ref<Object> element, Gesture gesture) : m_utils(&utils), m_element(element) {
  utils.HighLightElement(element.Get(), gesture);
}

Spotlight::~Spotlight() {
  if (m_utils) m_utils->DisableHighLight(m_element.Get());
}

void TutorialUtils::HighLightElement(Object* element, Spotlight::Gesture gesture) {
  DisableHighLight(m_highlighted.Get());
  m_highlighted = element;
  m_gesture = element ? gesture : Spotlight::Gesture::None;
  greyScreen->SetActive(true);
  if (!element) return;
  Canvas* own = element->Get<Canvas>();
  m_orderBefore = own ? std::optional(own->drawOrder()) : std::nullopt;
  (own ? *own : element->Add<Canvas>()).SetDrawOrder(liftedOrder);
}

void TutorialUtils::DisableHighLight(Object* element) {
  if (m_highlighted.Get() != element) return;
  greyScreen->SetActive(false);
  m_gesture = Spotlight::Gesture::None;
  m_highlighted = nullptr;
  Canvas* lifting = element ? element->Get<Canvas>() : nullptr;
  if (!lifting) return;
  if (m_orderBefore) return lifting->SetDrawOrder(*m_orderBefore);
  if (Raycaster* raycaster = element->Get<Raycaster>()) world().Destroy(raycaster);
  world().Destroy(lifting);
}

void TutorialUtils::OnLateUpdate(float) {
  bool isSeen = m_highlighted && m_highlighted->IsActive() && m_gesture != Spotlight::Gesture::None;
  glow->SetActive(isSeen);
  handPointer->SetActive(isSeen && m_gesture == Spotlight::Gesture::Tap);
  handDrag->SetActive(isSeen && m_gesture == Spotlight::Gesture::Drag);
  if (!isSeen) return;
  Follow(*handPointer);
  Follow(*handDrag);
}

/// Elements may move, and the hand shows from above where there is no room below.
void TutorialUtils::Follow(Object& hand) {
  std::array<Vec3, 4> corners = m_highlighted->rect()->Corners();
  Vec2 low = corners[0], high = corners[2];
  Vec3 middle((low + high) / 2.f, 0);
  glow->transform.SetPosition(middle);
  float unit = float(TheCanvases().screen().y) / glow->parent()->rect()->height();
  glow->rect()->SetSize((high - low) / unit + Vec2(150));
  bool isLow = middle.y < 0.28f * float(TheCanvases().screen().y);
  hand.transform.SetPosition(middle);
  hand.transform.SetLocalScale({1, isLow ? -1.f : 1.f, 1});
}

void TutorialUtils::ShowTutorialHint(const std::string& key) {
  hintText->SetText(GetLocalizedValue(key));
  hint->SetActive(true);
}

void TutorialUtils::HideAll() {
  DisableHighLight(m_highlighted.Get());
  greyScreen->SetActive(false);
  HideTutorialHint();
  characterManager->Hide();
}
