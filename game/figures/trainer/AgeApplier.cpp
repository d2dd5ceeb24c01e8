#include "game/figures/trainer/AgeApplier.h"

namespace {
constexpr const char* irisPivot = "/CustomizationPivot/AnimationPivot/IrisPivot/AgePivot";

/// Places both eyes in the same way, but turned to opposite sides.
void PlacePair(Object& face, const std::string& below, Vec3 position, Quat turn, float scale) {
  Object* right = face.Child("Eyes/RightEyeLocation/AgePivot" + below);
  Object* left = face.Child("Eyes/LeftEyeLocation/AgePivot" + below);
  if (!right || !left) return;
  Vec3 degrees = ToEuler(turn);
  for (Object* eye : {left, right}) {
    eye->transform.SetLocalScale(scale);
    eye->transform.SetLocalPosition(position);
    eye->transform.SetLocalRotation(eye == left ? turn : FromEuler({degrees.x, -degrees.y, degrees.z}));
  }
}
}  // namespace

AgeApplier::BoneScales AgeApplier::ScalesOf(const Asset<BoneScaleSet>& set) const {
  BoneScales scales;
  if (!set) return scales;
  for (const BoneScalePair& pair : set->boneScales)
    if (auto bone = m_character->BoneMap().find(pair.boneName); bone != m_character->BoneMap().end())
      scales.emplace_back(bone->second, pair.boneScale);
  return scales;
}

void AgeApplier::InitializeBoneScales() {
  bool isFemale = m_character->Skin().gender == Gender::FEMALE;
  m_kid = ScalesOf(isFemale ? female_kidBoneScaleSet : male_kidBoneScaleSet);
  m_adult = ScalesOf(isFemale ? female_adultBoneScaleSet : male_adultBoneScaleSet);
}

void AgeApplier::SetAge(float size) {
  for (auto& [bone, adult] : m_adult) {
    auto kid = std::ranges::find(m_kid, bone, [](auto& entry) { return entry.first; });
    if (bone) bone->transform.SetLocalScale(Lerp(kid == m_kid.end() ? adult : kid->second, adult, size));
  }
  bool isFemale = m_character->Skin().gender == Gender::FEMALE;
  const Asset<BoneScaleSet>& kid = isFemale ? female_kidBoneScaleSet : male_kidBoneScaleSet;
  const Asset<BoneScaleSet>& adult = isFemale ? female_adultBoneScaleSet : male_adultBoneScaleSet;
  if (kid && adult) SetEyes(*kid, *adult, Clamp01(size));
}

void AgeApplier::SetEyes(const BoneScaleSet& kid, const BoneScaleSet& adult, float size) const {
  Object* face = m_character->FaceTransform();
  if (!face || kid.eyesRotation.z == 0 || adult.eyesRotation.z == 0) return;
  PlacePair(*face, "", Lerp(kid.eyesPosition, adult.eyesPosition, size), LerpTurn(kid.eyesRotation, adult.eyesRotation, size),
            Lerp(kid.eyesScale, adult.eyesScale, size));
  PlacePair(*face, irisPivot, Lerp(kid.irisPosition, adult.irisPosition, size),
            LerpTurn(kid.irisRotation, adult.irisRotation, size), Lerp(kid.irisScale, adult.irisScale, size));
}
