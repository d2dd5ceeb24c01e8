#include "game/ui/framework/widgets/UICollectionElementPanel.h"

#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/contracts/IMenuRoot.h"
#include "game/ui/framework/registry/SampleMenu.h"

namespace {
struct Named : CollectionDataBase {
  std::string name;
  explicit Named(std::string text) : name(std::move(text)) {}
};

struct MenuRoot : Component, IMenuRoot {
  COMPONENT(MenuRoot, Component)
};

/// There is a pool of cards that scrolls sideways, and above it two places of a team.
struct CollectionTest : testing::Test {
  Client client;
  Ref<Object> root;

  CollectionTest() {
    SampleMenu::Prepare();
    RegisterClasses<MenuRoot>();
    std::string card = "\n%+ CanvasGroup\n%+ UICollectionElementPanel  @\n%+ UIDragBypass\n%+ UIDragAndDrop\n";
    auto cardWith = [&](const std::string& indent, const std::string& members) {
      std::string text;
      for (char letter : card) text += letter == '%' ? indent : letter == '@' ? members : std::string(1, letter);
      return text;
    };
    std::string pool = "m_acceptsDropFromSibblings=no poolRoot=Cards", slot = "m_cloneElementOnDrop=no";
    root = client.world.Instantiate(
        ReadTemplate("Canvas Root  reference=0,0\n"
                     "  ScrollView Pool  at=bottomLeft size=400,200 axis=horizontal\n"
                     "    Object Cards  at=tallLeft pivot=0,1 size=900,0\n      + Row\n"
                     "      Image PoolA  size=100,100" +
                     cardWith("        ", pool) + "      Image PoolB  size=100,100" + cardWith("        ", pool) +
                     "  Object Team  at=bottomLeft pos=0,300 size=400,100\n    + Row\n"
                     "    Image SlotA  size=100,100 pivot=0,1" +
                     cardWith("      ", slot) + "    Image SlotB  size=100,100" + cardWith("      ", slot)));
    for (const char* name : {"PoolA", "PoolB", "SlotA", "SlotB"}) {
      Card(name).SetData(std::make_shared<Named>(name)).Forget();
      Card(name).EnableInteraction();
    }
    Frames(3);
  }
  void Frames(int count) {
    for (int i = 0; i < count; i++) client.world.Frame(0.02);
  }
  UICollectionElementPanel& Card(const std::string& name) { return *root->Find(name)->Get<UICollectionElementPanel>(); }
  std::string Shown(const std::string& name) { return static_cast<const Named&>(*Card(name).Data()).name; }
  Vec2 MiddleOf(const std::string& name) {
    std::array<Vec3, 4> corners = root->Find(name)->rect()->Corners();
    return (corners[0] + corners[2]) / 2.f;
  }
  void Move(Vec2 to) {
    client.input.Move(to);
    Frames(1);
  }
  /// The first small movement decides whether the card is lifted, or the list scrolls.
  void Drag(const std::string& from, Vec2 first, Vec2 to) {
    Vec2 start = MiddleOf(from);
    client.input.Press(start);
    Frames(1);
    Move(start + first);
    Move(to);
    client.input.Release(to);
    Frames(2);
  }
};
}  // namespace

TEST_F(CollectionTest, DropsCloneOrSwap) {
  std::string drops;
  Card("SlotA").OnDrop.Connect(*root, [&](const CollectionData& mine, const CollectionData& other) {
    drops += static_cast<const Named&>(*mine).name + "<" + static_cast<const Named&>(*other).name + " ";
  });
  Drag("PoolA", {0, 30}, MiddleOf("SlotA"));
  EXPECT_EQ(Shown("PoolA") + Shown("SlotA"), "PoolAPoolA");  // the card was copied, and also stays in the pool
  Drag("SlotB", {30, 0}, MiddleOf("SlotA"));
  EXPECT_EQ(Shown("SlotA") + Shown("SlotB"), "SlotBPoolA");  // the two places were exchanged
  Drag("SlotA", {0, -30}, MiddleOf("PoolB"));
  EXPECT_EQ(Shown("SlotA") + Shown("PoolB"), "PoolBPoolB");
  EXPECT_EQ(drops, "PoolA<PoolA SlotB<PoolA ");

  Drag("PoolA", {0, 30}, MiddleOf("PoolB"));  // a card of the pool can't be dropped on another one
  Drag("PoolA", {0, 30}, {1000, 600});        // there is nothing below the pointer
  EXPECT_EQ(Shown("PoolB"), "PoolB");
  Card("SlotA").DisableInteraction(false);
  Drag("PoolA", {0, 30}, MiddleOf("SlotA"));
  EXPECT_EQ(Shown("SlotA"), "PoolB");
  EXPECT_EQ(root->Find("PoolA")->parent()->name, "Cards");
  EXPECT_EQ(root->Find("PoolA")->index(), 0);
}

TEST_F(CollectionTest, SidewaysDragsScrollThePool) {
  float before = MiddleOf("PoolB").x;
  Drag("PoolB", {-60, 10}, MiddleOf("PoolB") - Vec2(90, 0));
  EXPECT_LT(MiddleOf("PoolB").x, before - 50);
  EXPECT_EQ(root->Find("PoolB")->parent()->name, "Cards");
  root->Find("Cards")->rect()->SetSize(0, 300);
  Frames(60);
  Drag("PoolB", {60, 10}, MiddleOf("SlotA"));
  EXPECT_EQ(Shown("SlotA"), "PoolB") << "with nothing to scroll, every drag takes the card";
}

/// Long lists switch off cells that aren't visible any more, even if the finger is still on one.
TEST_F(CollectionTest, ACardThatGoesWhileItScrollsCanBePressedLater) {
  Object& card = *root->Find("PoolB");
  Button& button = card.Add<Button>();
  Vec2 start = MiddleOf("PoolB");
  float neighbour = MiddleOf("PoolA").x;
  client.input.Press(start);
  Frames(1);
  Move(start + Vec2(90, 0));
  EXPECT_FALSE(button.enabled());
  EXPECT_GT(MiddleOf("PoolA").x, neighbour + 10);
  card.SetActive(false);
  Frames(60);
  EXPECT_NEAR(MiddleOf("PoolA").x, neighbour, 1) << "the list is let go, too";
  client.input.Release(start + Vec2(90, 0));
  Frames(2);
  card.SetActive(true);
  EXPECT_TRUE(button.enabled());
}

TEST_F(CollectionTest, WhatIsDraggedKeepsItsPlaceAndCanBeCalledBack) {
  Vec2 start = MiddleOf("SlotA"), neighbour = MiddleOf("SlotB");
  UIDragAndDrop& drag = *root->Find("SlotA")->Get<UIDragAndDrop>();
  client.input.Press(start);
  Frames(1);
  Move(start + Vec2(9, 0));
  EXPECT_FALSE(drag.BeingDragged());
  Move({700, 500});
  EXPECT_TRUE(drag.BeingDragged());
  EXPECT_EQ(MiddleOf("SlotA"), Vec2(700, 500));
  EXPECT_EQ(MiddleOf("SlotB"), neighbour);
  drag.CancelDrag();
  Move({800, 500});
  EXPECT_EQ(MiddleOf("SlotA"), start);
  client.input.Release({800, 500});
  Frames(2);
  Drag("SlotA", {0, 30}, MiddleOf("SlotB"));  // the next drag must work again
  EXPECT_EQ(Shown("SlotB"), "SlotA");
}

TEST_F(CollectionTest, OpacityTellsTheState) {
  UICollectionElementPanel& card = Card("PoolA");
  CanvasGroup& group = *root->Find("PoolA")->Get<CanvasGroup>();
  card.DisableAcceptDrop();
  EXPECT_EQ(group.alpha(), 0.5f);
  card.EnableAcceptDrop();
  EXPECT_EQ(group.alpha(), 1);
  card.HideGraphics();
  card.EnableAcceptDrop();
  EXPECT_EQ(group.alpha(), 0);
  card.ShowGraphics();
  EXPECT_EQ(group.alpha(), 1);
  card.SetAsLocked(true);
  card.SetAsUnlocked();
  EXPECT_FALSE(card.IsInteractable());
  EXPECT_TRUE(card.IsInPool());
  EXPECT_FALSE(Card("SlotA").IsInPool());
}

TEST_F(CollectionTest, TheMenusRootHearsOfWhatIsPickedUp) {
  int touches = 0;
  root->Add<MenuRoot>().UIElementTouchedEvent.Connect(*root, [&] { touches++; });
  Drag("SlotA", {0, 30}, MiddleOf("SlotB"));
  EXPECT_EQ(touches, 1);
}
