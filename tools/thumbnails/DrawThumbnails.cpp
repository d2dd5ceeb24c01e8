// draw_thumbnails OUT: a picture of every piece that trainers can put on, and of a girl and a boy, which lists and shops show;
// and OUT/trainers.txt, which the client reads. CMake runs it when one of them has changed.
#include "engine/render/world/Decal.h"
#include "game/figures/trainer/Character.h"
#include "tools/thumbnails/Studio.h"

namespace {
constexpr int side = 192;  // pixels

const Colour skin{0.97f, 0.8f, 0.65f, 1}, iris{0.27f, 0.55f, 0.6f, 1}, brows{0.35f, 0.2f, 0.25f, 1};

Box BoxOf(Object& piece, Quat turn, bool onlyLeft) {
  Box box;
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>())
    for (const Mesh::Corner& corner : mesh->mesh()->corners)
      if (!onlyLeft || corner.place.x < 0) box.Add(turn * corner.place);
  return box;
}

/// Turns a piece and moves the camera until the piece fills the picture. Most are seen a little from the side, and what is worn
/// on the back from behind. Of gloves only the left one counts, which is raised as if to greet.
void Place(Object& piece, Camera& camera, const CharacterVisualDef& def) {
  bool isGlove = def.OccupiesSlot(VisualSlots::GLOVES), isHair = def.OccupiesSlot(VisualSlots::HAIR);
  bool isOnBack = !isHair && BoxOf(piece, {1, 0, 0, 0}, false).centre().z < -0.07f;
  Quat turn = TurnAbout({0, 1, 0}, isOnBack ? 17 : isGlove ? 70 : 197);
  if (isGlove) turn = turn * TurnAbout({0, 0, 1}, 224);
  Box box = BoxOf(piece, turn, isGlove);
  Vec3 size = box.size();
  float reach = std::max(size.x, size.y) * 1.1f;
  for (SkinnedMesh* mesh : piece.AllBelow<SkinnedMesh>()) {
    if (const PropertyValue* colour = mesh->values.Find("_Area1"); colour && isHair)
      mesh->values.Set("_Area4", colour->number * Vec4(0.72f, 0.66f, 0.76f, 1));  // a fringe looks as if it lay on a forehead
  }
  piece.transform.SetLocalRotation(turn);
  piece.transform.SetPosition(-box.centre());
  camera.object->transform.SetPosition({0, 0, -Studio::DistanceFor(reach) - size.z / 2});
  camera.lines = reach * 0.026f;
}

/// Shows eyes, eyebrows, mouths and paintings on a face, as alone they would hardly be recognised.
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
  camera.object->transform.SetPosition({0, 0, -Studio::DistanceFor(reach) - 0.2f});
  return face;
}

/// Makes a picture's corners as round as those of buttons.
void RoundCorners(Picture& picture) {
  constexpr float radius = 40;
  for (int y = 0; y < picture.height; y++)
    for (int x = 0; x < picture.width; x++) {
      Vec2 half = Vec2(picture.width, picture.height) / 2.f, place = glm::abs(Vec2(x, y) + 0.5f - half);
      float outside = glm::length(glm::max(place - half + radius, Vec2(0))) - radius;
      for (int i = 0; i < 4; i++) picture.At(x, y)[i] = uint8_t(picture.At(x, y)[i] * Clamp01(0.5f - outside));
    }
}

/// Draws a trainer from the waist up, with the looks that new players have.
Picture DrawTrainer(Studio& studio, Gender gender) {
  const Defaults& defaults = *GameDataManager::Instance().Defaults;
  bool isGirl = gender == Gender::FEMALE;
  World& world = studio.client.world;
  Ref<Object> trainer = world.Instantiate(Assets().Now<TemplateData>("TrainerCharacter"));
  Await(trainer->Get<Character>()->Initialize(isGirl ? defaults.Skin_Female : defaults.Skin_Male,
                                              isGirl ? defaults.DefaultOutfit_Female : defaults.DefaultOutfit_Male));
  trainer->Get<Character>()->PauseFacialAnimation();  // otherwise the eyes might be closed
  trainer->transform.SetLocalRotation(TurnAbout({0, 1, 0}, isGirl ? 168 : 192));
  for (int i = 0; i < 3; i++) world.Frame(0.05);
  studio.camera.object->transform.SetPosition({isGirl ? 0.02f : -0.02f, 1.375f, -7.8f});
  Picture picture = studio.Draw({300, 340});
  world.Destroy(trainer);
  return picture;
}

}  // namespace

void DrawInto(const std::filesystem::path& out) {
  Studio studio(out, "trainers.txt");
  World& world = studio.client.world;
  Camera& camera = studio.camera;
  for (const VisualDef& def : GameDataManager::Instance().TrainerVisualDefs) {
    if (!def->needsThumbnail) continue;
    Template source = Assets().Now<TemplateData>(def->prefab.address);
    if (!source) throw std::runtime_error(def->Id + ": " + source.failure());
    Ref<Object> piece = world.Instantiate(source);
    Ref<Object> shown = piece;
    bool isOnFace = !piece->AllBelow<Decal>().empty();
    if (isOnFace)
      shown = PutOnFace(*piece, camera, *def);
    else
      Place(*piece, camera, *def);
    Picture picture = studio.Draw({side, side});
    camera.background = {0, 0, 0, 0};
    if (isOnFace) RoundCorners(picture);
    studio.Keep(def->Id + "_thumbnail", picture);
    world.Destroy(shown);
  }
  camera.lines = 0.013f;
  studio.Keep("female_gender_thumbnail", DrawTrainer(studio, Gender::FEMALE));
  studio.Keep("male_gender_thumbnail", DrawTrainer(studio, Gender::MALE));
}
