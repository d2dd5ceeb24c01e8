#pragma once
#include "game/figures/trainer/BoneUtils.h"
#include "game/records/trainer/VisualDef.h"

/// A part that is swapped for another one while something worn above covers its division.
struct RendererReplacement : Component {
  BodyDivisions division = BodyDivisions::HEAD;
  Ref<Object> replaced;                      // shown while uncovered
  Ref<Object> gameObjectToShowWhenOccluded;  // may be none
  COMPONENT(RendererReplacement, Component, FIELDS(division, replaced, gameObjectToShowWhenOccluded))
};

/// On the root of everything that a trainer can put on: how it holds on to the rig, and how it hides below what is worn above.
class Visual : public Component {
 public:
  static constexpr bool single = true;

  /// Moves the visual's own bones below those of the rig, and makes them known there.
  void AddExtraBones(BoneMap& boneMap);
  /// Its meshes follow the rig from now on.
  void RemapBones(const BoneMap& boneMap);
  /// Only those that AddExtraBones() added.
  void RemoveExtraBones(BoneMap& boneMap);

  void AddOccludingVisual(const VisualDef& def);
  void RemoveOccludingVisual(const VisualDef& def) { std::erase(m_visualsOccluding, def); }
  /// What the visuals above cover of it.
  Flags<BodyDivisions> HiddenDivisions() const;
  /// Swaps parts that are covered now, or no longer.
  void ReApplyOcclusion();

 private:
  std::vector<Ref<Object>> extraBones;  // below objects that are named like the rig's bones
  VisualDefs m_visualsOccluding;
  std::vector<std::string> m_addedBones;
  COMPONENT(Visual, Component, FIELDS(extraBones))
};
