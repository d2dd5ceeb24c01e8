#include "game/base/DateTimeHelper.h"

#include "engine/base/Log.h"

namespace {
TimeSpan s_correction;
}

void DateTimeHelper::SetReferenceTime(const DateTime& reference) {
  s_correction = reference - Clock().Now();
  LogInfo("[DateTimeHelper - SetReferenceTime] - time correction span set to {}", s_correction.Text());
}

DateTime DateTimeHelper::UtcNow() { return Clock().Now() + s_correction; }
void DateTimeHelper::Reset() { s_correction = {}; }
