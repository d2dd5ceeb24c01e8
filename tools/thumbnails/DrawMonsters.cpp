// draw_monsters OUT: a picture of every monster in each of its skins, which lists and shops show; and OUT/monsters.txt, which the
// client reads. CMake runs it when one of them has changed.
#include "game/figures/monsters/MonsterView.h"
#include "tools/thumbnails/Studio.h"

void DrawInto(const std::filesystem::path& out) {
  constexpr int side = 320;  // pixels
  Studio studio(out, "monsters.txt");
  World& world = studio.client.world;
  Ref<Object> place = world.Create("Monsters");
  for (const Asset<FamilySkinDef>& family : GameDataManager::Instance().MonsterSkinDefs)
    for (auto& [race, look] : family->SkinDefs) {
      Ref<MonsterView> monster = Await(MonsterView::Create(MonsterSkinData(race, family->Id), place));
      if (!monster) throw std::runtime_error("race " + race + " can't be shown");
      monster->SetOrientation(SpriteOrientation::FRONT);
      monster->RemoveShadow();
      monster->ShowSprite();
      world.Frame(0);
      Box box = monster->bounds();
      float reach = std::max(box.size().x, box.size().y) * 1.02f;
      studio.camera.object->transform.SetPosition(box.centre() - Vec3(0, 0, Studio::DistanceFor(reach)));
      studio.Keep(family->Id + "_" + race, studio.Draw(IVec2(side)));
      world.Destroy(monster->object);
    }
}
