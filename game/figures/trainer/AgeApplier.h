#pragma once
#include "game/figures/trainer/Character.h"

/// Gives a character the shape of its age, anywhere between a kid's and an adult's, by the sizes of its bones and its eyes.
class AgeApplier : public Component {
 public:
  /// Must be called when the character has got another rig.
  void InitializeBoneScales();
  /// 0 is a kid, and 1 an adult.
  void SetAge(float size);

 protected:
  void OnCreate() override { m_character = object->Get<Character>(); }

 private:
  using BoneScales = std::vector<std::pair<Ref<Object>, float>>;
  BoneScales ScalesOf(const Asset<BoneScaleSet>& set) const;
  void SetEyes(const BoneScaleSet& kid, const BoneScaleSet& adult, float size) const;

  Asset<BoneScaleSet> female_adultBoneScaleSet, female_kidBoneScaleSet, male_adultBoneScaleSet, male_kidBoneScaleSet;
  BoneScales m_kid, m_adult;  // for the present gender
  Ref<Character> m_character;
  COMPONENT(AgeApplier, Component,
            FIELDS(female_adultBoneScaleSet, female_kidBoneScaleSet, male_adultBoneScaleSet, male_kidBoneScaleSet))
};
