#include "game/data/Containers.h"

#include "game/base/DateTimeHelper.h"
#include "game/base/GameConfig.h"

TimeSpan ContainerData::TimeLeft(int unlockTimeInSeconds) const {
  if (!HasStarted()) return TimeSpan::Max();
  return StartUnlockingTimestamp + TimeSpan::Seconds(unlockTimeInSeconds) - DateTimeHelper::UtcNow();
}

int CalculateAcceleratePrice(TimeSpan timeLeft) {
  float minutes = float(timeLeft.TotalMinutes());  // the backend also computes this with floats
  float hours = minutes / 60;
  float price = hours * float(GameConfig::GEMS_PRICE_PER_HOUR);
  return std::max(1, CeilToInt(price));
}

ContainerState ChestData::GetCurrentState() const {
  if (!ChestDef) return ContainerState::Empty;
  if (!HasStarted()) return ContainerState::Locked;
  return GetTimeLeftToGetAnotherChest().ticks > 0 ? ContainerState::Unlocking : ContainerState::Unlocked;
}
TimeSpan ChestData::GetTimeLeftToGetAnotherChest() const {
  return ChestDef ? TimeLeft(ChestDef->unlockTimeInSeconds) : TimeSpan::Max();
}
int ChestData::CalculateAcceleratePrice() const {
  return ChestDef ? ::CalculateAcceleratePrice(GetTimeLeftToGetAnotherChest()) : 0;
}
const std::shared_ptr<const ChestData>& ChestData::Null() {
  static const std::shared_ptr<const ChestData> null = [] {
    ChestData chest;
    chest.Name = "Null";
    chest.StartUnlockingTimestamp = DateTime::min;
    return std::make_shared<const ChestData>(chest);
  }();
  return null;
}

ContainerState EggData::GetCurrentState() const {
  if (!EggDef || ItemInstanceId.empty()) return ContainerState::Empty;
  if (GetTimeLeft().ticks < 0) return ContainerState::Unlocked;  // at exactly 0 a chest is unlocked, but an egg isn't yet
  return HasStarted() ? ContainerState::Unlocking : ContainerState::Locked;
}
TimeSpan EggData::GetTimeLeft() const {
  return EggDef && !ItemInstanceId.empty() ? TimeLeft(EggDef->unlockTimeInSeconds) : TimeSpan::Max();
}
int EggData::CalculateAcceleratePrice() const {
  return EggDef && !ItemInstanceId.empty() ? ::CalculateAcceleratePrice(GetTimeLeft()) : 0;
}
const std::shared_ptr<const EggData>& EggData::Null() {
  static const std::shared_ptr<const EggData> null = [] {
    ::EggDef def;
    def.Sprite = "default";
    EggData egg;
    egg.StartUnlockingTimestamp = DateTime::min;
    egg.EggDef = std::make_shared<::EggDef>(def);
    return std::make_shared<const EggData>(egg);
  }();
  return null;
}
