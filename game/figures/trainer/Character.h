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

/// A figure that visuals are put on. All trainers have the same bones, so both genders may share one.
struct TrainerRig : Component {
  Ref<::Animator> animator;
  Asset<Machine> battle, menu;
  Ref<SkinnedMesh> reference;  // never drawn: its bones are the rig's
  Ref<Object> root;            // carries all bones
  Ref<Object> face;            // what belongs to a face hangs on it; its animator moves that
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

  /// Moves as in a battle, not as in menus. Before Initialize().
  bool InBattle = false;

  /// The whole look. What no definition fits is taken from the gender's defaults; an outfit only as a whole.
  Task<> Initialize(::Skin refSkin, ::Outfit refOutfit);
  /// 0 a kid, 1 an adult; not kept in the skin.
  void SetAge(float normalizedAge);
  void PauseFacialAnimation();
  /// A state of the body's machine: "BattleCommand1" to "BattleCommand3", "BattleIntro", "Win", "Lose", "Draw".
  void PlayAnimation(const std::string& stateName);

  bool IsVisualEquipped(std::string_view visualId) const;
  /// None without one.
  VisualDef GetFirstVisualEquippedOfCategory(std::string_view categoryTag) const;

  const ::Skin& Skin() const { return m_skin; }
  /// The clothes that are worn now, also those that only cover what would be naked.
  ::Outfit Outfit() const;
  const ::VisualDefs& VisualDefs() const { return m_commonReferences->VisualDefs(); }
  const ::Defaults& Defaults() const { return m_commonReferences->Defaults(); }
  Colour GetSkinColor() const;
  Colour GetEyesColor() const;
  const ::VisualDefs& EquippedVisuals() const { return m_equippedVisuals; }
  /// None when it isn't worn.
  Visual* VisualOf(const VisualDef& def) const;
  ::BoneMap& BoneMap() { return m_boneMap; }
  Object* GetHeadBone() const;
  Object* FaceTransform() const { return m_faceTransform.Get(); }
  /// Of the present gender; none before the first look.
  ::Animator* Animator() const { return m_animator.Get(); }

  // The colour appliers of what is worn register themselves.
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
  std::map<VisualDef, Template> m_templates;  // keeps loaded what is worn
  ::BoneMap m_boneMap;
  Ref<::Animator> m_animator, m_faceAnimator;
  Ref<Object> m_faceTransform;
  COMPONENT(Character, Component,
            FIELDS(InBattle, male, female, SkinColorPostChangeEvent, IrisColorPostChangeEvent, SizeChangeEvent, GenderChangeEvent,
                   OnVisualsChangedEvent))
};
