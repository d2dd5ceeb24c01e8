#pragma once
#include <array>
#include <optional>

#include "engine/animation/Animator.h"
#include "engine/render/world/SpriteRenderer.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterHeads.h"

/// What a monster does; each is a switch of its machine.
enum class MonsterMotion { Idle, Cast, Move, Attack, Change, Retreat, Spawn, SpawnKO, Dead, Cheer, Mourn };
ENUM(MonsterMotion, Idle, Cast, Move, Attack, Change, Retreat, Spawn, SpawnKO, Dead, Cheer, Mourn)

/// A monster as it stands on any stage, in its skin and colours: the camera sees its front or its back, as it has turned. Knows
/// how monsters move, and nothing of battles.
class MonsterView : public Component {
 public:
  /// On an object of its own, hidden until ShowSprite(). None, with an error in the log, when the race can't be shown.
  static Task<Ref<MonsterView>> Create(MonsterSkinData skin, Ref<Object> parent);

  // --- What it does ---

  void Do(MonsterMotion motion);
  /// Any other state of the machine, once.
  void PlayAnimation(const std::string& name);
  /// Over whatever else it does.
  void PlayDamage();
  float GetAnimationSpeed() const { return m_speed; }
  void SetAnimationSpeed(float speed);
  /// How fast its time goes; 0: it stands still.
  void SetTimeScale(float scale);
  /// Its own cry of that name, or the one that all have. Silent while it is hidden.
  void PlaySound(std::string_view soundName, float volume = 1);
  Signal<const std::string&> AnimationEventProduced;  // what a clip calls out: see AnimationEventListener

  // --- What it looks like ---

  void UpdateCustomization(const MonsterSkinData& skin);
  const MonsterSkinData& GetMonsterSkinData() const { return m_skin; }
  const MonsterSkinDef* GetMonsterSkinDef() const { return GetSkinDefForSkin(m_skin); }
  void ShowSprite();
  void HideSprite();
  bool IsHidden() const { return m_isHidden; }
  Signal<bool> OnVisibilityChanged;  // whether it shows now
  /// None: whichever the camera sees.
  void SetOrientation(std::optional<SpriteOrientation> orientation) { m_fixedOrientation = orientation; }
  /// Whether that picture of it is the one that shows.
  bool Sees(const Object& picture) const { return !m_isHidden && Seen().animator->object == &picture; }
  /// The newest tint shows. Gives the number by which it is taken back.
  int AddColorTint(Colour color);
  void RemoveColorTint(int tint);
  void Alpha(float alpha);
  void ScaleAbsolute(float scale) { object->transform.SetLocalScale(scale); }
  void RemoveShadow();
  /// Another picture of it, which its template names; see SecondarySprites.
  void ChangeToSecondarySprite(std::string_view name);
  bool IsUsingSprite(std::string_view name) const;
  void ChangeToMainSprite();
  /// Lets another renderer show what is seen of it now.
  void CopyTo(SpriteRenderer& copy) const;

  // --- Where it is ---

  /// What holds it in the world, at rest.
  Box bounds() const { return Seen().sprite->bounds(); }
  Vec3 GetWorldSpaceCenter() const { return bounds().centre(); }

 protected:
  void OnLateUpdate(float) override;

 private:
  struct Picture {
    Ref<Animator> animator;
    Ref<SpriteRenderer> sprite, shadow;
    Asset<Sprite> main;
    Asset<Sprite> Other(std::string_view name) const;
  };
  void AddPicture(const Template& source, SpriteOrientation orientation);
  const Picture& Seen() const { return m_pictures[size_t(m_orientation)]; }
  void ShowPictures();
  void TurnToCamera();
  void ShowTint();

  std::array<Picture, 2> m_pictures;  // by orientation
  SpriteOrientation m_orientation = SpriteOrientation::FRONT;
  std::optional<SpriteOrientation> m_fixedOrientation;
  MonsterSkinData m_skin;
  std::vector<std::pair<int, Colour>> m_tints;  // the newest last
  int m_lastTint = 0;
  float m_speed = 1;
  bool m_isHidden = true;
  bool m_hasShadow = true;
  bool m_isMirrored = false;
  bool m_playsOther = false;  // a state without a switch
  COMPONENT(MonsterView, Component)
};
