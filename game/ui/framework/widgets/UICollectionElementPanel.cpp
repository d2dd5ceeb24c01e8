#include "game/ui/framework/widgets/UICollectionElementPanel.h"

#include <algorithm>

#include "engine/ui/controls/ScrollView.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/widgets/UIDragBypass.h"

namespace {
/// Whether the list around the card is longer than its view.
bool IsInLongList(Object& card) {
  constexpr float tolerance = 1;
  ScrollView* list = card.Above<ScrollView>();
  for (int axis : {0, 1})
    if (list && list->Scrolls(axis) && list->content()->rect()->size()[axis] > list->viewport()->rect()->size()[axis] + tolerance)
      return true;
  return false;
}
}  // namespace

void UICollectionElementPanel::OnCreate() {
  if (!canvasGroup) canvasGroup = object->Get<CanvasGroup>();
}

void UICollectionElementPanel::OnStart() {
  if (!m_home) m_home = object->parent();
  LetDragsGoTo(false);
}

void UICollectionElementPanel::OnDestroy() {
  OnClickEvent.DisconnectAll();
  OnDragBegin.DisconnectAll();
  OnDragEnd.DisconnectAll();
  OnDrop.DisconnectAll();
}

Task<> UICollectionElementPanel::SetData(CollectionData data) {
  if (!canvasGroup) canvasGroup = object->Get<CanvasGroup>();
  UIDragAndDrop* own = object->Get<UIDragAndDrop>();
  m_home = own && own->OriginalParentTransform() ? own->OriginalParentTransform() : Ref<Object>(object->parent());
  m_data = std::move(data);
  return DoneTask();
}

void UICollectionElementPanel::SetAlpha(float alpha) {
  if (canvasGroup) canvasGroup->SetAlpha(alpha);
}

void UICollectionElementPanel::SetAsLocked(bool setAlpha) {
  m_isLocked = true;
  DisableInteraction(setAlpha);
  OnSetAsLocked();
}

void UICollectionElementPanel::SetAsUnlocked() {
  m_isLocked = false;
  OnSetAsUnLocked();
}

void UICollectionElementPanel::EnableInteraction() {
  m_isInteractable = true;
  SetAlpha(1);
  OnEnableInteraction();
}

void UICollectionElementPanel::DisableInteraction(bool setAlpha) {
  m_isInteractable = false;
  if (setAlpha) SetAlpha(disabledAlpha);
  OnDisableInteraction();
}

void UICollectionElementPanel::HideGraphics() {
  m_isHidden = true;
  SetAlpha(0);
}

void UICollectionElementPanel::ShowGraphics() {
  m_isHidden = false;
  SetAlpha(RestingAlpha());
}

void UICollectionElementPanel::EnableAcceptDrop() { SetAlpha(m_isHidden ? 0 : RestingAlpha()); }

void UICollectionElementPanel::DisableAcceptDrop() {
  if (canvasGroup) SetAlpha(std::min(canvasGroup->alpha(), 0.5f));
}

void UICollectionElementPanel::LetDragsGoTo(bool card) {
  if (UIDragBypass* bypass = object->Get<UIDragBypass>()) bypass->SetEnabled(!card);
  if (UIDragAndDrop* own = object->Get<UIDragAndDrop>()) own->SetEnabled(card);
}

void UICollectionElementPanel::OnBeginDrag(const PointerEvent& event) {
  bool isAcross = event.delta.y != 0 && std::abs(event.delta.y) >= std::abs(event.delta.x);
  bool isOwn = m_isInteractable && m_canBeDragged && (isAcross || m_acceptsDropFromSibblings || !IsInLongList(*object));
  LetDragsGoTo(isOwn);
  if (isOwn) OnDragBegin(this);
}

void UICollectionElementPanel::OnEndDrag(const PointerEvent& event) {
  OnDragEnd(this);
  if (!m_isInteractable) return;
  if (UIDragAndDrop* own = object->Get<UIDragAndDrop>()) own->OnEndDrag(event);
  LetDragsGoTo(false);
}

void UICollectionElementPanel::OnPointerClick(const PointerEvent& event) {
  OnClickEvent(m_data);
  OnClick(event);
}

void UICollectionElementPanel::OnReceiveDrop(Object& dropped) {
  UICollectionElementPanel* other = dropped.Get<UICollectionElementPanel>();
  if (!m_isInteractable || !other || !AcceptsDropFrom(*other)) return;
  UIDragAndDrop* drag = dropped.Get<UIDragAndDrop>();
  if (!m_acceptsDropFromSibblings && drag && drag->Placeholder() && IsSibling(*drag->Placeholder())) {
    AudioManager::Instance().PlayOneShot("NotEnoughGoldGems");
    return;
  }
  bool otherClones = other->m_cloneElementOnDrop;
  CollectionData own = m_data, its = other->m_data;
  if (otherClones == m_cloneElementOnDrop || !otherClones) other->SetData(own).Forget();
  if (otherClones == m_cloneElementOnDrop || otherClones) SetData(its).Forget();
  if (!otherClones && m_cloneElementOnDrop)
    OnDrop(other->m_data, m_data);
  else
    OnDrop(m_data, other->m_data);
}
