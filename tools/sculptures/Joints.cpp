#include "tools/sculptures/Joints.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace {
constexpr size_t mostBones = 64;
constexpr float bendsOver = 0.13f;  // units of the world around a joint that bend with it

/// Passes the weight on from one bone to the next along the solid.
void AddShares(const Mesh& mesh, const std::vector<int>& bones, Vec3 place, float weight, std::array<float, mostBones>& shares) {
  int first = bones[0], second = bones[0];
  float share = 0;
  for (size_t i = 1; i < bones.size(); i++) {
    Vec3 before = mesh.bones[size_t(bones[i - 1])].place, joint = mesh.bones[size_t(bones[i])].place;
    float now = Clamp01(glm::dot(place - joint, Normalized(joint - before)) / bendsOver + 0.5f);
    if (now <= 0) break;
    first = bones[i - 1], second = bones[i], share = now * now * (3 - 2 * now);
  }
  shares[size_t(first)] += weight * (1 - share);
  shares[size_t(second)] += weight * share;
}
}  // namespace

void SetBones(const Mesh& mesh, const Solid& solid, Mesh::Corner& corner) {
  std::vector<std::pair<const Solid*, float>> solids;
  solid.Gather(corner.place, solids);
  if (solids.empty()) return;
  float nearest = std::ranges::min_element(solids, {}, [](auto& near) { return near.second; })->second;
  std::array<float, mostBones> shares{};
  for (auto& [near, distance] : solids)
    AddShares(mesh, near->bones, corner.place, std::exp(-(distance - nearest) / 0.012f), shares);

  std::array<size_t, mostBones> order;
  for (size_t i = 0; i < mostBones; i++) order[i] = i;
  std::partial_sort(order.begin(), order.begin() + 4, order.end(), [&](size_t a, size_t b) { return shares[a] > shares[b]; });
  float sum = 0;
  for (size_t i = 0; i < 4; i++) sum += shares[order[i]];
  int left = 255;
  for (size_t i = 4; i-- > 0;) {
    int share = i ? int(shares[order[i]] / sum * 255) : left;
    left -= share;
    corner.bones[i] = uint8_t(order[share ? i : 0]);  // an unused place names a bone that exists, too
    corner.weights[i] = uint8_t(share);
  }
}
