#include "game/unused/ForceCharacterLOD.h"

#include "engine/input/Input.h"
#include "engine/render/world/DetailLevels.h"

void ForceCharacterLOD::OnStart() {
  Character& character = *object->Get<Character>();
  character.OnVisualsChangedEvent.Connect(this, [this] { Apply(); });
  character.SkinColorPostChangeEvent.Connect(this, [this] { Apply(); });
}

void ForceCharacterLOD::OnUpdate(float) {
  if (Keys(KeyCode('m')).pressed) Apply();
}

void ForceCharacterLOD::Apply() {
  for (DetailLevels* levels : object->AllBelow<DetailLevels>()) levels->Force(m_LODLevel);
}
