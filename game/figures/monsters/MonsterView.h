#pragma once
#include <array>
#include <optional>

#include "engine/animation/Animator.h"
#include "engine/render/world/SpriteRenderer.h"
#include "game/data/GameDataLookups.h"
#include "game/data/MonsterHeads.h"

/// What a monster can do. Each is a parameter of its state machine.
enum class MonsterMotion { Idle, Cast, Move, Attack, Change, Retreat, Spawn, SpawnKO, Dead, Cheer, Mourn };
ENUM(MonsterMotion, Idle, Cast, Move, Attack, Change, Retreat, Spawn, SpawnKO, Dead, Cheer, Mourn)

/// A monster on any stage, in its skin and colours. As it turns, the camera sees its front or its back. It knows how monsters
/// move, but nothing of battles.
class MonsterView : public Component {
 public:
  /// Makes a monster on an object of its own. It is hidden until ShowSprite(). If the race can't be shown, the result is null,
  /// and an error is logged.
  static Task<Ref<MonsterView>> Create(MonsterSkinData skin, Ref<Object> parent);

  // --- What it does ---

  void Do(MonsterMotion motion);
  /// Plays any other state of the machine once.
  void PlayAnimation(const std::string& name);
  /// Plays this at the same time as everything else.
  void PlayDamage();
  float GetAnimationSpeed() const { return m_speed; }
  void SetAnimationSpeed(float speed);
  /// The factor by which its time passes. With 0 it stands still.
  void SetTimeScale(float scale);
  /// Plays the race's own cry with this name, or else the one for all races. Does nothing while it is hidden.
  void PlaySound(std::string_view soundName, float volume = 1);
  Signal<const std::string&> AnimationEventProduced;  // what clips call out: see AnimationEventListener

  // --- What it looks like ---

  void UpdateCustomization(const MonsterSkinData& skin);
  const MonsterSkinData& GetMonsterSkinData() const { return m_skin; }
  const MonsterSkinDef* GetMonsterSkinDef() const { return GetSkinDefForSkin(m_skin); }
  void ShowSprite();
  void HideSprite();
  bool IsHidden() const { return m_isHidden; }
  Signal<bool> OnVisibilityChanged;  // with true if it is visible now
  /// Shows this side of it. Empty for the side that the camera sees.
  void SetOrientation(std::optional<SpriteOrientation> orientation);
  /// Whether this is the picture that is visible now.
  bool Sees(const Object& picture) const { return !m_isHidden && Seen().animator->object == &picture; }
  /// Colours it. If it has several tints, the newest one counts. Returns the number for RemoveColorTint().
  int AddColorTint(Colour color);
  void RemoveColorTint(int tint);
  void Alpha(float alpha);
  void ScaleAbsolute(float scale) { object->transform.SetLocalScale(scale); }
  void RemoveShadow();
  /// Shows another picture of it. Its template must name one in SecondarySprites.
  void ChangeToSecondarySprite(std::string_view name);
  bool IsUsingSprite(std::string_view name) const;
  void ChangeToMainSprite();
  /// Lets another renderer show what this one shows now.
  void CopyTo(SpriteRenderer& copy) const;

  // --- Where it is ---

  /// A box in the world that contains it while it stands still.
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
  bool m_playsOther = false;  // whether it plays a state that is no MonsterMotion
  COMPONENT(MonsterView, Component)
};
