#include "tools/gallery/SampleGuide.h"

#include "game/data/LocalizationManager.h"

Routine SampleGuide::Speak() {
  using Line = CharacterManager::Line;
  const Line lines[] = {
      {GetLocalizedValue("Tutorial1_Wellcome"), GuideMood::Wave, false, 0, false, true},
      {GetLocalizedValue("Tutorial1_AreYouReadyToChoose"), GuideMood::Point, false, 0, false, true},
      {GetLocalizedValue("Tutorial1_ConfirmStarter_1"), GuideMood::Wonder, false, 0, true, false},
      {GetLocalizedValueFormat("Tutorial2_LookingGood", "Marigold"), GuideMood::Cheer, false, 0, false, true},
  };
  while (true) {
    for (const Line& line : lines) {
      co_await tutorial->guide().DisplayMessage(line);
      co_await Seconds(2);
    }
    for (Ref<Object> element : {right, left}) {
      Spotlight light(*tutorial, element);
      Line line{GetLocalizedValue("Tutorial2_TimeToAttack"), GuideMood::Point, element == left, 0, false, false};
      co_await tutorial->guide().DisplayMessage(line);
      co_await Seconds(2);
    }
  }
}
