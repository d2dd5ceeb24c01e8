#include "engine/input/Input.h"

#include <SDL.h>

#include "engine/input/SystemEvents.h"
#include "engine/objects/Classes.h"
#include "engine/objects/World.h"
#include "engine/testing/Testing.h"

namespace {
std::string s_told;
void Tell(const Component& component, std::string_view what) { s_told += component.object->name + "." + std::string(what) + " "; }

class Pressed : public Component, public HandlesPress, public HandlesClick {
 public:
  Ref<Component> toDisable, toDestroy;
  void OnPointerDown(const PointerEvent&) override { Tell(*this, "down"); }
  void OnPointerUp(const PointerEvent& event) override {
    Tell(*this, event.dragging ? "dragged-up" : event.clicks ? "up" : "slid-up");
  }
  void OnPointerClick(const PointerEvent& event) override {
    Tell(*this, event.pressed == object ? "click" : "click-below");
    if (toDisable) toDisable->SetEnabled(false);
    if (toDestroy) world().Destroy(toDestroy->object);
  }
  COMPONENT(Pressed, Component)
};

class Dragged : public Component, public HandlesDrag {
 public:
  void OnBeginDrag(const PointerEvent& event) override { Tell(*this, "begin" + std::to_string(int(event.delta.x))); }
  void OnDrag(const PointerEvent& event) override { Tell(*this, "drag" + std::to_string(int(event.delta.x))); }
  void OnEndDrag(const PointerEvent& event) override { Tell(*this, "end-over-" + (event.below ? event.below->name : "nothing")); }
  COMPONENT(Dragged, Component)
};

class Field : public Component, public HandlesText {
 public:
  void OnKey(const KeyEvent& event) override { Tell(*this, "key" + std::to_string(int(event.key))); }
  void OnText(const std::string& text) override { Tell(*this, text); }
  void OnFocus(bool focused) override { Tell(*this, focused ? "focus" : "blur"); }
  COMPONENT(Field, Component)
};

/// Objects that are side by side. Each is 100 pixels wide.
struct InputTest : testing::Test {
  World world;
  Input input{world};
  std::vector<Object*> places;

  InputTest() {
    RegisterClasses<Pressed, Dragged, Field>();
    s_told.clear();
    input.findHits = [this](Vec2 point) -> std::vector<Object*> {
      size_t place = size_t(point.x / 100);
      return place < places.size() && places[place] ? std::vector{places[place]} : std::vector<Object*>{};
    };
  }
  Object& Place(std::string name, Object* parent = nullptr) {
    places.push_back(world.Create(std::move(name), parent).Get());
    return *places.back();
  }
  std::string Frames(int count = 1) {
    s_told.clear();
    while (count--) world.Frame(0.01);
    return s_told;
  }
};
}  // namespace

TEST_F(InputTest, APressAndItsReleaseNeverShareAFrame) {
  Place("A").Add<Pressed>();
  input.Press({50, 0});
  input.Release({50, 0});
  EXPECT_EQ(Frames(), "A.down ");
  EXPECT_TRUE(Pointer().pressed);
  EXPECT_EQ(Pointer().touches, 1);
  EXPECT_EQ(Frames(), "A.up A.click ");
  EXPECT_TRUE(Pointer().released && !Pointer().pressed);
  EXPECT_TRUE(input.IsIdle());
}

TEST_F(InputTest, EventsGoToTheNearestHandlerAndUpGoesToThePressedOne) {
  Object& list = Place("List");
  list.Add<Dragged>();
  Object& tile = Place("Tile", &list);
  tile.Add<Pressed>();
  Place("Icon", &tile);
  Place("Other").Add<Pressed>();

  input.Press({250, 0});
  input.Move({255, 0});  // so small a movement is no drag
  input.Release({255, 0});
  EXPECT_EQ(Frames(2), "Tile.down Tile.up Tile.click-below ");

  input.Press({250, 0});
  input.Move({270, 0});
  input.Release({350, 0});
  EXPECT_EQ(Frames(2), "Tile.down List.begin20 List.drag20 List.drag80 Tile.dragged-up List.end-over-Other ");

  list.Get<Dragged>()->SetEnabled(false);
  input.Press({250, 0});
  input.Release({350, 0});  // it isn't a drag, but the pointer is over another object now
  EXPECT_EQ(Frames(2), "Tile.down Tile.slid-up ");
}

TEST_F(InputTest, HandlersMaySwitchAndDestroyTheirNeighbours) {
  Object& a = Place("A");
  Pressed& first = a.Add<Pressed>();
  first.toDisable = &a.Add<Pressed>();
  a.Add<Pressed>().toDestroy = &first;
  a.Add<Pressed>();
  EXPECT_TRUE(Click(a));
  EXPECT_EQ(s_told, "A.click A.click ");
  EXPECT_EQ(Frames(), "");
}

TEST_F(InputTest, FingersAreFollowedOneByOne) {
  Place("A").Add<Pressed>();
  Place("B").Add<Pressed>();
  input.Press({50, 0}, 3);
  input.Press({150, 0}, 4);
  EXPECT_EQ(Frames(), "A.down B.down ");
  EXPECT_EQ(Pointer().touches, 2);
  input.Release({50, 0}, 3);
  EXPECT_EQ(Frames(), "A.up A.click ");
  input.multiTouch = false;
  input.Press({50, 0}, 3);
  EXPECT_EQ(Frames(), "");
  input.Release({150, 0}, 4);
  EXPECT_EQ(Frames(), "B.up B.click ");
}

TEST_F(InputTest, KeysAreSilentWhileAFieldHasTheFocus) {
  Object& fieldObject = Place("Field");
  Field& field = fieldObject.Add<Field>();
  Place("Other").Add<Pressed>();
  input.KeyDown({KeyCode::Escape});
  Frames();
  EXPECT_TRUE(Keys(KeyCode::Escape).pressed && Keys(KeyCode::Escape).held);
  Frames();
  EXPECT_TRUE(!Keys(KeyCode::Escape).pressed && Keys(KeyCode::Escape).held);
  input.KeyUp(KeyCode::Escape);

  input.SetFocus(&field, &fieldObject);
  input.KeyDown({KeyCode('b')});
  input.Type("b");
  EXPECT_EQ(Frames(), "Field.key98 Field.b ");
  EXPECT_FALSE(Keys(KeyCode('b')).held);
  input.Press({50, 0});
  input.Press({150, 0}, 1);
  EXPECT_EQ(Frames(), "Field.blur Other.down ");
}

TEST_F(InputTest, TheSystemsEventsJoinTheQueue) {
  SDL_Init(SDL_INIT_EVENTS);
  Place("A").Add<Pressed>();
  auto push = [](SDL_Event event) { SDL_PushEvent(&event); };
  SDL_Event event{};
  event.type = SDL_MOUSEBUTTONDOWN;
  event.button.button = SDL_BUTTON_LEFT;
  event.button.x = 50;
  push(event);
  event.button.which = SDL_TOUCH_MOUSEID;  // SDL also reports touches as a mouse
  event.type = SDL_MOUSEBUTTONUP;
  push(event);
  event = {};
  event.type = SDL_KEYDOWN;
  event.key.keysym.sym = SDLK_AC_BACK;
  push(event);
  EXPECT_TRUE(ReadSystemEvents(input));
  EXPECT_EQ(Frames(), "A.down ");
  EXPECT_TRUE(Keys(KeyCode::Escape).pressed);
  for (Uint32 type : {SDL_APP_DIDENTERBACKGROUND, SDL_KEYUP, SDL_QUIT}) {
    event.type = type;
    push(event);
  }
  EXPECT_FALSE(ReadSystemEvents(input));
  Frames();
  EXPECT_FALSE(Keys(KeyCode::Escape).held);
  SDL_Quit();
}
