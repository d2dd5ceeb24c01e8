// draw_thumbnails OUT: a picture of every piece that trainers can put on, which lists show, and OUT/trainers.txt, which the
// client reads. CMake runs it when a piece has changed.
#include <fstream>
#include <iostream>

#include "engine/animation/Animation.h"
#include "engine/render/Window.h"
#include "engine/render/world/Decal.h"
#include "engine/testing/Await.h"
#include "engine/ui/Stage.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/trainer/Visual.h"

namespace {
constexpr int side = 192;  // pixels
constexpr float fieldOfView = 8;

/// As large as it fits, seen a little from the side. Faces are flat: from ahead.
void Place(Object& piece, Camera& camera, bool onlyLeft) {
  Box box;
  for (Decal* drawn : piece.AllBelow<Decal>()) {
    box.Add(drawn->localBounds());
    drawn->values.Set("_color1", Colour{0.42f, 0.28f, 0.34f, 1});
  }
  bool isFlat = !box.IsEmpty();
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>())
    for (const Mesh::Corner& corner : mesh->mesh()->corners)
      if (!onlyLeft || corner.place.x < 0) box.Add(corner.place);
  Vec3 size = box.size();
  float reach = std::max({size.x, size.y, isFlat ? 0.16f : 0.f}) * 1.14f;
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>()) {
    mesh->values.Set("_LineWidth", reach * 0.022f);
    mesh->values.Set("_LinePull", reach * 0.011f);
    mesh->values.Set("_Area4", Colour{0.35f, 0.24f, 0.4f, 1});  // a fringe's shadow, without a forehead
  }
  Quat turn = TurnAbout({0, 1, 0}, isFlat ? 0 : 197);
  piece.transform.SetLocalRotation(turn);
  piece.transform.SetPosition(-(turn * box.centre()));
  camera.object->transform.SetPosition({0, 0, -reach / 2 / std::tan(glm::radians(fieldOfView) / 2) - size.z / 2});
}

void DrawAll(const std::filesystem::path& out) {
  Window window({.title = "thumbnails", .width = side, .height = side, .headless = true});
  TestGameData content;
  RegisterAnimation();
  RegisterFigureClasses();
  Stage stage;
  Camera& camera = stage.world.Create("Camera")->Add<Camera>();
  camera.SetEnabled(false);
  camera.fieldOfView = fieldOfView;
  std::ofstream list(out / "trainers.txt");
  for (const VisualDef& def : GameDataManager::Instance().TrainerVisualDefs) {
    if (!def->needsThumbnail) continue;
    Template source = Assets().Now<TemplateData>(def->prefab.address);
    if (!source) throw std::runtime_error(def->Id + ": " + source.failure());
    Ref<Object> piece = stage.world.Instantiate(source);
    Place(*piece, camera, def->categoryTag == "GLOVES");
    auto target = std::make_shared<RenderTexture>(IVec2(side), true, def->Id, 4);
    camera.SetTarget(target);
    camera.Render();
    std::ofstream(out / (def->Id + ".png"), std::ios::binary) << WritePng(Await(target->ReadBack()));
    list << "png thumbnails/" << def->Id << " " << def->Id << ".png\n"
         << "sprite " << def->Id << "_thumbnail - part=thumbnails/" << def->Id << ",0,0," << side << "," << side << ",0,0,"
         << side << "," << side << ",0,0,0,0,0.5,0.5,100,15\n";
    stage.world.Destroy(piece);
  }
}
}  // namespace

int main(int argc, char** argv) {
  if (argc != 2) {
    std::cerr << "draw_thumbnails OUT\n";
    return 2;
  }
  try {
    std::filesystem::create_directories(argv[1]);
    DrawAll(argv[1]);
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
    return 1;
  }
}
