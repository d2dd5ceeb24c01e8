// Tests the parts of the interface that all scenes have above them.
#include <map>
#include <set>

#include "engine/base/Threads.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/Window.h"
#include "engine/render/world/WorldShader.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"
#include "engine/ui/Label.h"
#include "game/data/LocalizationManager.h"
#include "game/ui/framework/layer/CameraToTextureBaker.h"
#include "game/ui/framework/layer/GenericDialog.h"
#include "game/ui/framework/layer/Toasts.h"
#include "game/ui/framework/layer/UserInteractionBlocking.h"
#include "game/ui/framework/registry/SampleMenu.h"
#include "game/ui/framework/stages/Scene.h"

namespace {
struct LayerTest : testing::Test {
  Client client;
  SampleMenu shown;
  LayerTest() { Frames(2); }
  void Frames(int count, double seconds = 0.05) {
    for (int i = 0; i < count; i++) {
      WaitForWorkers();
      client.world.Frame(seconds);
    }
  }
  int VisibleToasts() { return int(client.world.All<Toast>().size()); }
};
}  // namespace

TEST_F(LayerTest, PanelsStayUntilTheLastWorkHasEnded) {
  IUserInteractionBlocking& blocking = *shown.injector().Get<IUserInteractionBlocking>();
  auto& panel = *client.world.First<UserInteractionBlockingComponent>();
  Owner first, second;
  Completion<> work, other;
  std::string failures;
  auto tell = [&](std::exception_ptr failure) { failures += FailureText(failure); };
  Task<> a = blocking.BlockUserInteractionWhile(first.key(), work.task(), tell);
  Task<> b = blocking.BlockUserInteractionWhile(second.key(), other.task(), tell);
  work.Fail(std::make_exception_ptr(std::runtime_error("no answer")));
  Frames(1);
  EXPECT_TRUE(a.Succeeded());
  EXPECT_EQ(failures, "no answer");
  EXPECT_TRUE(panel.IsShown());
  other.Set();
  Frames(1);
  EXPECT_FALSE(panel.IsShown());

  Task<> done = blocking.BlockUserInteractionWhile(first.key(), DoneTask(), tell);
  EXPECT_TRUE(done.Done() && !panel.IsShown());
  ExpectLog("the callback itself");
  auto failing = [](std::exception_ptr) { throw std::runtime_error("the callback itself"); };
  Completion<> last;
  Task<> c = blocking.BlockUserInteractionWhile(first.key(), last.task(), failing);
  last.Fail(std::make_exception_ptr(std::runtime_error("no answer")));
  Frames(1);
  EXPECT_FALSE(panel.IsShown());

  Completion<> endless;
  Task<> d = blocking.BlockUserInteractionWhile(first.key(), endless.task(), tell);
  EXPECT_TRUE(panel.IsShown());
  first.End();
  Frames(1);
  EXPECT_FALSE(panel.IsShown()) << "it would lie over the next menu";
}

TEST_F(LayerTest, ToastsComeGoAndAreUsedAgain) {
  ToastController& toasts = *shown.injector().Get<ToastController>();
  toasts.ShowToast("one");
  toasts.ShowToast("two");
  Frames(12);
  EXPECT_EQ(VisibleToasts(), 2);
  toasts.ShowToast("three");  // there are only two toasts at first, so a third is made
  Frames(1);
  EXPECT_EQ(VisibleToasts(), 3);
  Frames(80);
  EXPECT_EQ(VisibleToasts(), 0);
  size_t objects = client.world.objectCount();
  toasts.ShowToast("again");
  Frames(1);
  EXPECT_EQ(VisibleToasts(), 1);
  EXPECT_EQ(client.world.First<Toast>()->object->Below<Label>()->text(), "again");
  EXPECT_EQ(client.world.objectCount(), objects);
}

TEST_F(LayerTest, AFloodOfToastsStaysReadable) {
  ToastController& toasts = *shown.injector().Get<ToastController>();
  for (int i = 0; i < 100; i++) toasts.ShowToast(std::to_string(i / 2));
  Frames(3);
  std::set<std::string> texts;
  for (Toast* toast : client.world.All<Toast>()) texts.insert(toast->object->Below<Label>()->text());
  EXPECT_EQ(texts, (std::set<std::string>{"47", "48", "49"}));
  Frames(5);
  std::map<float, float> edges;  // the upper and the lower edge of each toast
  for (Toast* toast : client.world.All<Toast>()) {
    std::array<Vec3, 4> corners = toast->object->rect()->Corners();
    edges[-corners[1].y] = -corners[0].y;
  }
  ASSERT_EQ(edges.size(), 3u);
  for (auto below = std::next(edges.begin()); below != edges.end(); below++)
    EXPECT_GE(below->first, std::prev(below)->second) << "they lie one below the other";
  for (int i = 0; i < 100; i++) toasts.ShowToast("49");
  Frames(1);
  EXPECT_EQ(VisibleToasts(), 3);
}

TEST_F(LayerTest, QuestionsComeOneAfterTheOther) {
  GenericDialogController& dialogs = *shown.injector().Get<GenericDialogController>();
  std::string answers;
  for (const char* question : {"One", "Two", "Three"})
    dialogs.ShowDialog(question, "", [&, question](bool, Ref<IScreen> dialog) {
      answers += question;
      dialog->Close().Forget();
    });
  for (int i = 0; i < 3; i++) {
    Frames(20);
    Object& yes = *client.world.First<UIGenericDialog>()->object->Find("Ok");
    EXPECT_EQ(yes.Below<Label>()->text(), GetLocalizedValue("dialog_yes"));
    yes.Below<Label>()->SetText("in the former language");
    yes.Get<Button>()->click();
  }
  EXPECT_EQ(answers, "OneTwoThree");
}

TEST_F(LayerTest, AQuestionEndsWithWhoeverHasAsked) {
  GenericDialogController& dialogs = *shown.injector().Get<GenericDialogController>();
  for (bool isQuestion : {true, false, true}) {
    isQuestion ? dialogs.ShowDialog("Sure?", "", [](bool, Ref<IScreen>) {}) : dialogs.ShowDialog("Bought", "A notice");
    Frames(20);
    UIGenericDialog& dialog = *client.world.First<UIGenericDialog>();
    client.world.sceneUnloaded("Menu");  // the game starts again
    Frames(20);
    EXPECT_EQ(dialog.object->Get<Canvas>()->enabled(), !isQuestion);
    if (!isQuestion) dialog.TriggerClose();
    Frames(20);
  }
}

TEST_F(LayerTest, StillPicturesLeaveOutWhatGoesByItself) {
  Window window{{.width = 320, .height = 180, .headless = true}};
  client.canvases.SetScreen({320, 180});
  Frames(3);
  auto read = [&](const std::function<void()>& draw) {
    RenderTexture target({320, 180}, true);
    target.Clear();
    {
      DrawInto into(target);
      draw();
    }
    Task<Picture> picture = target.ReadBack();
    while (!picture.Done()) Frames(1, 0);
    return picture.Get();
  };
  auto live = [&] { return read([&] { client.canvases.Draw(); }); };
  auto still = [&] {
    CameraToTextureBaker& baker = *client.world.First<CameraToTextureBaker>();
    Asset<Sprite> sprite = baker.GetCameraCaptureSprite();
    Material copy = *WorldMaterials::Copy();
    copy.SetMainTexture(sprite->texture);
    baker.ReleaseSprite(sprite);
    return read([&] { DrawOver(copy); });
  };
  Picture empty = still();
  shown.injector().Get<ToastController>()->ShowToast("one");
  Frames(12);
  EXPECT_FALSE(live() == empty);
  EXPECT_TRUE(still() == empty);
  Frames(80);

  GenericDialogController& dialogs = *shown.injector().Get<GenericDialogController>();
  dialogs.ShowDialog("Hello", "A notice");
  Frames(20);
  EXPECT_FALSE(still() == empty);
  client.world.First<UIGenericDialog>()->TriggerClose();
  Frames(1, 0.01);
  EXPECT_FALSE(live() == empty);
  EXPECT_TRUE(still() == empty);
}

TEST_F(LayerTest, TheMenusToastsFollowItsScene) {
  UISystem::ShowToast("too early");
  for (int menu = 0; menu < 2; menu++) {
    Ref<Object> place = client.world.Create("Toasts", &shown.menu());
    client.world.Destroy(shown.menu().Find("Toasts"));
    Task<> ready = UISystem::Init();
    Frames(12);
    ASSERT_TRUE(ready.Succeeded());
    UISystem::ShowToast("hello");
    EXPECT_EQ(VisibleToasts(), 1);
    client.world.Destroy(place);
    client.world.Create("Toasts", &shown.menu());
  }
}

TEST_F(LayerTest, AStageShowsAtLeastAsLongAsItsFilm) {
  Ref<Object> holder = client.world.Instantiate(ReadTemplate(R"(Object Holder
  Scene Stage  m_introCinematic=Film m_minIntroWaitSeconds=1 m_camera=Camera
    Timeline Film  clip=Rise
    Object Camera  pos=0,0,5
clip Rise  length=1.5
  Camera.y  0=0 1.5=3
)"));
  Scene& scene = *holder->Below<Scene>();
  scene.SendHierarchyToRoot();
  EXPECT_FALSE(scene.object->parent());
  Task<> shown = scene.Show();
  Frames(25);
  EXPECT_FALSE(shown.Done());
  Frames(6);
  EXPECT_TRUE(shown.Done());
  EXPECT_FALSE(scene.object->Child("Film")->IsActive());
  scene.ResetCameraPos();
  EXPECT_EQ(scene.object->Child("Camera")->transform.localPosition(), Vec3(0, 0, 5));
  EXPECT_TRUE(scene.Hide().Done());
  EXPECT_FALSE(scene.object->IsActive());
}
