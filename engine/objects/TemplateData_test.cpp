#include "engine/objects/TemplateData.h"

#include "engine/objects/Classes.h"
#include "engine/objects/StyleSheet.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
enum class Mood { Calm, Wild };
ENUM(Mood, Calm, Wild)

class Caption : public Component {
 public:
  std::string text;
  int fontSize = 20;
  Colour color;
  Mood mood = Mood::Calm;
  COMPONENT(Caption, Component, FIELDS(text, fontSize, color, mood))
};

class Pusher : public Component {
 public:
  Signal<> click;
  Signal<std::string> ended;
  bool interactable = true;
  COMPONENT(Pusher, Component, FIELDS(click, ended, interactable))
};

class Panel : public Component {
 public:
  std::string told;
  Ref<Caption> title;
  std::vector<Ref<Object>> slots;
  std::vector<int> numbers;
  Template cell;
  void Answer(std::string word) { told += word + ";"; }
  void Count(int number) { told += std::to_string(number) + ";"; }
  void Close() { told += "close;"; }
  void Show(Ref<Object> object) { told += "show " + object->name + ";"; }
  COMPONENT(Panel, Component, FIELDS(title, slots, numbers, cell) CALLS(Answer, Count, Close, Show))
};

struct Tune {
  std::string notes;
};
class Player : public Component {
 public:
  std::vector<Asset<Tune>> tunes;
  COMPONENT(Player, Component, FIELDS(tunes))
};

struct TemplateTest : testing::Test {
  World world;
  TemplateTest() {
    RegisterClasses<Caption, Pusher, Panel, Player>();
    static const bool once = [] {
      std::vector<TemplateMistake> mistakes;
      Styles().Read(R"($gap=16 $quiet=#8a94a8
loud   fontSize=52 color=$quiet text=Hey
bare   fontSize=8
wide   size=90,5
small  size=10,5
)",
                    mistakes);
      RegisterTemplateEntry<Tune>("tune", [](const std::vector<TemplateLine>& lines, TemplateReader&) {
        return std::make_shared<Tune>(Tune{lines.back().kind});
      });
      return mistakes.empty();
    }();
    EXPECT_TRUE(once);
  }
  Object& Build(std::string_view text) { return *world.Instantiate(ReadTemplate(text)); }
};
}  // namespace

TEST_F(TemplateTest, ValuesReferencesAndListeners) {
  Object& root = Build(R"(# A question with two answers.
Panel Confirm  title=Title slots=[Yes Bar/No] numbers=[1 2 3] cell=Row
  Caption Title  text="Are you \"sure\"?" color=#ff0000 mood=Wild   # a remark
    . fontSize=40
  Pusher Yes  click=Answer(yes) ended=Answer
    + Caption  text="[plain]"
    + Caption  text=second enabled=no
  Object Bar
    Pusher No  click=[Close Confirm.Answer("not now") Count(3) Show(Title)] interactable=no

Caption Row  text=row
)");
  Panel& panel = *root.Get<Panel>();
  EXPECT_EQ(panel.title->text, "Are you \"sure\"?");
  EXPECT_EQ(panel.title->fontSize, 40);
  EXPECT_EQ(panel.title->mood, Mood::Wild);
  EXPECT_EQ(panel.title->color, (Colour{1, 0, 0, 1}));
  EXPECT_EQ(panel.slots[1]->name, "No");
  EXPECT_EQ(panel.numbers, (std::vector{1, 2, 3}));
  std::vector<Caption*> captions = root.Child("Yes")->All<Caption>();
  EXPECT_EQ(captions[0]->text + " " + captions[1]->text, "[plain] second");
  EXPECT_TRUE(captions[0]->enabled() && !captions[1]->enabled());
  root.Child("Yes")->Get<Pusher>()->click();
  root.Child("Yes")->Get<Pusher>()->ended("typed");  // the listener gets the signal's own value
  root.Child("Bar/No")->Get<Pusher>()->click();
  EXPECT_EQ(panel.told, "yes;typed;close;not now;3;show Title;");
  EXPECT_TRUE(root.Call("Count", "12"));
  EXPECT_EQ(world.Instantiate(panel.cell, &root)->Get<Caption>()->text, "row");
}

TEST_F(TemplateTest, NestedTemplatesCanBeChangedWhereTheyAreUsed) {
  Object& root = Build(R"(Panel Home
  Counter Gold  amount=7 click=Close
  Counter Gems  size=50,60
    > Inner/Plus  active=yes text=more
      Caption Deep
    > Gone  gone=yes
    + Pusher

Pusher Counter  size=10,20 offers=[amount:Amount.text]
  Caption Amount  text=0
  Object Inner
    Caption Plus  active=no
  Object Gone
    Object Below
)");
  Object &gold = *root.Child("Gold"), &gems = *root.Child("Gems");
  EXPECT_EQ(gold.Child("Amount")->Get<Caption>()->text, "7");
  gold.Get<Pusher>()->click();
  EXPECT_EQ(root.Get<Panel>()->told, "close;");
  EXPECT_EQ(gems.rect()->size(), Vec2(50, 60));
  EXPECT_EQ(gold.rect()->size(), Vec2(10, 20));
  EXPECT_TRUE(gems.Child("Inner/Plus")->activeSelf());
  EXPECT_FALSE(gold.Child("Inner/Plus")->activeSelf());
  EXPECT_EQ(gems.Child("Inner/Plus")->Get<Caption>()->text, "more");
  EXPECT_NE(gems.Child("Inner/Plus/Deep"), nullptr);
  EXPECT_EQ(gems.Child("Gone"), nullptr);
  EXPECT_EQ(gems.All<Pusher>().size(), 2u);
}

TEST_F(TemplateTest, NobodyIsToldOfAnObjectThatWasLeftOut) {
  Object& root = Build(R"(Object Home
  Offer Mine
    > Extra  gone=yes

Panel Offer
  Pusher Push  click=[Show(Extra) Close]
  Object Extra
)");
  root.Child("Mine/Push")->Get<Pusher>()->click();
  EXPECT_EQ(root.Child("Mine")->Get<Panel>()->told, "close;");
}

TEST_F(TemplateTest, StylesStandBelowTheLinesOwnValues) {
  Object& root = Build("Caption A  style=[loud bare] text=$gap\n  . mood=Wild\n  Caption B  style=[wide small]\n");
  Caption& caption = *root.Get<Caption>();
  EXPECT_EQ(caption.text, "16");
  EXPECT_EQ(caption.fontSize, 8);  // if two styles set the same member, the later one counts
  EXPECT_EQ(root.Child("B")->rect()->width(), 10);
  EXPECT_NEAR(caption.color.b, 0xa8 / 255.f, 1e-5);
}

TEST_F(TemplateTest, EntriesOfOtherModulesBelongToTheirFile) {
  Object& root = Build("Player P  tunes=[Intro Loop]\ntune Intro\n  cde\ntune Loop  beats=4\n  gab\n");
  EXPECT_EQ(root.Get<Player>()->tunes[1]->notes, "gab");
}

TEST_F(TemplateTest, ABrokenTemplateTellsAllItsMistakesAtOnce) {
  const char* text = R"(Panel P  speed=fast title=Titel numbers=[1 x]
  Buton B  click=Close
      Caption  text="open
   Pusher  click=Anwser(1) interactable=maybe
  Caption C  colour=red size=wide at=middle style=quiet text=$nothing
  Pusher D  click=[Count(a) Close(1) Answer D.Push]
  Panel E  title=P
  shared/Nowhere
  > Nobody  active=yes
)";
  try {
    ReadTemplate(text, "Home");
    FAIL() << "it has mistakes";
  } catch (const std::exception& failure) {
    EXPECT_EQ(std::string(failure.what()), R"(Home.template:1: P has no speed
Home.template:1: title: no object Titel
Home.template:1: numbers: expected a whole number, not x
Home.template:2: no class Buton
Home.template:3: indented too deep: nothing above it can hold it
Home.template:3: a closing quote is missing
Home.template:4: indent by two spaces a level
Home.template:4: click: nothing here or above offers Anwser
Home.template:4: interactable: expected yes or no, not maybe
Home.template:5: no style quiet
Home.template:5: at: no such place: middle
Home.template:5: size: expected two numbers with a comma, not wide
Home.template:5: C has no colour
Home.template:5: text: no value $nothing
Home.template:6: click: Count: expected a whole number, not a
Home.template:6: click: Close: takes no argument
Home.template:6: click: Answer: needs an argument
Home.template:6: click: D offers no Push
Home.template:7: title: P has no Caption
Home.template:8: shared/Nowhere: nothing at the address "shared/Nowhere"
Home.template:9: nothing called Nobody to change in the template above)");
  }
}
