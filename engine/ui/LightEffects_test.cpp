/*
 * Steps a canvas with three images by 0.1 seconds a frame and reads the effects from the draw
 * list, where Shiny's four corners begin at 0, Still's at 4 and Turned's at 8.
 */
#include "engine/ui/LightEffects.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"

TEST(LightEffects, RunOverAPictureAndTurnItsHue) {
  Client client;
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=0,0
  Image Shiny  size=200,100
    + MovingShine  every=2 duration=1 width=40
  Image Still  size=100,100
    + MovingShine  every=0 duration=0.5
  Image Turned  size=100,100
    + HueTurn  degrees=180
)"));
  const DrawList* list = nullptr;
  auto extraAfter = [&](int frames) {
    for (int i = 0; i < frames; i++) client.world.Frame(0.1);
    list = &client.canvases.UpToDate().front()->layers().front()->list;
    return list->corners()[0].extra;  // lower left
  };
  Vec2 early = extraAfter(2), late = extraAfter(4);
  EXPECT_EQ(early.x, 2);
  // The band's middle moves 31.5 units a frame, so four frames lower y by 126 / 20 = 6.3.
  EXPECT_GT(early.y, late.y);  // the band has gone on to the right
  // Twelve frames make 1.2 seconds, past the run's one second.
  EXPECT_EQ(extraAfter(6), Vec2(0));
  EXPECT_NEAR(list->corners()[8].extra.y, 3.14159, 0.001);
  EXPECT_EQ(list->corners()[4].extra, Vec2(0));
  root->Find("Still")->Get<MovingShine>()->Shine();
  extraAfter(1);
  EXPECT_EQ(list->corners()[4].extra.x, 2);
  extraAfter(6);
  EXPECT_EQ(list->corners()[4].extra, Vec2(0));
  root->Below<HueTurn>()->SetDegrees(0);
  extraAfter(1);
  EXPECT_EQ(list->corners()[8].extra, Vec2(0));
}
