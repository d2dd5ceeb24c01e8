#include "engine/ui/AlertWindow.h"

#include "engine/assets/AssetStore.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"

namespace {
constexpr const char* windowText = R"(Canvas Alert  order=10000
  Image Shade  at=fill color=#1d1028b8
  Image Edge  size=1080,560 color=#3a2547
    Image Window  at=fill margin=8,8,8,8 color=#fffaf0
      Label Title  at=wideTop margin=40,30,40,0 size=-80,90 font=heading fontSize=56 color=#4d3359 align=Center
      Label Text  at=fill margin=50,120,50,160 autoSize=36..40 color=#4d3359 align=Center
      Object Buttons  at=wideBottom pos=0,30 size=0,132
        + Row  gap=28 align=center
)";
constexpr const char* buttonText = R"(Image AlertButton  size=400,132 color=#4aa82f
  + Button
  Label Caption  at=fill margin=16,8,16,8 font=heading autoSize=36..44 color=#fffaf0 align=Center hit=no
)";

/// The template at this address, or a plain one if the game's content is missing.
Template FormOf(const std::string& address, const char* plain) {
  if (Assets().Knows<TemplateData>(address))
    if (Template own = Assets().Now<TemplateData>(address)) return own;
  return ReadTemplate(plain, address);
}

/// Shows a text's end in brackets, such as "(code: 1 - 2)", on a label of its own if the window has one.
void ShowText(Object& window, std::string text) {
  size_t bracket = text.ends_with(')') ? text.rfind(" (") : text.npos;
  if (Object* code = window.Find("Code"); code && bracket != text.npos) {
    code->Get<Label>()->SetPlain(text.substr(bracket + 2, text.size() - bracket - 3));
    text.resize(bracket);
  }
  window.Find("Text")->Get<Label>()->SetPlain(text);
}

/// For example, the game may have started again, so that whoever has asked is gone.
Task<> CloseWhenNobodyWaits(Object& window, Task<int> answer) {
  co_await Until([answer] { return answer.state()->left; });
  TheWorld().Destroy(&window);
}
}  // namespace

void ShowAlert(const WaitingAlert& alert) {
  World& world = TheWorld();
  Ref<Object> window = world.Instantiate(FormOf("AlertWindow", windowText));
  world.SurviveScenes(*window);
  CloseWhenNobodyWaits(*window, alert.answer.task()).Forget();
  window->Find("Title")->Get<Label>()->SetPlain(alert.title);
  ShowText(*window, alert.text);
  for (size_t i = 0; i < alert.buttons.size(); i++) {
    Ref<Object> made =
        world.Instantiate(FormOf(i == 0 ? "AlertButton" : "OtherAlertButton", buttonText), window->Find("Buttons"));
    made->name = i == 0 ? "AlertButton" : "AlertButton" + std::to_string(i + 1);
    made->Child("Caption")->Get<Label>()->SetPlain(alert.buttons[i]);
    made->Get<Button>()->click.Connect(made->Get<Button>(), [answer = alert.answer, window, i] {
      TheWorld().Destroy(window);
      answer.Set(int(i));
    });
  }
}
