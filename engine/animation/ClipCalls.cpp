#include "engine/animation/ClipCalls.h"

#include "engine/animation/MovedMember.h"
#include "engine/base/Failure.h"
#include "engine/base/Log.h"

void MakeCall(Object& player, const ClipCall& call) {
  Object* target = call.object.empty() ? &player : FindNear(player, call.object);
  try {
    for (Object* object = target; object; object = call.object.empty() ? object->parent() : nullptr)
      if (object->Call(call.operation, call.argument)) return;
    LogWarning("{}: nothing offers {}, which a clip calls", player.LogName(), call.operation);
  } catch (...) {
    ReportFailure(std::current_exception(), call.operation + ", called by a clip of " + player.LogName() + ",");
  }
}
