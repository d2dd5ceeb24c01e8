#include "game/data/MonsterHeads.h"

#include "engine/base/Log.h"
#include "engine/device/Files.h"
#include "game/data/GameDataLookups.h"
#include "game/data/GameIcons.h"
#include "game/data/TextureBaker.h"

namespace {
/// The heads by skin, race and colours. Some may still be in the making.
std::map<std::string, Task<Icon>>& Heads() {
  static std::map<std::string, Task<Icon>> heads;
  return heads;
}

std::string HeadKey(const MonsterSkinData& skin) { return WriteJson(skin).Text(); }

struct HeadColours {
  ColorList colors, tops;
};
HeadColours ColoursOf(const MonsterSkinDef& def, const MonsterSkinData& skin) {
  const ChosenColors& i = skin.ColorIndices;
  if (def.chromaVersion == ChromaVersion::V1) {
    const Chroma& chroma = def.GetChroma(skin.chromaIndex);
    return {{chroma.GetColor1(i[0]), chroma.GetColor2(i[1]), chroma.GetColor3(i[2]), chroma.GetColor4(i[3])},
            {chroma.GetColor1_Top(i[0]), chroma.GetColor2_Top(i[1]), chroma.GetColor3_Top(i[2]), {0, 0, 0, 1}}};
  }
  const Chroma_v2& chroma = def.GetChroma_v2(skin.chromaIndex);
  HeadColours colours;
  for (int slot = 0; slot < Chroma_v2::NUM_COLORS; slot++) {
    colours.colors.push_back(chroma.GetColor(slot, i[size_t(slot)]));
    colours.tops.push_back(chroma.GetColorTop(slot, i[size_t(slot)]));
  }
  return colours;
}

/// Cuts off the transparent margins, so that the atlas has room for all heads of a player.
Icon WithoutMargins(const Asset<Texture>& head) {
  const Picture& picture = *head->picture();
  IVec2 size = head->size(), low = size, high(0);
  for (int y = 0; y < size.y; y++)
    for (int x = 0; x < size.x; x++) {
      if (picture.At(x, y)[3] == 0) continue;
      low = glm::min(low, IVec2(x, y));
      high = glm::max(high, IVec2(x, y));
    }
  low = glm::max(low - 1, 0);  // one row of the margin stays, for smooth edges
  high = glm::min(high + 2, size);
  if (high.x <= low.x) return Sprite::Of(head);
  Icon sprite = Sprite::Part(head, low, high - low);
  Vec2 above = size - high;
  sprite->size = size;
  sprite->trimmed = {float(low.x), float(low.y), above.x, above.y};
  return sprite;
}

Task<Icon> MakeHead(MonsterSkinData skin) {
  const MonsterSkinDef* def = GetSkinDefForSkin(skin);
  if (!def || !def->headAssetRef.IsSet()) co_return Icon();
  ChromaVersion version = def->chromaVersion;
  HeadColours colours = ColoursOf(*def, skin);
  Asset<MonsterHeadAsset> head = Assets().Load(def->headAssetRef);
  co_await head.Loaded();
  if (!head) throw std::runtime_error(head.failure());
  Asset<Texture> base = Assets().Load(head->baseTexture), mask = Assets().Load(head->colorMaskTexture),
                 light = Assets().Load(head->lightingTexture);
  co_await All(base.Loaded(), mask.Loaded(), light.Loaded());
  if (!base) throw std::runtime_error(base.failure());
  Asset<Texture> baked =
      co_await TextureBaker::Instance().GetBakedTexture(base, mask, light, version, colours.colors, colours.tops, true);
  co_return WithoutMargins(baked);
}
}  // namespace

Task<Icon> GetMonsterHead(MonsterSkinData skin) {
  std::string key = HeadKey(skin);
  auto known = Heads().find(key);
  if (known == Heads().end()) known = Heads().emplace(key, MakeHead(std::move(skin))).first;
  try {
    Icon head = co_await known->second;
    co_return head;
  } catch (const std::runtime_error& failure) {
    LogError("A monster's head can't be shown: {}", failure.what());
    Heads().erase(key);  // lets the next request try again
  }
  co_return Icon();
}

Task<> SetImageWithMonsterHead(Ref<Image> image, MonsterSkinData skin) {
  return ShowWhenLoaded(image, GetMonsterHead(std::move(skin)));
}

void ReleaseCachedMonsterSkinHeadTexture(const MonsterSkinData& skin) {
  auto head = Heads().find(HeadKey(skin));
  if (head == Heads().end()) return;
  if (head->second.Succeeded())
    if (Icon icon = head->second.Get()) TextureBaker::Instance().ReleaseCachedBakedTexture(icon->texture);
  Heads().erase(head);
}

void CleanHeadSpritesCache() { Heads().clear(); }

void SaveTextureAsPNG(const Texture& texture, const std::string& fullPath) {
  if (!texture.picture()) throw std::invalid_argument(texture.name + " has no pixels here");
  std::string png = WritePng(*texture.picture());
  WriteFile(fullPath, png);
  LogInfo("{}Kb was saved as: {}", png.size() / 1024, fullPath);
}

namespace {
std::vector<Template>& LoadedSkins() {
  static std::vector<Template> skins;
  return skins;
}
}  // namespace

Task<Template> LoadSkinPrefab(MonsterSkinData skin, SpriteOrientation orientation) {
  const MonsterSkinDef* def = GetSkinDefForSkin(skin);
  if (!def) co_return Template();
  Template prefab =
      Assets().Load(orientation == SpriteOrientation::BACK ? def->monsterSkinPrefab_Back : def->monsterSkinPrefab_Front);
  LoadedSkins().push_back(prefab);
  co_await prefab.Loaded();
  if (!prefab) LogError("A monster's skin can't be shown: {}", prefab.failure());
  co_return prefab;
}

void UnloadAllSkinPrefabs() { LoadedSkins().clear(); }
