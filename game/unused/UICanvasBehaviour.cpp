#include "game/unused/UICanvasBehaviour.h"

#include "engine/objects/Object.h"

void UICanvasBehaviour::OnCreate() {
  object->Get<Canvas>()->SetEnabled(false);
  OnAwake();
}

void UICanvasBehaviour::BaseCanvasEnabled() {
  object->Get<Raycaster>()->SetEnabled(true);
  OnCanvasEnabled();
  OnCanvasEnabledEvent();
}

void UICanvasBehaviour::BaseCanvasDisabled() {
  object->Get<Raycaster>()->SetEnabled(false);
  OnCanvasDisabled();
  OnCanvasDisabledEvent();
}

void CanvasCallbackManager::OnCreate() {
  mCanvas = object->Get<Canvas>();
  mCanvas->treeChanged.Connect(this, &CanvasCallbackManager::Gather);
}

void CanvasCallbackManager::Gather() {
  mChildrenToUpdate.clear();
  for (UICanvasBehaviour* behaviour : object->AllBelow<UICanvasBehaviour>()) mChildrenToUpdate.push_back(behaviour);
}

void CanvasCallbackManager::OnUpdate(float) {
  bool enabled = mCanvas->enabled();
  bool changed = std::exchange(mPrevCanvasEnabledState, enabled) != enabled;
  if (!enabled && !changed) return;
  for (const Ref<UICanvasBehaviour>& behaviour : std::vector(mChildrenToUpdate))
    if (enabled && behaviour) behaviour->BaseUpdateWithParentCanvasEnabled();
  if (!changed) return;
  for (const Ref<UICanvasBehaviour>& behaviour : std::vector(mChildrenToUpdate))
    if (behaviour) enabled ? behaviour->BaseCanvasEnabled() : behaviour->BaseCanvasDisabled();
}
