#pragma once
#include "engine/objects/Object.h"

/// Fills a box with a crowd: a mesh that has a picture for each person, those far from `SortTransform` first. All four corners of
/// a picture are at the same point. The material's shader moves them apart by their texture coordinates.
class CrowdGenerator : public Component {
 public:
  /// Chooses new places for the people, or only sorts them.
  void Generate(bool recreate = true);
  void Sort() { Generate(false); }
  const std::vector<Vec3>& points() const { return m_points; }

 protected:
  void OnCreate() override { Generate(); }

 private:
  void PlacePoints();
  void SortPoints();

  Vec3 spacing{1, 1, 1};
  Vec3 randomness{0, 0, 0};
  Vec3 center{0, 0, 0}, size{0, 0, 0};  // of the box
  Ref<Object> SortTransform;
  std::vector<Vec3> m_points;
  COMPONENT(CrowdGenerator, Component, FIELDS(spacing, randomness, center, size, SortTransform) CALLS(Generate, Sort))
};
