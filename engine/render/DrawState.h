#pragma once

/// How new colours are mixed with those below, and how depth is used.
struct DrawState {
  enum class Blend { None, Over, Add, Multiply };
  Blend blend = Blend::Over;
  bool depthTest = false;
  bool depthWrite = false;
  bool hideBacks = false;  // whether triangles are invisible from behind
};

/// Sets all of this on the graphics card. Call it before you draw, as the last one who has drawn may have set it differently.
void SetDrawState(const DrawState& state);
