#include "tools/gallery/SampleRows.h"

#include "engine/base/Number.h"
#include "engine/objects/World.h"
#include "engine/ui/controls/Button.h"

void SampleRows::OnCreate() {
  for (int i = 1; i <= count; i++) {
    Object& made = *world().Instantiate(row, object, [i](Object& copy) { copy.name = "Row_" + std::to_string(i); });
    std::string name = "Row " + std::to_string(i);
    if (Label* label = made.Below<Label>()) label->SetText(name);
    SampleTeller* teller = object->Above<SampleTeller>();
    if (Button* button = made.Get<Button>(); button && teller)
      button->click.Connect(teller, [teller, name] { teller->Tell(name); });
  }
}

void SampleTeller::TellOfValue(float value) { Tell(Shortest(value)); }
