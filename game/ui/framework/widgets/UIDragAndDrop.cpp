#include "game/ui/framework/widgets/UIDragAndDrop.h"

#include "engine/objects/World.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/base/AudioManager.h"
#include "game/base/ScreenPlaces.h"
#include "game/contracts/IMenuRoot.h"
#include "game/ui/framework/widgets/GraphicIgnoreRaycast.h"

void UIDragAndDrop::OnBeginDrag(const PointerEvent& event) {
  m_dragCancelled = false;
  OnDrag(event);
}

void UIDragAndDrop::OnDrag(const PointerEvent& event) {
  if (m_dragCancelled) return;
  if (!m_isBeingDragged) {
    if (glm::distance(event.position, event.pressPosition) < m_longPressDistanceThreshold) return;
    PickUp(event);
  }
  SetScreenPosition(*object, event.position);
}

void UIDragAndDrop::OnEndDrag(const PointerEvent& event) {
  if (!m_isBeingDragged) return;
  m_isBeingDragged = false;
  if (event.below) {
    if (IReceiveDrop* receiver = event.below->Above<IReceiveDrop>())
      receiver->OnReceiveDrop(*object);
    else
      AudioManager::Instance().PlayOneShot("NotEnoughGoldGems");
  }
  onEndDrag(object, event.below);
  PutBack();
}

void UIDragAndDrop::CancelDrag() {
  if (!m_isBeingDragged) return;
  m_isBeingDragged = false;
  m_dragCancelled = true;
  PutBack();
}

void UIDragAndDrop::OnDisable() {
  if (!object->IsEnding()) CancelDrag();
}

void UIDragAndDrop::PickUp(const PointerEvent& event) {
  m_isBeingDragged = true;
  AudioManager::Instance().PlayOneShot("SelectUnselect");
  if (auto* root = world().First<IMenuRoot>()) root->UIElementTouchedEvent(event);
  object->GetOrAdd<GraphicIgnoreRaycast>();  // lets the pointer find what is below the object
  Rect& rect = *object->rect();
  m_originalParent = object->parent();
  m_originalPlace = rect.values();
  m_originalScale = object->transform.localScale();
  MakePlaceholder();
  Vec2 size = rect.size();
  Canvas* canvas = m_originalParent->Above<Canvas>();
  object->SetParent(m_parentScreen ? m_parentScreen.Get() : canvas ? canvas->object : &object->root(), Keep::World);
  rect.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
  rect.SetSizeDelta(size);
  rect.SetPivot({0.5f, 0.5f});  // its middle lies below the finger
}

/// The placeholder has the object's size, so that its neighbours don't move.
void UIDragAndDrop::MakePlaceholder() {
  if (!m_placeholder) m_placeholder = world().Create(object->name + "_drag&drop_placeholder", m_originalParent.Get());
  m_placeholder->SetParent(m_originalParent.Get());
  m_placeholder->SetIndex(object->index());
  m_placeholder->NeedRect().SetValues(m_originalPlace);
  m_placeholder->SetActive(true);
  const LayoutItem* item = object->Get<LayoutItem>();
  if (!item) return;
  LayoutItem& same = m_placeholder->GetOrAdd<LayoutItem>();
  same.ignore = item->ignore, same.min = item->min, same.preferred = item->preferred, same.grow = item->grow;
}

void UIDragAndDrop::PutBack() {
  world().Destroy(object->Get<GraphicIgnoreRaycast>());
  if (!m_originalParent || !m_placeholder) return world().Destroy(object);  // its place was destroyed meanwhile
  int index = m_placeholder->index();
  m_placeholder->SetActive(false);
  m_placeholder->SetIndex(int(m_originalParent->childCount()));
  object->SetParent(m_originalParent.Get());
  object->SetIndex(index);
  object->rect()->SetValues(m_originalPlace);
  object->transform.SetLocalScale(m_originalScale);
}
