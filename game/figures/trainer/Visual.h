#pragma once
#include "game/figures/trainer/BoneUtils.h"
#include "game/records/trainer/VisualDef.h"

/// A part that is replaced by another one while something above covers its division of the body.
struct RendererReplacement : Component {
  BodyDivisions division = BodyDivisions::HEAD;
  Ref<Object> replaced;                      // shown while nothing covers it
  Ref<Object> gameObjectToShowWhenOccluded;  // may be null
  COMPONENT(RendererReplacement, Component, FIELDS(division, replaced, gameObjectToShowWhenOccluded))
};

/// On the root of everything that a trainer can put on. Connects it with the rig's bones, and hides what is covered by pieces
/// above it.
class Visual : public Component {
 public:
  static constexpr bool single = true;

  /// Moves the piece's own bones below those of the rig, and adds them to the map.
  void AddExtraBones(BoneMap& boneMap);
  /// From now on its meshes follow the rig's bones.
  void RemapBones(const BoneMap& boneMap);
  /// Removes only the bones that AddExtraBones() has added.
  void RemoveExtraBones(BoneMap& boneMap);

  void AddOccludingVisual(const VisualDef& def);
  void RemoveOccludingVisual(const VisualDef& def) { std::erase(m_visualsOccluding, def); }
  /// The divisions of the body that pieces above it cover.
  Flags<BodyDivisions> HiddenDivisions() const;
  /// Replaces parts that are covered now, and brings back those that aren't covered any more.
  void ReApplyOcclusion();

 private:
  std::vector<Ref<Object>> extraBones;  // their parents have the names of the rig's bones
  VisualDefs m_visualsOccluding;
  std::vector<std::string> m_addedBones;
  COMPONENT(Visual, Component, FIELDS(extraBones))
};
