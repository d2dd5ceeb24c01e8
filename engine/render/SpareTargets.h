#pragma once
#include "engine/base/Math.h"
#include "engine/render/Gpu.h"

/// Keeps the card's memory of old RenderTextures for new ones of the same size. Each change of screens needs some that are as
/// large as the screen, and new memory is slow.
struct SpareTargets {
  struct Form {
    GpuKind kind;
    IVec2 size;
    int samples;
    bool operator==(const Form&) const = default;
  };
  /// Empty if there is none of this form. The old picture is still in it.
  static GpuName Take(const Form& form);
  static void Give(const Form& form, GpuName memory);
};
