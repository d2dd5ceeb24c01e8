#pragma once
#include "engine/animation/Animator.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Turns.h"
#include "game/figures/trainer/CommonReferences.h"
#include "game/figures/trainer/Occlusion.h"

class AgeApplier;
class CharacterAnimation;
class EnsureNotNaked;
class EyesColorApplier;
class SkinColorApplier;

/// A figure with bones, on which the parts of a trainer are put. All trainers have the same bones, so both genders may share one.
struct TrainerRig : Component {
  Ref<::Animator> animator;
  Asset<Machine> battle, menu;
  Ref<SkinnedMesh> reference;  // never drawn: its bones are the rig's
  Ref<Object> root;            // the parent of all bones
  Ref<Object> face;            // the parent of the face's parts; its animator moves them
  COMPONENT(TrainerRig, Component, FIELDS(animator, battle, menu, reference, root, face))
};

/// A trainer on a stage: turns a skin and an outfit into a figure. Stands in the template "TrainerCharacter".
///
///   Character& trainer = *world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"), stage)->Get<Character>();
///   trainer.Initialize(skin, outfit).Forget();
///   trainer.PlayAnimation("Win");
///
/// Of several looks that it is given in a hurry it puts on only the newest. Until the new pieces are loaded the old ones stay on.
/// WornLook knows what a single other piece changes.
class Character : public Component {
 public:
  Signal<> SkinColorPostChangeEvent, IrisColorPostChangeEvent;
  Signal<> SizeChangeEvent, GenderChangeEvent;
  Signal<> OnVisualsChangedEvent;

  /// Whether it moves as in a battle, and not as in menus. Must be set before Initialize().
  bool InBattle = false;

  /// Puts on a whole look. If a part of the skin doesn't exist, the gender's default replaces it. If a piece of the outfit
  /// doesn't exist, the default outfit replaces all of it.
  Task<> Initialize(::Skin refSkin, ::Outfit refOutfit);
  /// 0 is a kid, and 1 an adult. This doesn't change the skin.
  void SetAge(float normalizedAge);
  void PauseFacialAnimation();
  /// Plays a state of the body's machine: "BattleCommand1" to "BattleCommand3", "BattleIntro", "Win", "Lose", "Draw".
  void PlayAnimation(const std::string& stateName);

  bool IsVisualEquipped(std::string_view visualId) const;
  /// Null if there is none.
  VisualDef GetFirstVisualEquippedOfCategory(std::string_view categoryTag) const;

  const ::Skin& Skin() const { return m_skin; }
  /// The clothes that are worn now, with those that were added to cover the body.
  ::Outfit Outfit() const;
  const ::VisualDefs& VisualDefs() const { return m_commonReferences->VisualDefs(); }
  const ::Defaults& Defaults() const { return m_commonReferences->Defaults(); }
  Colour GetSkinColor() const;
  Colour GetEyesColor() const;
  const ::VisualDefs& EquippedVisuals() const { return m_equippedVisuals; }
  /// Null if it isn't worn.
  Visual* VisualOf(const VisualDef& def) const;
  ::BoneMap& BoneMap() { return m_boneMap; }
  Object* GetHeadBone() const;
  Object* FaceTransform() const { return m_faceTransform.Get(); }
  /// The body's animator for the present gender. Null before the first look.
  ::Animator* Animator() const { return m_animator.Get(); }

  // Called by the colour appliers of what is worn.
  void SetSkinColorApplier(SkinColorApplier& applier);
  void RemoveSkinColorApplier(SkinColorApplier& applier);
  void SetEyesColorApplier(EyesColorApplier& applier);
  void RemoveEyesColorApplier(EyesColorApplier& applier);

 protected:
  void OnCreate() override { Prepare(); }

 private:
  void Prepare();
  void ChooseRig();
  bool HasFullBack() const;
  void StandAtEase();
  void RepairSkin(::Skin& skin) const;
  ::Outfit UsableOutfit(::Outfit outfit) const;
  bool ValidateOutfitVisual(std::string_view id) const;
  ::VisualDefs Resolve(const ::Outfit& outfit) const;
  void AddCovers(::VisualDefs& target) const;
  using Pieces = std::vector<std::pair<VisualDef, Template>>;
  Task<> WearExactly(::VisualDefs target);
  Task<Pieces> LoadPieces(::VisualDefs defs);
  Task<> ApplyEquipAndUnequip(::VisualDefs totalVisualsToEquip, ::VisualDefs totalVisualsToUnequip);
  void SpawnLoadedVisual(const VisualDef& def, const Template& source);
  void LayFaceOnHead();
  void Despawn(const VisualDef& def);
  void NameFacial(Object& visual, const CharacterVisualDef& def) const;
  void KeepInStep(Object& visual) const;
  void RestartFace();
  void WriteIdBack(const CharacterVisualDef& def);
  void SetVisualsActive(bool active);
  void SetSkinColor(int colorIndex);
  void SetEyesColor(int colorIndex);

  Ref<TrainerRig> male, female;
  Ref<CommonReferences> m_commonReferences;
  Ref<EnsureNotNaked> m_ensureNotNaked;
  Ref<Occlusion> m_occlusion;
  Ref<AgeApplier> m_ageApplier;
  Ref<SkinColorApplier> m_skinColorApplier;
  Ref<EyesColorApplier> m_eyesColorApplier;
  bool m_prepared = false;

  Turns m_turns;
  Latest m_looks;

  ::Skin m_skin;
  ::VisualDefs m_equippedVisuals;  // in the order in which they were put on
  std::map<VisualDef, Ref<Object>> m_equippedVisualsGOs;
  std::map<VisualDef, Template> m_templates;  // so that the templates of what is worn stay in memory
  ::BoneMap m_boneMap;
  Ref<::Animator> m_animator, m_faceAnimator;
  Ref<Object> m_faceTransform;
  COMPONENT(Character, Component,
            FIELDS(InBattle, male, female, SkinColorPostChangeEvent, IrisColorPostChangeEvent, SizeChangeEvent, GenderChangeEvent,
                   OnVisualsChangedEvent))
};
