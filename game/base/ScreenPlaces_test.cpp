#include "game/base/ScreenPlaces.h"

#include "engine/objects/TemplateData.h"
#include "engine/testing/Testing.h"
#include "engine/ui/Client.h"

TEST(ScreenPlaces, PlaceThingsUnderPointsOfTheScreen) {
  Client client;
  client.canvases.SetScreen({1600, 900});
  Ref<Object> canvas = client.world.Instantiate(
      ReadTemplate("Canvas Screen\n  Object Panel  at=topRight size=400,200\n    Object Mark  size=20,10"));
  client.world.Frame(0.1);
  Object& mark = *canvas->Child("Panel/Mark");
  SetScreenPosition(mark, {300, 40});
  EXPECT_EQ(GetScreenPosition(mark), Vec2(300, 40));
  EXPECT_EQ(GetWorldRect(*mark.rect()), (Area{290, 35, 20, 10}));
}
