/*
 * Translates a DrawState into OpenGL calls, setting every value each time so that nothing depends
 * on earlier drawing.
 */
#include "engine/render/DrawState.h"

#include <GLES3/gl3.h>

namespace {
void Switch(GLenum what, bool on) { on ? glEnable(what) : glDisable(what); }
}  // namespace

void SetDrawState(const DrawState& state) {
  Switch(GL_BLEND, state.blend != DrawState::Blend::None);
  switch (state.blend) {  // the colours are already multiplied by their opacity
    case DrawState::Blend::None: break;
    case DrawState::Blend::Over: glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA); break;
    case DrawState::Blend::Add: glBlendFunc(GL_ONE, GL_ONE); break;
    // Colour 0.5 at opacity 0.5 arrives as 0.25. Over 0.8 it gives 0.25 * 0.8 + 0.8 * 0.5 = 0.6,
    // halfway between 0.8 and the full product 0.4.
    case DrawState::Blend::Multiply: glBlendFunc(GL_DST_COLOR, GL_ONE_MINUS_SRC_ALPHA); break;
  }
  Switch(GL_DEPTH_TEST, state.depthTest);
  glDepthMask(state.depthWrite);
  Switch(GL_CULL_FACE, state.hideBacks);
  glDisable(GL_STENCIL_TEST);
}
