#include "localworld/chests/LocalAdChests.h"
#include "localworld/functions/Functions.h"

Json GetUpdatedAdChestQueue(FunctionCall& call) {
  return Json::Object({{"CompressedAdChestPeriodicQueueData", LocalAdChests(call.backend, call.player).CompressedData()}});
}
