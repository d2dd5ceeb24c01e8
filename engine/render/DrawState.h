#pragma once

/// How colours join what is there already, and what is done with depth.
struct DrawState {
  enum class Blend { None, Over, Add, Multiply };
  Blend blend = Blend::Over;
  bool depthTest = false;
  bool depthWrite = false;
  bool hideBacks = false;  // of triangles
};

/// For drawing code: whoever draws sets all of it, so nothing leaks from one to the next.
void SetDrawState(const DrawState& state);
