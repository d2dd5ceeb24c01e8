// Tests screens, popups and the layer above all scenes together, as the menu uses them.
#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/base/Threads.h"
#include "engine/device/Display.h"
#include "engine/objects/Classes.h"
#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "game/base/Contexts.h"
#include "game/ui/framework/layer/CameraToTextureBaker.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/LoadingCover.h"
#include "game/ui/framework/layer/PopupManager.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/screens/HighlightWithCurrentScreen.h"
#include "game/ui/framework/screens/RemovableStack.h"
#include "game/ui/framework/screens/ScreenManager.h"
#include "game/ui/framework/screens/ScreenPath.h"

namespace {
std::vector<std::string> s_story;

/// A screen that writes down what happens to it.
class ToldScreen : public Screen {
 public:
  bool fails = false;
  bool waits = false;     // whether it only gets ready when somebody closes it
  bool declines = false;  // whether it has nothing to show, and closes itself
  float seconds = 0;      // how long it takes to get ready
  using Screen::Ask;

 protected:
  Task<> OnOpen() override {
    s_story.push_back("open " + Name());
    if (fails) throw std::runtime_error("no data for " + Name());
    if (declines) co_return CloseWithoutAnimation().Forget();
    if (waits) co_await Seconds(1000);
    if (seconds > 0) co_await Seconds(seconds);
  }
  void OnClose() override { s_story.push_back("close " + Name()); }
  COMPONENT(ToldScreen, Screen, FIELDS(fails, waits, declines, seconds))
};

/// A screen that any tap closes.
class FeastScreen : public Screen, public HandlesClick {
 public:
  void OnPointerClick(const PointerEvent&) override { TriggerClose(); }
  COMPONENT(FeastScreen, Screen)
};

struct ScreensTest : testing::Test {
  Client client;
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("screens" + std::to_string(getpid()));
  std::unique_ptr<SampleMenu> shown;

  ScreensTest() {
    SampleMenu::Prepare();
    RegisterClasses<ToldScreen, FeastScreen>();
    std::filesystem::create_directories(folder);
    Write("Home", "ToldScreen Home  at=fill\n");
    Write("Editor", "ToldScreen Editor  at=fill m_childrenAddresses=[Info Looks] m_viewPort=Editor\n");
    Write("Info", "ToldScreen Info  at=fill\n");
    Write("Looks", "ToldScreen Looks  at=fill m_unloadWhenDeactivated=yes\n");
    Write("Lobby", "ToldScreen Lobby  at=fill\n" + animated);
    Write("Broken", "ToldScreen Broken  at=fill fails=yes\n");
    Write("Slow", "ToldScreen Slow  at=fill waits=yes\n");
    Write(
        "PopupA",
        "ToldScreen PopupA  at=fill\n  + ScreenOptimizer m_backgroundImage=Still\n  Image Still at=fill enabled=no\n" + animated);
    Write("PopupB", "ToldScreen PopupB  at=fill\n" + animated);
    Write("Needless", "ToldScreen Needless  at=fill declines=yes m_unloadWhenDeactivated=yes\n");
    Write("Chapters", "ToldScreen Chapters  at=fill m_childrenAddresses=[Page] m_viewPort=Chapters\n");
    Write("Page", "ToldScreen Page  at=fill\n");
    Write("Arena", "ToldScreen Arena  at=fill\n  Scene Stage3D\n    Object Figure\n");
    Write("NoScreen", "Image NoScreen\n");
    Write("TestMenu", R"(Canvas TestMenu
  SceneContext Context  Installers=[Ui]
    MenuUiInstaller Ui  PopupRootTransform=Popups
  ScreenManager Manager  m_rootScreen=Root m_screensToPreload_Address=[Editor]
  ToldScreen Root  at=fill m_childrenAddresses=[Home Editor Broken Slow Missing Lobby Arena] m_viewPort=Screens
    Object Screens  at=fill
    Button HomeTab
      + HighlightWithCurrentScreen  m_screenParent=Root m_childScreenNameToHighlight=Home
    Button LobbyTab
      + HighlightWithCurrentScreen  m_screenParent=Root m_childScreenNameToHighlight=Lobby
    Button MissingTab
      + HighlightWithCurrentScreen  m_screenParent=Root m_childScreenNameToHighlight=Missing
  Object Popups  at=fill
)");
    Assets().catalogue.AddFolder(folder);
    shown = std::make_unique<SampleMenu>("TestMenu");
    Frames(3);
    s_story.clear();
  }
  ~ScreensTest() { std::filesystem::remove_all(folder); }

  void Write(const std::string& name, const std::string& text) { std::ofstream(folder / (name + ".template")) << text; }
  void Frames(int count, double seconds = 0.05) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(seconds);
    }
  }
  template <class T> bool Finish(const Task<T>& task) {
    for (int i = 0; i < 100 && !task.Done(); i++) Frames(1);
    return task.Succeeded();
  }
  Ref<IScreen> GoTo(const std::string& path) {
    Task<Ref<IScreen>> going = manager().GoToScreen(path);
    return Finish(going) ? going.Get() : Ref<IScreen>();
  }
  Ref<IScreen> Popup(const std::string& address) {
    Task<Ref<IScreen>> opening = popups().OpenPopup(address);
    return Finish(opening) ? opening.Get() : Ref<IScreen>();
  }
  IScreenManager& manager() { return shown->manager(); }
  IPopupManager& popups() { return shown->popups(); }
  bool IsOpen(const std::string& name) {
    Object* object = client.world.Named(name);
    return object && object->Get<Canvas>()->enabled();
  }
  bool IsBlocked() {
    return client.world.First<UserInteractionBlockingComponent>()->IsShown() ||
           client.world.First<LoadingCoverComponent>()->IsShown();
  }
  std::string Current() { return manager().CurrentScreen() ? manager().CurrentScreen()->GetPath() : "none"; }
  /// Lists the tabs whose buttons look open.
  std::string OpenTabs() {
    std::string open;
    for (const char* tab : {"HomeTab", "LobbyTab", "MissingTab"})
      if (!client.world.Named(tab)->Get<Button>()->interactable()) open += tab;
    return open;
  }
  using Story = std::vector<std::string>;

  inline static const std::string animated =
      "  + CanvasGroup\n  + Animator clips=[Show Hide]\n  + ScreenAnimation\n"
      "clip Show length=0.2\n  alpha 0=0 0.2=1\nclip Hide length=0.2\n  alpha 0=1 0.2=0\n";
};
}  // namespace

TEST(ScreenPaths, AreWalkedNodeByNode) {
  struct Case {
    const char *path, *node, *rest;
  };
  for (Case c : {Case{"/A/B/", "A", "B/"},
                 {"B/", "B", ""},
                 {"/", "", ""},
                 {"", "", ""},
                 {"A", "", ""},
                 {"HomeScreen", "HomeScreen", ""},
                 {"/MonsterEditorScreen", "MonsterEditorScreen", ""},
                 {"//X/", "", "X/"}}) {
    std::string address = c.path;
    EXPECT_EQ(ScreenPath::GetNextNode(address), c.node) << c.path;
    EXPECT_EQ(address, c.rest) << c.path;
  }
  EXPECT_THROW(ScreenPath::IsPathAbsolute(""), std::invalid_argument);
}

TEST(RemovableStacks, GiveUpTheLowestOfEqualItems) {
  RemovableStack<char> stack;
  EXPECT_EQ(stack.Pop(), 0);
  for (char item : {'a', 'b', 'a'}) stack.Push(item);
  stack.Remove('a');
  EXPECT_EQ(std::string(stack.begin(), stack.end()), "ba");
  EXPECT_EQ(stack.Pop(), 'a');
}

TEST_F(ScreensTest, OneThatSpendsOneCurrencyShowsNoOtherCounter) {
  Write("Salon", "ToldScreen Salon  at=fill\n  + ShownCounters  counters=[Gems]\n");
  Assets().catalogue.AddFolder(folder);
  Ref<Object> wallet =
      client.world.Instantiate(ReadTemplate("Object Wallet\n  Object Gold  tag=counter\n  Object Gems  tag=counter\n"));
  auto shown = [&] { return std::pair(wallet->Child("Gold")->IsActive(), wallet->Child("Gems")->IsActive()); };
  Popup("Salon");
  EXPECT_EQ(shown(), std::pair(false, true));
  Task<> closed = popups().CloseAllPopups();
  ASSERT_TRUE(Finish(closed));
  EXPECT_EQ(shown(), std::pair(true, true));
}

TEST_F(ScreensTest, OpenAlongPathsAndBack) {
  EXPECT_EQ(Current(), "/Home/");
  EXPECT_EQ(GoTo("Editor")->Name(), "Info");  // the editor's first child
  EXPECT_EQ(Current(), "/Editor/Info/");
  EXPECT_FALSE(IsOpen("Home"));
  EXPECT_EQ(GoTo("Looks")->Name(), "Looks");  // a relative path
  EXPECT_EQ(GoTo("/Home")->GetPath(), "/Home/");
  EXPECT_FALSE(IsOpen("Editor"));

  ASSERT_TRUE(Finish(manager().GoToPreviousScreen()));
  EXPECT_EQ(Current(), "/Editor/Looks/");
  ASSERT_TRUE(Finish(manager().GoToParentScreen()));
  EXPECT_EQ(Current(), "/Editor/Info/");
  EXPECT_FALSE(IsBlocked());
}

TEST_F(ScreensTest, APhonesBackDoesWhatAFingerCould) {
  Write("Question", "ToldScreen Question  at=fill\n  Image Shade  at=fill\n");
  Write("Note",
        "ToldScreen Note  at=fill\n  + ScreenNavigation\n  Image Shade  at=fill\n"
        "  Button Done  tag=close size=100,100 click=CloseThisPopup\n");
  Write("Feast", "FeastScreen Feast  at=fill\n  Image Shade  at=fill\n");
  Assets().catalogue.AddFolder(folder);
  int leaving = 0;
  client.world.First<ScreenManager>()->OnBackAtFirstScreen.Connect(client.world, [&] { leaving++; });
  auto back = [&] {
    client.input.KeyDown({KeyCode::Escape});
    client.input.KeyUp(KeyCode::Escape);
    Frames(10);
    return popups().CurrentPopup() ? popups().CurrentPopup()->Name() : Current();
  };
  GoTo("/Lobby");
  Popup("Question");
  Popup("Note");
  Popup("Feast");
  EXPECT_EQ(back(), "Note");
  EXPECT_EQ(back(), "Question");
  EXPECT_EQ(back(), "Question");  // "back" can't close a question
  ASSERT_TRUE(Finish(popups().CloseAllPopups()));
  auto* blocking = client.world.First<UserInteractionBlockingComponent>();
  blocking->Show(client.world.key());
  EXPECT_EQ(back(), "/Lobby/");
  blocking->Hide(client.world.key());
  EXPECT_EQ(back(), "/Home/");
  EXPECT_EQ(leaving, 0);
  EXPECT_EQ(back(), "/Home/");
  EXPECT_EQ(leaving, 1);
}

TEST_F(ScreensTest, ChildrenCloseBeforeTheirParents) {
  GoTo("/Editor/Looks");
  s_story.clear();
  GoTo("/Home");
  // The template says that Looks is destroyed when it closes, which closes it a second time.
  EXPECT_EQ(s_story, (Story{"close Looks", "close Looks", "close Editor", "open Home"}));
  EXPECT_FALSE(client.world.Named("Looks", true));
}

TEST_F(ScreensTest, AWrongPathLeavesWhatIsThereUsable) {
  GoTo("/Editor/Looks");
  ExpectLog("Child not found: Nowhere under Screen: Root");
  EXPECT_FALSE(GoTo("/Nowhere"));
  EXPECT_EQ(Current(), "/Editor/Looks/");
  EXPECT_FALSE(IsBlocked());
  ASSERT_TRUE(Finish(manager().GoToParentScreen()));
  EXPECT_EQ(Current(), "/Editor/Info/");
}

TEST_F(ScreensTest, AScreenThatCannotBeLoadedIsTriedAgain) {
  ExpectLog("Missing");
  for (const char* before : {"Home", "Lobby"}) {  // when loading fails, Lobby has already closed
    GoTo(std::string("/") + before);
    EXPECT_FALSE(GoTo("/Missing"));
    EXPECT_TRUE(IsOpen(before));
    EXPECT_EQ(manager().CurrentScreen()->Name(), before);
  }
  EXPECT_FALSE(IsBlocked());
  ASSERT_TRUE(Finish(manager().GoToPreviousScreen()));
  EXPECT_EQ(Current(), "/Home/");
  Write("Missing", "ToldScreen Missing  at=fill\n");
  Assets().catalogue.AddFolder(folder);
  EXPECT_TRUE(GoTo("/Missing"));
  std::filesystem::remove(folder / "Missing.template");
}

TEST_F(ScreensTest, ATabAnswersBeforeItsScreenIsThere) {
  GoTo("/Lobby");
  EXPECT_EQ(OpenTabs(), "LobbyTab");
  Task<Ref<IScreen>> going = manager().GoToScreen("/Home");
  EXPECT_EQ(OpenTabs(), "HomeTab");
  EXPECT_TRUE(IsOpen("Lobby"));  // is still fading out
  Finish(going);
  EXPECT_EQ(OpenTabs(), "HomeTab");
  Write("Missing", "NoClass Missing\n");
  Assets().catalogue.AddFolder(folder);
  ExpectLog("Missing");
  going = manager().GoToScreen("/Missing");
  EXPECT_EQ(OpenTabs(), "MissingTab");
  Finish(going);
  EXPECT_EQ(OpenTabs(), "HomeTab");
}

TEST_F(ScreensTest, APageComesWithItsTab) {
  GoTo("/Editor/Info");
  GoTo("/Home");
  client.world.Named("Editor")->Get<ToldScreen>()->seconds = 1;
  Task<Ref<IScreen>> going = manager().GoToScreen("/Editor/Info");
  Frames(4);
  EXPECT_FALSE(going.Done());
  EXPECT_TRUE(IsOpen("Editor") && IsOpen("Info"));
}

TEST_F(ScreensTest, AMenuWhoseFirstScreenIsMissingSaysSoAndLeadsToTheOthers) {
  Write("PoorMenu", R"(Canvas PoorMenu
  SceneContext Context  Installers=[Ui]
    MenuUiInstaller Ui  PopupRootTransform=Popups
  ScreenManager Manager  m_rootScreen=Root
  ToldScreen Root  at=fill m_childrenAddresses=[Nowhere Home] m_viewPort=Screens
    Object Screens  at=fill
  Object Popups  at=fill
)");
  Assets().catalogue.AddFolder(folder);
  ExpectLog("Nowhere cannot be loaded");
  ExpectLog("opening the first screen of Manager failed: There is no screen \"Nowhere\"");
  shown.reset();
  shown = std::make_unique<SampleMenu>("PoorMenu");
  Frames(3);
  EXPECT_TRUE(GoTo("/Home"));
  EXPECT_TRUE(IsOpen("Home"));
}

TEST_F(ScreensTest, AStageInTheWorldComesAndGoesWithItsScreen) {
  GoTo("/Arena");
  Object* arena = client.world.Named("Stage3D");
  ASSERT_TRUE(arena);
  EXPECT_FALSE(arena->parent());
  EXPECT_EQ(arena->transform.localScale(), Vec3(1, 1, 1));  // doesn't change with the screen's size
  GoTo("/Home");
  EXPECT_FALSE(arena->IsActive());
  client.world.Destroy(client.world.Named("Arena", true));
  EXPECT_FALSE(client.world.Named("Figure", true));
}

TEST_F(ScreensTest, AScreenWithoutItsDataStillOpens) {
  ExpectLog("no data for Broken");
  EXPECT_TRUE(GoTo("/Broken"));
  EXPECT_TRUE(IsOpen("Broken"));
}

TEST_F(ScreensTest, AskServicesBehindTheCoverAndTellFailures) {
  struct Answer {
    bool good;
    std::string result, message;
    explicit operator bool() const { return good; }
  };
  ToldScreen& screen = *client.world.Named("Home")->Get<ToldScreen>();
  auto ask = [&](const Answer& answer) {
    Completion<Answer> service;
    Task<std::optional<std::string>> asked = screen.Ask(service.task());
    EXPECT_TRUE(IsBlocked());
    service.Set(answer);
    Finish(asked);
    EXPECT_FALSE(IsBlocked());
    return asked.Get();
  };
  EXPECT_EQ(ask({true, "news", ""}), "news");
  EXPECT_TRUE(client.world.All<Toast>().empty());
  ExpectLog("Home asking a service failed: refused");
  EXPECT_EQ(ask({false, "", "refused"}), std::nullopt);
  Frames(12);
  EXPECT_EQ(client.world.All<Toast>().size(), 1u);

  ExpectLog("Home asking a service failed: lost");
  Completion<> service;
  Task<bool> done = screen.Ask(service.task());
  service.Fail(std::make_exception_ptr(std::runtime_error("lost")));
  ASSERT_TRUE(Finish(done));
  EXPECT_FALSE(done.Get());
}

TEST_F(ScreensTest, OverlappingNavigationsLeaveOneScreenOpen) {
  Task<Ref<IScreen>> first = manager().GoToScreen("/Editor/Looks"), second = manager().GoToScreen("/Home");
  Task<Ref<IScreen>> third = manager().GoToScreen("/Editor");
  for (auto* each : {&first, &second, &third}) Finish(*each);
  EXPECT_FALSE(IsBlocked());
  int open = IsOpen("Home") + IsOpen("Editor");
  EXPECT_EQ(open, 1);
  EXPECT_TRUE(manager().CurrentScreen());
  EXPECT_TRUE(IsOpen(manager().CurrentScreen()->Name()));

  GoTo("/Home");
  first = manager().GoToScreen("/Lobby");
  while (!IsOpen("Lobby")) Frames(1);
  second = manager().GoToScreen("/Home");  // Lobby hasn't opened completely yet
  Finish(second);
  Frames(10);
  EXPECT_TRUE(IsOpen("Home"));
  EXPECT_FALSE(IsOpen("Lobby"));
}

TEST_F(ScreensTest, QuickStepsBackBesideAPopupLeaveOneScreenOpen) {
  for (const char* path : {"/Editor", "/Lobby", "/Home"}) GoTo(path);
  for (const char* name : {"Editor", "Lobby"}) client.world.Named(name)->Get<ToldScreen>()->seconds = 1;
  manager().GoToPreviousScreen().Forget();
  Frames(2);
  manager().GoToPreviousScreen().Forget();  // the second screen isn't ready yet
  Popup("PopupA");
  Frames(1);
  ASSERT_TRUE(Finish(popups().ClosePopup(popups().CurrentPopup())));
  Frames(40);
  EXPECT_TRUE(IsOpen("Editor"));
  EXPECT_FALSE(IsOpen("Lobby") || IsOpen("Home"));
}

TEST_F(ScreensTest, PopupsStackAndCloseWithTheNextScreen) {
  Ref<IScreen> a = Popup("PopupA"), b = Popup("PopupB");
  EXPECT_EQ(popups().CurrentPopup(), b);
  EXPECT_FALSE(IsOpen("Home"));  // a picture replaces it
  EXPECT_EQ(client.world.First<CameraToTextureBaker>()->HeldPictures(), 1u);
  Popup("PopupA");  // is moved to the top
  EXPECT_EQ(popups().CurrentPopup(), a);
  EXPECT_GT(client.world.Named("PopupA")->index(), client.world.Named("PopupB")->index());
  GoTo("/Editor");
  EXPECT_FALSE(popups().CurrentPopup());
  EXPECT_FALSE(IsOpen("PopupA") || IsOpen("PopupB") || IsOpen("Home"));
  EXPECT_TRUE(IsOpen("Editor"));
  EXPECT_EQ(client.world.First<CameraToTextureBaker>()->HeldPictures(), 0u);
}

TEST_F(ScreensTest, HaveEveryPictureDrawnOfPopups) {
  auto rests = [&] {
    Frames(400, 0.01);
    bool any = false;
    for (int i = 0; i < 4; i++) Frames(1, 0.01), any |= Display().rests;
    return any;
  };
  Display().stale = false;  // nothing draws here
  EXPECT_TRUE(rests());
  Popup("PopupA");
  EXPECT_FALSE(rests());
}

TEST_F(ScreensTest, APopupThatIsWaitedForComesOutFromBelowAnother) {
  Ref<IScreen> covered = Popup("PopupB"), above = Popup("PopupA");
  Task<> next = popups().OpenPopupInTurn("PopupB", [] {}, {});
  EXPECT_EQ(popups().CurrentPopup(), covered);
  EXPECT_TRUE(IsOpen("PopupB")) << "a still picture stood for it";
  EXPECT_GT(client.world.Named("PopupB")->index(), client.world.Named("PopupA")->index());
  ASSERT_TRUE(Finish(popups().ClosePopup(covered)));
  Frames(10);
  EXPECT_TRUE(IsOpen("PopupB")) << "in its turn";
  ASSERT_TRUE(Finish(popups().ClosePopup(popups().CurrentPopup())));
  EXPECT_TRUE(Finish(next));
  EXPECT_EQ(popups().CurrentPopup(), above);
}

TEST_F(ScreensTest, APopupShowsItsFirstChildInside) {
  EXPECT_EQ(Popup("Chapters")->Name(), "Chapters");
  EXPECT_TRUE(IsOpen("Chapters") && IsOpen("Page"));
}

TEST_F(ScreensTest, WhatIsClosedWhileItOpensStaysShut) {
  Task<Ref<IScreen>> loading = popups().OpenPopup("PopupB");
  EXPECT_TRUE(IsBlocked());
  ASSERT_TRUE(Finish(popups().CloseAllPopups()));
  Finish(loading);
  EXPECT_FALSE(IsOpen("PopupB"));

  popups().OpenPopup("Needless").Forget();
  Frames(3);
  EXPECT_FALSE(client.world.Named("Needless", true));

  Task<Ref<IScreen>> waiting = popups().OpenPopup("Slow");  // it waits for data that never arrive
  Frames(5);
  EXPECT_TRUE(IsBlocked());
  ASSERT_TRUE(Finish(popups().ClosePopup(popups().CurrentPopup())));
  Frames(2);
  EXPECT_FALSE(IsBlocked());
  EXPECT_FALSE(IsOpen("Slow"));
}

TEST_F(ScreensTest, APopupThatIsStillClosingOpensAgain) {
  Ref<IScreen> popup = Popup("PopupB");
  Task<> closing = popup->Close();
  Frames(2);
  EXPECT_FALSE(closing.Done());
  EXPECT_TRUE(IsBlocked()) << "a second tap on its button would meet what lies behind";
  EXPECT_EQ(Popup("PopupB"), popup);
  EXPECT_TRUE(closing.Done());
  EXPECT_FALSE(IsBlocked());
  EXPECT_TRUE(IsOpen("PopupB"));
  EXPECT_EQ(popups().CurrentPopup(), popup);
}

TEST_F(ScreensTest, TheMenusServicesShadowThoseOfTheLayerAboveIt) {
  Injector& project = ProjectContext::Instance().injector();
  Popup("PopupA");
  EXPECT_TRUE(popups().CurrentPopup());
  EXPECT_FALSE(project.Get<IPopupManager>()->CurrentPopup());
  EXPECT_FALSE(project.Get<IScreenManager>()->RootScreen());
  EXPECT_EQ(shown->injector().Get<IScreenListener>(), shown->injector().Get<PopupManager>());
  EXPECT_EQ(shown->injector().Get<ILoadingCover>(), project.Get<ILoadingCover>());
}

TEST_F(ScreensTest, AnAddressWithoutAScreenIsLogged) {
  ExpectLog("Nothing");
  ExpectLog("has no screen on its root");
  EXPECT_FALSE(Popup("Nothing"));
  EXPECT_FALSE(Popup("NoScreen"));
  EXPECT_FALSE(IsBlocked());
}

TEST_F(ScreensTest, TheEndOfTheMenuFreesWhatWaitsForIt) {
  Task<Ref<IScreen>> popup = popups().OpenPopup("PopupA");
  Frames(1);
  Task<Ref<IScreen>> going = manager().GoToScreen("/Slow");
  EXPECT_TRUE(IsBlocked());
  shown.reset();  // destroys the menu while both are opening
  Frames(2);
  EXPECT_FALSE(IsBlocked());
  EXPECT_EQ(client.world.First<CameraToTextureBaker>()->HeldPictures(), 0u);
  shown = std::make_unique<SampleMenu>("TestMenu");
  Frames(3);
  EXPECT_TRUE(IsOpen("Home"));
}

TEST_F(ScreensTest, DialogsAnswerTheirLastCaller) {
  GenericDialogController& dialogs = *shown->injector().Get<GenericDialogController>();
  std::vector<std::string> answers;
  auto ask = [&](const std::string& question) {
    dialogs.ShowDialog("Delete", question, [&answers, question, &dialogs](bool ok, Ref<IScreen> dialog) {
      dialog->Close().Forget();
      answers.push_back(question + (ok ? " yes" : " no"));
      if (question == "Anna?") dialogs.ShowDialog("Done", "Anna is gone");  // the question hasn't closed yet
    });
    Frames(30);
  };
  auto press = [&](const std::string& button) {
    Object* object = client.world.Named(button);
    ASSERT_TRUE(object) << button;
    object->Get<Button>()->click();
    Frames(20);
  };
  ask("Bob?");
  EXPECT_FALSE(client.world.Named("Accept"));
  press("Cancel");
  ask("Anna?");
  press("Ok");
  EXPECT_EQ(answers, (Story{"Bob? no", "Anna? yes"}));
  ASSERT_TRUE(client.world.Named("Accept"));
  EXPECT_EQ(client.world.Named("Message")->Get<Label>()->text(), "Anna is gone");
  press("Accept");
  EXPECT_FALSE(IsOpen("GenericDialog"));
}
