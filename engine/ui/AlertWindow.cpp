#include "engine/ui/AlertWindow.h"

#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace {
constexpr const char* windowText = R"(Canvas Alert  order=10000
  Image Shade  at=fill color=#1d1028b8
  Image Edge  size=1080,500 color=#3a2547
    Image Window  at=fill margin=8,8,8,8 color=#fffaf0
      Label Title  at=wideTop margin=40,30,40,0 size=-80,90 font=heading fontSize=56 color=#4d3359 align=Center
      Label Text  at=fill margin=50,120,50,160 autoSize=24..36 color=#4d3359 align=Center
      Object Buttons  at=wideBottom pos=0,40 size=0,100
        + Row  gap=28 align=center
)";
constexpr const char* buttonText = R"(Image AlertButton  size=400,100 color=#4aa82f
  + Button
  Label Caption  at=fill margin=16,8,16,8 font=heading autoSize=22..44 color=#fffaf0 align=Center hit=no
)";
}  // namespace

void ShowAlert(const WaitingAlert& alert) {
  World& world = TheWorld();
  Ref<Object> window = world.Instantiate(ReadTemplate(windowText, "Alert"));
  world.SurviveScenes(*window);
  window->Find("Title")->Get<Label>()->SetPlain(alert.title);
  window->Find("Text")->Get<Label>()->SetPlain(alert.text);
  Template button = ReadTemplate(buttonText, "AlertButton");
  for (size_t i = 0; i < alert.buttons.size(); i++) {
    Ref<Object> made = world.Instantiate(button, window->Find("Buttons"));
    if (i > 0) made->name += std::to_string(i + 1);
    made->Child("Caption")->Get<Label>()->SetPlain(alert.buttons[i]);
    made->Get<Button>()->click.Connect(made->Get<Button>(), [answer = alert.answer, window, i] {
      TheWorld().Destroy(window);
      answer.Set(int(i));
    });
  }
}
