#pragma once
// Content that isn't in tables: how monsters look, and where they fight.
#include "engine/assets/Asset.h"
#include "engine/base/OrderedMap.h"
#include "game/records/skins/Chroma.h"

class SceneData;
class TemplateData;
class Texture;

/// The parts of which a monster's portrait is made in any colours.
struct MonsterHeadAsset {
  AssetRef<Texture> baseTexture, colorMaskTexture, lightingTexture;
  DESCRIBE(MonsterHeadAsset, Nothing, FIELDS(baseTexture, colorMaskTexture, lightingTexture))
};

/// How a race of monsters looks in one family of skins. Lengths are in metres.
struct MonsterSkinDef {
  AssetRef<TemplateData> monsterSkinPrefab_Front, monsterSkinPrefab_Back;
  AssetRef<MonsterHeadAsset> headAssetRef;
  Vec3 hitBoxSize{2, 2, 2};
  Vec3 trainerRelativePosition_player{-2, 0, -2};
  Vec3 trainerRelativePosition_enemy{-3, 0, -2.25f};
  float spriteSizeForCamera = 0.5f;
  ChromaVersion chromaVersion = ChromaVersion::V1;  // tells which of the two lists of chromas is used
  std::vector<Chroma> Chromas;
  std::vector<Chroma_v2> Chromas_v2;
  std::string LocalizedName;  // if it is empty, the family's name is shown

  bool Customizable() const { return Chromas.size() > 1; }
  /// An index outside the list gives the first chroma, and an empty list gives a plain one.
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

/// A family of skins. It has a look for each race that can wear it.
struct FamilySkinDef {
  std::string Id;
  std::string Name;
  bool IsBaseSkin = false;  // whether races wear it until the player chooses another
  std::string LocalizedName;
  int GemsPrice = 0;                                 // 0 if it isn't for sale
  int ColorReRollPrice = 0;                          // in rainbow stones
  OrderedMap<std::string, MonsterSkinDef> SkinDefs;  // by the race's id
  DESCRIBE(FamilySkinDef, Nothing, FIELDS(Id, Name, IsBaseSkin, LocalizedName, GemsPrice, ColorReRollPrice, SkinDefs))
};

/// All arenas in which battles may take place.
struct BattleStageDefs {
  struct BattleStageDef {
    AssetRef<SceneData> scene;
    std::string arenaId;  // the matchmaker's name for it
    float introDuration = 9;
    DESCRIBE(BattleStageDef, Nothing, FIELDS(scene, arenaId, introDuration))
  };
  BattleStageDef defaultStage;
  std::vector<BattleStageDef> defs;
  DESCRIBE(BattleStageDefs, Nothing, FIELDS(defaultStage, defs))
};
