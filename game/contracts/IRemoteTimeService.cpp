#include "game/contracts/IRemoteTimeService.h"

#include "engine/base/Log.h"
#include "game/base/DateTimeHelper.h"

Task<> IRemoteTimeService::SetReferenceTime() {
  try {
    DateTime now = co_await RequestUtcTime();
    DateTimeHelper::SetReferenceTime(now);
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("[MainMenuManager - RetrieveTimefromServer] - Error parsing response from social RequestUtcTime() call, error: {}",
             failure.what());
  }
}
