#include "game/ui/common/classes.h"

#include "engine/objects/Classes.h"
#include "game/ui/common/counters/CurrencyFxProcessor.h"
#include "game/ui/common/counters/RewardQueueListener.h"
#include "game/ui/common/widgets/MenuWidgets.h"
#include "game/ui/common/widgets/UISeasonTimerText.h"

void RegisterCommonUi() {
  RegisterClasses<UICurrencyCounter, CurrencyFxProcessor, RewardQueueListener>();
  RegisterClasses<UIPopupClose, LinkOpener, UIVersionText, UIPerformanceStats, UISeasonTimerText>();
}
