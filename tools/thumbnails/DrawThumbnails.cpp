// draw_thumbnails OUT: a picture of every piece that trainers can put on, of a girl and a boy, and of every monster in each of
// its skins, which lists and shops show; and OUT/trainers.txt, which the client reads. CMake runs it when one of them has
// changed.
#include <fstream>

#include "engine/animation/Animation.h"
#include "engine/render/Window.h"
#include "engine/render/world/Decal.h"
#include "engine/testing/Await.h"
#include "engine/ui/Stage.h"
#include "game/data/TestGameData.h"
#include "game/figures/classes.h"
#include "game/figures/monsters/MonsterView.h"
#include "game/figures/monsters/classes.h"
#include "game/figures/trainer/Character.h"

namespace {
constexpr int side = 192, monsterSide = 320;  // pixels
constexpr float fieldOfView = 8;

const Colour skin{0.97f, 0.8f, 0.65f, 1}, iris{0.27f, 0.55f, 0.6f, 1}, brows{0.35f, 0.2f, 0.25f, 1};

Box BoxOf(Object& piece, Quat turn, bool onlyLeft) {
  Box box;
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>())
    for (const Mesh::Corner& corner : mesh->mesh()->corners)
      if (!onlyLeft || corner.place.x < 0) box.Add(turn * corner.place);
  return box;
}

/// As large as it fits, seen a little from the side; what hangs on the back from there; of gloves one, as if to greet.
void Place(Object& piece, Camera& camera, const CharacterVisualDef& def) {
  bool isGlove = def.OccupiesSlot(VisualSlots::GLOVES), isHair = def.OccupiesSlot(VisualSlots::HAIR);
  bool isOnBack = !isHair && BoxOf(piece, {1, 0, 0, 0}, false).centre().z < -0.07f;
  Quat turn = TurnAbout({0, 1, 0}, isOnBack ? 17 : isGlove ? 70 : 197);
  if (isGlove) turn = turn * TurnAbout({0, 0, 1}, 224);
  Box box = BoxOf(piece, turn, isGlove);
  Vec3 size = box.size();
  float reach = std::max(size.x, size.y) * 1.1f;
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>()) {
    mesh->values.Set("_LineWidth", reach * 0.022f);
    mesh->values.Set("_LinePull", reach * 0.011f);
    if (const PropertyValue* colour = mesh->values.Find("_Area1"); colour && isHair)
      mesh->values.Set("_Area4", colour->number * Vec4(0.72f, 0.66f, 0.76f, 1));  // a fringe's shadow, without a forehead
  }
  piece.transform.SetLocalRotation(turn);
  piece.transform.SetPosition(-box.centre());
  camera.object->transform.SetPosition({0, 0, -reach / 2 / std::tan(glm::radians(fieldOfView) / 2) - size.z / 2});
}

/// What belongs to a face shows on one: eyebrows alone are two thin lines.
Ref<Object> PutOnFace(Object& piece, Camera& camera, const CharacterVisualDef& def) {
  bool isGirl = def.gender == Gender::FEMALE, isPainted = !def.IsFacial();
  bool isEyes = def.OccupiesSlot(VisualSlots::EYES), isMouth = def.OccupiesSlot(VisualSlots::MOUTH);
  float reach = isMouth ? 0.18f : isPainted ? 0.53f : 0.44f;
  float height = isMouth ? 0.115f : isPainted ? 0.035f : isEyes ? 0.02f : 0;
  Ref<Object> face = piece.world().Create("Face");
  piece.SetParent(face.Get());
  for (Decal* drawn : piece.AllBelow<Decal>()) {
    drawn->values.Set("_color1", isEyes ? iris : brows);
    drawn->object->transform.SetLocalPosition({0, 0, 0});
    drawn->object->transform.SetLocalRotation({1, 0, 0, 0});
  }
  if (!isEyes && !isMouth) {
    Template eyes = Assets().Now<TemplateData>(isGirl ? "trainers/Eyes@round_f" : "trainers/Eyes@round_m");
    for (Decal* drawn : piece.world().Instantiate(eyes, face.Get())->AllBelow<Decal>()) drawn->values.Set("_color1", iris);
  }
  face->transform.SetPosition({0, height, 0});
  camera.background = skin;
  camera.object->transform.SetPosition({0, 0, -reach / 2 / std::tan(glm::radians(fieldOfView) / 2) - 0.2f});
  return face;
}

/// As buttons are.
void RoundCorners(Picture& picture) {
  constexpr float radius = 40;
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      Vec2 half = Vec2(picture.width, picture.height) / 2.f, place = glm::abs(Vec2(x, y) + 0.5f - half);
      float outside = glm::length(glm::max(place - half + radius, Vec2(0))) - radius;
      for (int i = 0; i < 4; i++) picture.At(x, y)[i] = uint8_t(picture.At(x, y)[i] * Clamp01(0.5f - outside));
    }
}

Picture Draw(Camera& camera, IVec2 size) {
  auto target = std::make_shared<RenderTexture>(size, true, "thumbnail", 4);
  camera.SetTarget(target);
  camera.Render();
  return Await(target->ReadBack());
}

/// As a sprite of that name.
void KeepPicture(const std::filesystem::path& out, std::ostream& list, const std::string& name, const Picture& picture) {
  std::ofstream(out / (name + ".png"), std::ios::binary) << WritePng(picture);
  std::string size = std::to_string(picture.width) + "," + std::to_string(picture.height);
  list << "png thumbnails/" << name << " " << name << ".png\n"
       << "sprite " << name << " - part=thumbnails/" << name << ",0,0," << size << ",0,0," << size << ",0,0,0,0,0.5,0.5,100,15\n";
}

/// From the waist up, as everybody begins.
Picture DrawTrainer(Stage& stage, Camera& camera, Gender gender) {
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  bool isGirl = gender == Gender::FEMALE;
  Ref<Object> trainer = stage.world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"));
  Await(trainer->Get<Character>()->Initialize(isGirl ? defaults.Skin_Female : defaults.Skin_Male,
                                              isGirl ? defaults.DefaultOutfit_Female : defaults.DefaultOutfit_Male));
  trainer->Get<Character>()->PauseFacialAnimation();  // nobody blinks
  trainer->transform.SetLocalRotation(TurnAbout({0, 1, 0}, isGirl ? 168 : 192));
  for (int i = 0; i < 3; i++) stage.world.Frame(0.05);
  camera.object->transform.SetPosition({isGirl ? 0.02f : -0.02f, 1.36f, -7.6f});
  Picture picture = Draw(camera, {300, 340});
  stage.world.Destroy(trainer);
  return picture;
}

/// In each of its skins.
void DrawMonsters(World& world, Camera& camera, const std::filesystem::path& out, std::ofstream& list) {
  Ref<Object> stage = world.Create("Monsters");
  for (const Asset<FamilySkinDef>& family : GameDataManager::Instance().MonsterSkinDefs)
    for (auto& [race, look] : family->SkinDefs) {
      Ref<MonsterView> monster = Await(MonsterView::Create(MonsterSkinData(race, family->Id), stage));
      if (!monster) throw std::runtime_error("race " + race + " can't be shown");
      monster->SetOrientation(SpriteOrientation::FRONT);
      monster->RemoveShadow();
      monster->ShowSprite();
      world.Frame(0);
      Box box = monster->bounds();
      float reach = std::max(box.size().x, box.size().y) * 1.02f;
      camera.object->transform.SetPosition(box.centre() - Vec3(0, 0, reach / 2 / std::tan(glm::radians(fieldOfView) / 2)));
      KeepPicture(out, list, family->Id + "_" + race, Draw(camera, IVec2(monsterSide)));
      world.Destroy(monster->object);
    }
}
}  // namespace

void DrawInto(const std::filesystem::path& out) {
  Window window({.title = "thumbnails", .width = side, .height = side, .headless = true});
  TestGameData content;
  RegisterAnimation();
  RegisterFigureClasses();
  RegisterMonsterFigures();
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
    Ref<Object> shown = piece;
    bool isOnFace = !piece->AllBelow<Decal>().empty();
    if (isOnFace)
      shown = PutOnFace(*piece, camera, *def);
    else
      Place(*piece, camera, *def);
    Picture picture = Draw(camera, {side, side});
    camera.background = {0, 0, 0, 0};
    if (isOnFace) RoundCorners(picture);
    KeepPicture(out, list, def->Id + "_thumbnail", picture);
    stage.world.Destroy(shown);
  }
  for (Gender gender : {Gender::FEMALE, Gender::MALE})
    KeepPicture(out, list, gender == Gender::FEMALE ? "female_gender_thumbnail" : "male_gender_thumbnail",
                DrawTrainer(stage, camera, gender));
  DrawMonsters(stage.world, camera, out, list);
}
