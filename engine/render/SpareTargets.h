#pragma once
#include "engine/base/Math.h"
#include "engine/render/Gpu.h"

/// Memory on the card that was drawn into and is free again, kept for the next user of the same size: each change of screens
/// needs some as large as the screen, and new memory takes a good part of a frame.
struct SpareTargets {
  struct Form {
    GpuKind kind;
    IVec2 size;
    int samples;
    bool operator==(const Form&) const = default;
  };
  /// None if there is none. What was drawn is still in it.
  static GpuName Take(const Form& form);
  static void Give(const Form& form, GpuName memory);
};
