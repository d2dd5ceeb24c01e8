#include "game/figures/trainer/ColorAppliers.h"

void SkinColorApplier::OnCreate() {
  m_character = object->Above<Character>();
  if (!m_character) return;
  m_character->SetSkinColorApplier(*this);
  SetSkinColor();  // the character has its colour already if it was dressed while nobody saw it
}
void SkinColorApplier::OnDestroy() {
  if (m_character) m_character->RemoveSkinColorApplier(*this);
}
void SkinColorApplier::SetSkinColor() {
  for (const Ref<Renderer>& renderer : m_renderers)
    if (renderer) renderer->values.Set("_Color", m_character->GetSkinColor());
}

void EyesColorApplier::OnCreate() {
  m_character = object->Above<Character>();
  if (!m_character) return;
  m_character->SetEyesColorApplier(*this);
  SetIrisColor();
}
void EyesColorApplier::OnDestroy() {
  if (m_character) m_character->RemoveEyesColorApplier(*this);
}
void EyesColorApplier::SetIrisColor() {
  Colour color = m_character->GetEyesColor();
  for (const Ref<Renderer>& eye : {m_leftRenderer, m_rightRenderer}) {
    if (!eye) continue;
    eye->values.Set("_color1", color);
    eye->values.Set("_color1_Top", Lerp(color, Colour{1, 1, 1, 1}, 0.25f));
  }
}

void ReactToSkinColorChange::OnCreate() {
  Character* character = object->Above<Character>();
  if (!character) return;
  character->SkinColorPostChangeEvent.Connect(this, [this] { SetBodyColor(); });
  SetBodyColor();
}
void ReactToSkinColorChange::SetBodyColor() {
  Colour skin = object->Above<Character>()->GetSkinColor();
  if (m_renderer) m_renderer->values.Set(property, Colour{skin.r * shade.r, skin.g * shade.g, skin.b * shade.b, 1});
}
