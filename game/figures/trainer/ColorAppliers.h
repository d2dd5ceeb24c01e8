#pragma once
#include "game/figures/trainer/Character.h"

/// On the body: gives its skin the chosen colour.
class SkinColorApplier : public Component {
 public:
  /// Takes the colour from the character's skin.
  void SetSkinColor();

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  std::vector<Ref<Renderer>> m_renderers;
  Ref<Character> m_character;
  COMPONENT(SkinColorApplier, Component, NAMED(m_renderers, "renderers"))
};

/// On the eyes: gives the irises the chosen colour.
class EyesColorApplier : public Component {
 public:
  /// That of the character's eyes.
  void SetIrisColor();

 protected:
  void OnCreate() override;
  void OnDestroy() override;

 private:
  Ref<Renderer> m_leftRenderer, m_rightRenderer;
  Ref<Character> m_character;
  COMPONENT(EyesColorApplier, Component, NAMED(m_leftRenderer, "left") NAMED(m_rightRenderer, "right"))
};

/// On whatever shows skin without belonging to the body, as a nose does: a property of its material follows the body's colour.
class ReactToSkinColorChange : public Component {
 public:
  void SetBodyColor();

 protected:
  void OnCreate() override;

 private:
  Ref<Renderer> m_renderer;
  std::string property = "_Color";
  Colour shade;  // multiplied with the body's colour
  COMPONENT(ReactToSkinColorChange, Component, FIELDS(property, shade) NAMED(m_renderer, "renderer"))
};
