#include "engine/input/Clipboard.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Shapes.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollView.h"
#include "engine/ui/controls/Slider.h"

namespace {
/// Units are pixels, so that scripts of a test can be followed.
struct ControlsTest : testing::Test {
  Client client;
  Object* root = nullptr;
  std::string told;
  Owner listener;

  template <class C> C& Build(const std::string& lines) {
    root = client.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n" + lines)).Get();
    client.world.Frame(0.01);
    return *root->Child(0)->Get<C>();
  }
  void Frames(int count) {
    while (count--) client.world.Frame(0.02);
  }
  void Tap(Vec2 point) { Drag(point, {}); }
  void Drag(Vec2 from, std::vector<Vec2> way) {
    client.input.Press(from);
    Frames(1);
    for (Vec2 point : way) {
      client.input.Move(point);
      Frames(1);
    }
    client.input.Release(way.empty() ? from : way.back());
    Frames(1);
  }
  void Press(KeyCode key, bool shift = false, bool control = false) {
    client.input.KeyDown({key, shift, control});
    client.input.KeyUp(key);
  }
};
}  // namespace

TEST_F(ControlsTest, OnlyAnEnabledAndInteractableButtonClicks) {
  Button& button = Build<Button>("  Button Ok  at=bottomLeft size=100,100\n    Label  at=fill text=Ok\n");
  int clicks = 0;
  button.click.Connect(listener, [&] { clicks++; });
  Tap({50, 50});
  EXPECT_EQ(clicks, 1);
  button.SetInteractable(false);
  Tap({50, 50});
  button.SetInteractable(true);
  button.SetEnabled(false);
  Tap({50, 50});
  button.SetEnabled(true);
  Drag({50, 50}, {{150, 50}});
  EXPECT_EQ(clicks, 1);
  button.click.Connect(listener, [&] { client.world.Destroy(button.object); });
  Tap({50, 50});
  EXPECT_EQ(clicks, 2);
}

TEST_F(ControlsTest, AButtonBringsAPictureUnlessItsObjectShowsSomething) {
  Build<Button>("  Button Plain\n  Label Link  text=Rules\n    + Button\n");
  EXPECT_TRUE(root->Child("Plain")->Get<Image>());
  EXPECT_FALSE(root->Child("Link")->Get<Image>());
  EXPECT_FALSE(client.world.Create("Photo", root)->Add<RawImage>().object->Add<Button>().object->Get<Image>());
}

TEST_F(ControlsTest, TemplatesDisableTheControlAndNotItsPicture) {
  Build<Button>("  Ok Off  enabled=no\n\nButton Ok\n");
  EXPECT_FALSE(root->Child("Off")->Get<Button>()->enabled());
  EXPECT_TRUE(root->Child("Off")->Get<Image>()->enabled());
}

TEST_F(ControlsTest, SettingRaisesChangedAndShowingDoesNot) {
  Toggle& toggle = Build<Toggle>("  Toggle Sound  at=bottomLeft size=100,100 mark=On blank=Off\n    Image On\n    Image Off\n");
  toggle.changed.Connect(listener, [&](bool on) { told += on ? "on " : "off "; });
  Tap({20, 20});
  EXPECT_TRUE(root->Find("On")->IsActive() && !root->Find("Off")->IsActive());
  toggle.Set(false);
  toggle.Set(false);
  toggle.Show(true);
  EXPECT_EQ(told, "on off ");
  EXPECT_TRUE(root->Find("On")->IsActive());
}

TEST_F(ControlsTest, ASliderFollowsTheFinger) {
  Slider& slider = Build<Slider>(
      "  Slider Volume  at=bottomLeft size=200,40 max=10 whole=yes value=3 fill=Fill handle=Handle\n"
      "    Image Fill  at=fill hit=no\n    Image Handle  at=tallLeft size=40,0\n");
  slider.changed.Connect(listener, [&](float value) { told += std::to_string(int(value)) + " "; });
  EXPECT_FLOAT_EQ(root->Find("Fill")->rect()->width(), 60);
  Drag({100, 20}, {{130, 20}, {900, 20}});
  EXPECT_EQ(told, "5 7 10 ");
  slider.Show(-5);
  EXPECT_EQ(slider.value(), 0);
}

TEST_F(ControlsTest, AScrollViewFollowsTheFingerAndComesBackFromBeyondItsEdges) {
  ScrollView& view = Build<ScrollView>(
      "  ScrollView List  at=bottomLeft size=200,200\n    Object Rows  at=wideTop size=0,1000\n"
      "      Button Row  at=wideTop size=0,100\n");
  Button& row = *root->Find("Row")->Get<Button>();
  row.click.Connect(listener, [&] { told += "click "; });
  view.moved.Connect(listener, [&](Vec2) { told += "moved "; });
  EXPECT_EQ(view.position(), Vec2(0, 1));
  Drag({100, 150}, {{100, 130}, {100, 110}});  // beyond the start
  EXPECT_GT(view.position().y, 1);
  Frames(60);
  EXPECT_NEAR(view.position().y, 1, 0.001);
  EXPECT_EQ(told.find("click"), told.npos);
  Tap({100, 150});
  EXPECT_TRUE(told.ends_with("click "));

  Drag({100, 50}, {{100, 80}, {100, 110}, {100, 150}});
  float released = view.position().y;
  EXPECT_NEAR(released, 0.875f, 0.05f);
  Frames(200);
  EXPECT_LT(view.position().y, released);  // it went on by itself
  view.SetPosition(1, 0.5f);
  EXPECT_FLOAT_EQ(root->Find("Rows")->rect()->Corners()[0].y, -400);
  client.input.Wheel({100, 100}, {0, -1});
  Frames(1);
  EXPECT_FLOAT_EQ(view.position().y, 0.35f);
  view.SetPosition({0, 0});
  EXPECT_FLOAT_EQ(root->Find("Rows")->rect()->Corners()[0].y, 0);
}

TEST_F(ControlsTest, AFingerThatTremblesOnAListTaps) {
  client.canvases.SetScreen({2400, 1080});
  Build<ScrollView>("  ScrollView List  at=bottomLeft size=200,200\n    Button Row  at=wideTop size=0,1000\n");
  root->Find("Row")->Get<Button>()->click.Connect(listener, [&] { told += "click "; });
  Drag({100, 100}, {{100, 120}});
  EXPECT_EQ(told, "click ");
  Drag({100, 100}, {{100, 130}});
  EXPECT_EQ(told, "click ");
}

TEST_F(ControlsTest, AScrollViewFadesOutWhereThereIsMoreAndMarksItsPlace) {
  ScrollView& view = Build<ScrollView>(
      "  ScrollView List  at=bottomLeft size=200,200 mark=Mark\n    Object Rows  at=wideTop size=0,1000\n"
      "    Image Mark  at=tallRight size=10,0\n      + CanvasGroup  alpha=0\n");
  Mask& mask = *view.viewport()->Get<Mask>();
  CanvasGroup& mark = *root->Find("Mark")->Get<CanvasGroup>();
  Frames(60);  // it shows itself once at first
  EXPECT_EQ(mask.softEdges(), Vec4(0, 0, 0, 24));
  EXPECT_EQ(mark.alpha(), 0);
  view.SetPosition(1, 0.5f);
  Frames(1);
  EXPECT_EQ(mask.softEdges(), Vec4(0, 24, 0, 24));
  EXPECT_EQ(mark.alpha(), 1);
  EXPECT_FLOAT_EQ(mark.object->rect()->Corners()[0].y, 80);
  EXPECT_FLOAT_EQ(mark.object->rect()->height(), 40);
  Frames(60);
  EXPECT_EQ(mark.alpha(), 0);
}

TEST_F(ControlsTest, AFieldIsWrittenInAndTellsOfIt) {
  InputField& field = Build<InputField>("  InputField Name  at=bottomLeft size=300,60 limit=8 text=Bob\n  Image Rest  at=fill\n");
  root->Child("Rest")->SetIndex(0);
  field.changed.Connect(listener, [&](std::string text) {
    told += text + " ";
    if (text == "bad") field.Set("good");
  });
  field.ended.Connect(listener, [&](std::string text) { told += "(" + text + ") "; });
  Tap({100, 30});
  client.input.Type("Anna");  // instead of the old text, which the tap selected
  Press(KeyCode::Backspace);
  Press(KeyCode::Enter);
  Frames(1);
  EXPECT_EQ(told, "Anna Ann (Ann) ");

  told.clear();
  Tap({100, 30});
  client.input.Type("bad");
  Frames(1);
  Tap({900, 30});
  EXPECT_EQ(told, "bad good (good) ");
  field.Show("12345678901");
  EXPECT_EQ(field.text(), "12345678");
  field.Set("");
  EXPECT_EQ(told, "bad good (good)  ");

  Tap({100, 30});
  field.object->SetActive(false);
  EXPECT_FALSE(client.input.focus());
  EXPECT_EQ(told, "bad good (good)  ");
}

TEST_F(ControlsTest, AFieldsHintMayChangeAndHasItsFont) {
  InputField& field = Build<InputField>("  InputField Name  size=300,60 font=heading hint=Name\n");
  Label& hint = *root->Find("Hint")->Get<Label>();
  EXPECT_EQ(hint.text(), "Name");
  EXPECT_EQ(hint.font(), "heading");
  field.SetHint("Dein Name");
  EXPECT_EQ(hint.text(), "Dein Name");
}

TEST_F(ControlsTest, KeysMoveTheCaretSelectAndCopyWholeLetters) {
  InputField& field = Build<InputField>("  InputField Name  at=bottomLeft size=300,60 severalLines=yes\n");
  struct {
    std::string text;
    std::vector<KeyEvent> keys;
    std::string result;
  } cases[] = {
      {"ab", {{KeyCode::End}, {KeyCode::Left}, {KeyCode::Delete}}, "a"},
      {"a\xF0\x9F\x91\xA9\xE2\x80\x8D\xF0\x9F\x9A\x80", {{KeyCode::End}, {KeyCode::Backspace}}, "a"},  // one joined picture
      {"abc",
       {{KeyCode::Home}, {KeyCode::Right, true}, {KeyCode('x'), false, true}, {KeyCode::End}, {KeyCode('v'), false, true}},
       "bca"},
      {"ab\ncd", {{KeyCode::End}, {KeyCode::Up}, {KeyCode::Backspace}}, "a\ncd"},
      {"ab", {{KeyCode::Home}, {KeyCode::Enter}}, "\nab"},
  };
  Tap({100, 30});
  for (auto& c : cases) {
    field.Show(c.text);
    for (KeyEvent key : c.keys) client.input.KeyDown(key);
    Frames(1);
    EXPECT_EQ(field.text(), c.result);
  }
}
