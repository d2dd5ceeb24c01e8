#include "game/ui/profile/PlayerProfileScreen/TrainerTurn.h"

#include "engine/ui/Canvases.h"

void TrainerTurn::OnDrag(const PointerEvent& event) {
  m_degrees -= event.delta.x / TheCanvases().screen().x * degreesForAScreen;
  figure->transform.SetLocalRotation(TurnAbout({0, 1, 0}, rest + m_degrees));
}

void TrainerTurn::Face() {
  m_degrees = 0;
  figure->transform.SetLocalRotation(TurnAbout({0, 1, 0}, rest));
}
