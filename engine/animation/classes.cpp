#include "engine/objects/Classes.h"

#include "engine/animation/Animation.h"
#include "engine/animation/Animator.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/EntryText.h"
#include "engine/animation/StateHook.h"
#include "engine/animation/Timeline.h"
#include "engine/objects/TemplateData.h"

void RegisterAnimation() {
  RegisterClasses<Animator, ClipPlayer, Timeline, StateHook>();
  RegisterTemplateEntry<Clip>("clip", ReadClip);
  RegisterTemplateEntry<Machine>("machine", ReadMachine);
}
