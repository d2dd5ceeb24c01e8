#include "engine/ui/CameraImage.h"

#include "engine/objects/TemplateData.h"
#include "engine/render/world/Camera.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"

/// Whatever the picture's shape, all of the figure is in it, and it fills one direction.
TEST(CameraImages, FitTheirFigureAndRestWhileNobodySeesThem) {
  Client client;
  Ref<Object> stand = client.world.Instantiate(ReadTemplate(R"(Object World
  Camera Eye  pos=0,1,-5 fieldOfView=30
  SpriteRenderer Figure  pos=3,2,4
)"));
  stand->Below<SpriteRenderer>()->SetSprite(Sprite::Of(WhiteTexture(), {0.5f, 0.5f}, 1));
  Ref<Object> root =
      client.world.Instantiate(ReadTemplate("Canvas Root  reference=0,0\n  CameraImage View  size=300,600 room=0.1\n"));
  CameraImage& view = *root->Below<CameraImage>();
  Camera& camera = *stand->Below<Camera>();
  view.SetCamera(&camera);
  view.SetFigure(stand->Child("Figure"));
  view.object->transform.SetLocalScale({1, 0.7f, 1});  // as it lands
  for (Vec2 size : {Vec2(300, 600), Vec2(800, 200)}) {
    view.object->rect()->SetSize(size);
    for (int i = 0; i < 3; i++) client.world.Frame(0.01);
    ASSERT_EQ(camera.pixelSize(), IVec2(size));
    Box box = stand->Below<Renderer>()->bounds();
    Vec2 low = camera.ToScreen(box.low), high = camera.ToScreen(box.high);
    EXPECT_NEAR(low.x + high.x, size.x, 0.5);
    EXPECT_NEAR(std::max((high.x - low.x) / size.x, (high.y - low.y) / size.y), 0.8, 0.01);
  }
  EXPECT_TRUE(camera.enabled());
  root->Get<Canvas>()->SetEnabled(false);
  client.world.Frame(0.01);
  EXPECT_FALSE(camera.enabled());
}
