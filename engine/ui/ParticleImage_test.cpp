/*
 * Lets three particles rise for 0.3 seconds and checks that their corners reach the canvas in
 * pixels, that cameras and pointers don't notice them, and that clearing them empties the draw
 * list.
 */
#include "engine/ui/ParticleImage.h"

#include "engine/objects/TemplateData.h"
#include "engine/render/world/Particles.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"

TEST(ParticleImages, ShowWhatFliesInTheUnitsOfTheCanvas) {
  Client client;
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=640,360
  Particles Sparks  pos=100,0 burst=3 rate=0 spread=0 speed=100..100 life=10..10 diameter=20..20
    + ParticleImage
)"));
  for (int i = 0; i < 3; i++) client.world.Frame(0.1);
  const DrawList& list = client.canvases.UpToDate().front()->layers().front()->list;
  ASSERT_EQ(list.corners().size(), 12u);
  Particles& sparks = *root->Below<Particles>();
  float risen = sparks.live().front().place.y;
  EXPECT_GT(risen, 10);
  // The screen has 1280 × 720 pixels: two for each unit.
  EXPECT_NEAR(list.corners()[0].place.x, 2 * (320 + 100 - 10), 0.01);
  // The 10 is half the diameter of 20.
  EXPECT_NEAR(list.corners()[0].place.y, 2 * (180 + risen - 10), 0.01);
  EXPECT_TRUE(sparks.bounds().IsEmpty());  // for cameras
  EXPECT_TRUE(client.canvases.Hits({2 * (320 + 100), 2 * 180}).empty()) << "what lies below can be tapped";
  sparks.Clear();
  // ParticleImage marks itself changed once more after the last particle has gone, which empties
  // the list.
  client.world.Frame(0.1);
  EXPECT_TRUE(list.corners().empty());
}
