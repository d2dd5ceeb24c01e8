#include "game/figures/classes.h"

#include "engine/objects/Classes.h"
#include "game/figures/portraits/CharacterHeadshotHelper.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/figures/trainer/AgeApplier.h"
#include "game/figures/trainer/CharacterAnimation.h"
#include "game/figures/trainer/ColorAppliers.h"
#include "game/figures/trainer/EnsureNotNaked.h"
#include "game/figures/trainer/JoinedFigure.h"

void RegisterFigureClasses() {
  RegisterClasses<Character, TrainerRig, CommonReferences, EnsureNotNaked, Occlusion, AgeApplier, JoinedFigure>();
  RegisterClasses<Visual, RendererReplacement, SkinColorApplier, EyesColorApplier, ReactToSkinColorChange>();
  RegisterClasses<CharacterAnimation, TrainerForAssetPreload, CharacterHeadshotHelper, PlayerPicture>();
}
