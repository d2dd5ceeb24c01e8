#include "game/ui/framework/screens/NullScreenParts.h"

NullScreenAnimation& NullScreenAnimation::Animation() {
  static NullScreenAnimation& animation = *new NullScreenAnimation;
  return animation;
}

NullScreenOptimizer& NullScreenOptimizer::Optimizer() {
  static NullScreenOptimizer& optimizer = *new NullScreenOptimizer;
  return optimizer;
}

NullScene& NullScene::Scene() {
  static NullScene& scene = *new NullScene;
  return scene;
}
