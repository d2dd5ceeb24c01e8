#pragma once
// The parts of which a trainer's look is made. They are content, which the trainer's figure and the screens read.
#include <algorithm>

#include "game/records/TextValues.h"
#include "game/records/trainer/TrainerLook.h"

class TemplateData;

/// Places on the body that a part can take.
enum class VisualSlots : uint32_t {
  HEAD = 2,
  BODY = 4,
  EYES = 8,
  EYEBROWS = 16,
  SHIRT = 32,
  TROUSERS = 64,
  SHOES = 128,
  SOCKS = 256,
  HAIR = 512,
  HAT = 1024,
  GLOVES = 2048,
  IRIS = 4096,
  COLLAR = 8192,
  MOUTH = 16384,
  NOSE = 32768,
  GLASSES = 65536,
  RING = 131072,
  HIGH_GLOVES = 262144
};
ENUM(VisualSlots, HEAD, BODY, EYES, EYEBROWS, SHIRT, TROUSERS, SHOES, SOCKS, HAIR, HAT, GLOVES, IRIS, COLLAR, MOUTH, NOSE,
     GLASSES, RING, HIGH_GLOVES)

/// Areas of the body that a part can hide.
enum class BodyDivisions : uint32_t {
  HEAD = 2,
  COLLAR = 4,
  LEFT_SHOULDER = 8,
  LEFT_UPPER_ARM = 16,
  LEFT_LOWER_ARM = 32,
  LEFT_HAND = 64,
  RIGHT_SHOULDER = 128,
  RIGHT_UPPER_ARM = 256,
  RIGHT_LOWER_ARM = 512,
  RIGHT_HAND = 1024,
  CHEST = 2048,
  ABDOMEN = 4096,
  PELVIS = 8192,
  LEFT_UPPER_LEG = 16384,
  LEFT_LOWER_LEG = 32768,
  LEFT_FOOT = 65536,
  RIGHT_UPPER_LEG = 131072,
  RIGHT_LOWER_LEG = 262144,
  RIGHT_FOOT = 524288,
  HAIR = 1048576
};
ENUM(BodyDivisions, HEAD, COLLAR, LEFT_SHOULDER, LEFT_UPPER_ARM, LEFT_LOWER_ARM, LEFT_HAND, RIGHT_SHOULDER, RIGHT_UPPER_ARM,
     RIGHT_LOWER_ARM, RIGHT_HAND, CHEST, ABDOMEN, PELVIS, LEFT_UPPER_LEG, LEFT_LOWER_LEG, LEFT_FOOT, RIGHT_UPPER_LEG,
     RIGHT_LOWER_LEG, RIGHT_FOOT, HAIR)

/// Places that a part takes on one layer. Two parts only exclude each other if they need the same place on the same layer.
struct OccupiedSlot {
  int layer = 0;
  Flags<VisualSlots> visualSlots;
  DESCRIBE(OccupiedSlot, Nothing, FIELDS(layer, visualSlots))
};

/// A part that can be put on the trainer, such as eyes, a hair style or a garment.
struct CharacterVisualDef {
  std::string Id;  // looks and lists store this
  ::Gender gender = ::Gender::MALE;
  int layer = 0;  // the areas that this part hides are hidden only on lower layers
  AssetRef<TemplateData> prefab;
  std::string categoryTag;
  bool needsThumbnail = true;
  int priorityInOutfit = 0;  // if two parts need the same place, the one with the higher priority stays
  std::vector<OccupiedSlot> occupiedSlots;
  Flags<BodyDivisions> occludedDivisions;
  std::vector<std::string> CustomTags;

  bool OccupiesSlot(Flags<VisualSlots> slot) const {
    return std::ranges::any_of(occupiedSlots, [&](auto& own) { return own.visualSlots.HasAny(slot); });
  }
  bool OccupiesSlot(Flags<VisualSlots> slot, int onLayer) const {
    return std::ranges::any_of(occupiedSlots, [&](auto& own) { return own.layer == onLayer && own.visualSlots.HasAny(slot); });
  }
  bool IsFacial() const {
    using enum VisualSlots;
    return OccupiesSlot(Flags(EYES) | EYEBROWS | MOUTH | NOSE);
  }
  /// Only clothes belong to an outfit, and can be taken off.
  bool IsClothing() const { return !IsFacial() && !OccupiesSlot(Flags(VisualSlots::BODY) | VisualSlots::HAIR); }
  bool HasSlotsInCommonWith(const CharacterVisualDef& other) const {
    return std::ranges::any_of(occupiedSlots, [&](auto& own) { return other.OccupiesSlot(own.visualSlots, own.layer); });
  }
  DESCRIBE(CharacterVisualDef, Nothing,
           FIELDS(Id, gender, layer, prefab, categoryTag, needsThumbnail, priorityInOutfit, occupiedSlots, occludedDivisions,
                  CustomTags))
};

using VisualDef = std::shared_ptr<const CharacterVisualDef>;
using VisualDefs = std::vector<VisualDef>;

struct CategoryDef {
  std::string CategoryTag;
  bool AllowsEmptySlot = false;
  DESCRIBE(CategoryDef, Nothing, FIELDS(CategoryTag, AllowsEmptySlot))
};
struct CategoryDefs {
  std::vector<CategoryDef> Categories;
  DESCRIBE(CategoryDefs, Nothing, FIELDS(Categories))
};

/// Looks for trainers who have none yet, or one that isn't valid. The last two are the guide's.
struct Defaults {
  Skin Skin_Male, Skin_Female;
  Outfit DefaultOutfit_Male, DefaultOutfit_Female;
  Outfit AvoidNakedOutfitData_Male, AvoidNakedOutfitData_Female;
  Skin Skin_Zazeda;
  Outfit Outfit_Zazeda;
  DESCRIBE(Defaults, Nothing,
           FIELDS(Skin_Male, Skin_Female, DefaultOutfit_Male, DefaultOutfit_Female, AvoidNakedOutfitData_Male,
                  AvoidNakedOutfitData_Female, Skin_Zazeda, Outfit_Zazeda))
};

/// The colours to choose from. A skin stores indices into these lists.
struct ColorOptions {
  std::vector<Colour> skinColorOptions, irisColorOptions;
  DESCRIBE(ColorOptions, Nothing, FIELDS(skinColorOptions, irisColorOptions))
};

/// A ready-made outfit, in a file of its own.
struct ConfigurableOutfit {
  Outfit Outfit_Male;
  DESCRIBE(ConfigurableOutfit, Nothing, FIELDS(Outfit_Male))
};

/// The parts' ids in the order in which lists show them.
struct CharacterVisualsUIOrder {
  std::vector<std::string> entries;
  DESCRIBE(CharacterVisualsUIOrder, Nothing, FIELDS(entries))
};

struct BoneScalePair {
  std::string boneName;
  float boneScale = 1;
  DESCRIBE(BoneScalePair, Nothing, FIELDS(boneName, boneScale))
};
/// How long the bones are for one age and gender.
struct BoneScaleSet {
  std::vector<BoneScalePair> boneScales;
  Vec3 eyesPosition{};
  Quat eyesRotation{1, 0, 0, 0};
  float eyesScale = 1;
  Vec3 irisPosition{};
  Quat irisRotation{1, 0, 0, 0};
  float irisScale = 1;
  DESCRIBE(BoneScaleSet, Nothing,
           FIELDS(boneScales, eyesPosition, eyesRotation, eyesScale, irisPosition, irisRotation, irisScale))
};

/// How the body's material hides one area of the body.
struct DivisionColorMaskpair {
  BodyDivisions division = BodyDivisions::HEAD;
  Colour colorMask;                // this colour marks the area in the body's mask texture
  std::string shaderPropertyName;  // the shader's property that hides the area when it is 1
  DESCRIBE(DivisionColorMaskpair, Nothing, FIELDS(division, colorMask, shaderPropertyName))
};
struct OcclusionAreasDefs {
  static constexpr int OCCLUSION_AREAS_COUNT = 20;
  std::vector<DivisionColorMaskpair> occludeableAreas;
  DESCRIBE(OcclusionAreasDefs, Nothing, FIELDS(occludeableAreas))
};
