#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Client.h"
#include "engine/ui/Image.h"

/// What lies below a canvas that is off takes part in nothing, and is as it should be in the frame in which it opens.
TEST(ClosedCanvases, CostNothingAndAreReadyWhenTheyOpen) {
  Client client;
  Ref<Object> root = client.world.Instantiate(ReadTemplate(R"(Canvas Root  reference=0,0
  Canvas Screen  at=fill enabled=no
    Object Line  size=300,100
      + Row
      Image A  size=50,50
      Image B  size=50,50
  Image Other  size=50,50
)"));
  client.world.Frame(0.01);
  Object& second = *root->Find("B");
  auto listed = [&] { return client.canvases.UpToDate().front()->nodes().size(); };
  EXPECT_EQ(listed(), 3u);
  EXPECT_EQ(second.rect()->position(), Vec2(0, 0));  // not laid out
  second.Get<Image>()->SetColor({1, 0, 0, 1});
  client.world.Frame(0.01);
  root->Find("Screen")->Get<Canvas>()->SetEnabled(true);
  client.world.Frame(0.01);
  EXPECT_EQ(listed(), 6u);
  EXPECT_EQ(second.rect()->position().x, -75);
  const DrawList& list = client.canvases.UpToDate().front()->layers().front()->list;
  EXPECT_EQ(list.corners()[4].colour, Colour32(Colour{1, 0, 0, 1}));
  root->Find("Screen")->Get<Canvas>()->SetEnabled(false);
  client.world.Frame(0.01);
  EXPECT_EQ(listed(), 3u);
}
