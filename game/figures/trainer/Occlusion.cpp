#include "game/figures/trainer/Occlusion.h"

#include "game/figures/trainer/Character.h"

void Occlusion::OnCreate() { m_character = object->Get<Character>(); }

void Occlusion::AddVisualOcclusion(const VisualDef& newVisualDef, Visual& newVisual) {
  for (const VisualDef& worn : m_character->EquippedVisuals()) {
    if (Visual* below = m_character->VisualOf(worn); below && worn->layer < newVisualDef->layer)
      below->AddOccludingVisual(newVisualDef);
    if (worn->layer > newVisualDef->layer) newVisual.AddOccludingVisual(worn);
  }
}

void Occlusion::RemoveVisualOcclusion(const VisualDef& visualDef) {
  for (const VisualDef& worn : m_character->EquippedVisuals())
    if (Visual* below = m_character->VisualOf(worn); below && worn->layer < visualDef->layer)
      below->RemoveOccludingVisual(visualDef);
}

void Occlusion::ReapplyOcclusion() {
  for (const VisualDef& worn : m_character->EquippedVisuals())
    if (Visual* visual = m_character->VisualOf(worn)) visual->ReApplyOcclusion();
}
