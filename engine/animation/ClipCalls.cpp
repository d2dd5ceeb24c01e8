#include "engine/animation/ClipCalls.h"

#include "engine/base/Failure.h"
#include "engine/base/Log.h"

void MakeCall(Object& player, const ClipCall& call, Reach reach) {
  Object* target = call.object.empty() ? &player : FindMoved(player, call.object, reach);
  try {
    for (Object* object = target; object; object = call.object.empty() ? object->parent() : nullptr)
      if (object->Call(call.operation, call.argument)) return;
    LogWarning("{}: nothing offers {}, which a clip calls", player.LogName(), call.operation);
  } catch (...) {
    ReportFailure(std::current_exception(), call.operation + ", called by a clip of " + player.LogName() + ",");
  }
}
