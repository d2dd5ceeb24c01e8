#pragma once
// Content that isn't in tables: what monsters look like, and where they fight.
#include "engine/assets/Asset.h"
#include "engine/base/OrderedMap.h"
#include "game/records/skins/Chroma.h"

class SceneData;
class TemplateData;
class Texture;

/// From these a recoloured picture of a monster's head is made.
struct MonsterHeadAsset {
  AssetRef<Texture> baseTexture, colorMaskTexture, lightingTexture;
  DESCRIBE(MonsterHeadAsset, Nothing, FIELDS(baseTexture, colorMaskTexture, lightingTexture))
};

/// How one race looks in one family of skins. Sizes and places are in metres.
struct MonsterSkinDef {
  AssetRef<TemplateData> monsterSkinPrefab_Front, monsterSkinPrefab_Back;
  AssetRef<MonsterHeadAsset> headAssetRef;
  Vec3 hitBoxSize{2, 2, 2};
  Vec3 trainerRelativePosition_player{-2, 0, -2};
  Vec3 trainerRelativePosition_enemy{-3, 0, -2.25f};
  float spriteSizeForCamera = 0.5f;
  ChromaVersion chromaVersion = ChromaVersion::V1;  // which of the two lists counts
  std::vector<Chroma> Chromas;
  std::vector<Chroma_v2> Chromas_v2;
  std::string LocalizedName;  // empty: the family's name

  bool Customizable() const { return Chromas.size() > 1; }
  /// The first one for an index outside the list; a plain one if the list is empty.
  const Chroma& GetChroma(int index) const { return At(Chromas, index); }
  const Chroma_v2& GetChroma_v2(int index) const { return At(Chromas_v2, index); }

  DESCRIBE(MonsterSkinDef, Nothing,
           FIELDS(monsterSkinPrefab_Front, monsterSkinPrefab_Back, headAssetRef, hitBoxSize, trainerRelativePosition_player,
                  trainerRelativePosition_enemy, spriteSizeForCamera, chromaVersion, Chromas, Chromas_v2, LocalizedName))

 private:
  template <class T> static const T& At(const std::vector<T>& list, int index) {
    static const T plain;
    if (list.empty()) return plain;
    return index >= 0 && index < int(list.size()) ? list[size_t(index)] : list[0];
  }
};

/// A family of skins, with one look for each race that it covers.
struct FamilySkinDef {
  std::string Id;
  std::string Name;
  bool IsBaseSkin = false;  // what a race wears until its owner chooses
  std::string LocalizedName;
  int GemsPrice = 0;                                 // 0: not for sale
  int ColorReRollPrice = 0;                          // rainbow stones
  OrderedMap<std::string, MonsterSkinDef> SkinDefs;  // by race id
  DESCRIBE(FamilySkinDef, Nothing, FIELDS(Id, Name, IsBaseSkin, LocalizedName, GemsPrice, ColorReRollPrice, SkinDefs))
};

/// The arenas.
struct BattleStageDefs {
  struct BattleStageDef {
    AssetRef<SceneData> scene;
    std::string arenaId;  // as the matchmaker calls it
    float introDuration = 9;
    DESCRIBE(BattleStageDef, Nothing, FIELDS(scene, arenaId, introDuration))
  };
  BattleStageDef defaultStage;
  std::vector<BattleStageDef> defs;
  DESCRIBE(BattleStageDefs, Nothing, FIELDS(defaultStage, defs))
};
