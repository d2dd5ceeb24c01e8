#pragma once
#include <map>

#include "engine/base/Task.h"
#include "engine/render/Material.h"
#include "game/records/skins/Chroma.h"

/// Makes one picture of a monster's base, its areas' mask, its light and the chosen colours, and keeps it for all who ask for
/// the same. One for the process.
class TextureBaker : public Owner {
 public:
  static TextureBaker& Instance();

  /// Without mask or light nothing is coloured or lit. The first generation takes four colours, the second twelve; top
  /// colours make an area fade toward them. On the processor the pixels stay readable, and no window is needed. What
  /// bypasses the cache belongs to the caller alone.
  Task<Asset<Texture>> GetBakedTexture(Asset<Texture> baseTexture, Asset<Texture> colorMaskTexture,
                                       Asset<Texture> lightingTexture, ChromaVersion chromaVersion, ColorList colors,
                                       ColorList colorsTop, bool forceCPU, bool bypassCache = false);
  /// The material's main texture as it draws it; none without one. On the card.
  static Asset<Texture> GetBakedTexture(const Material& material);

  /// The cache forgets it; whoever still shows it keeps it. A baked texture's name is its key.
  void ReleaseCachedBakedTexture(const std::string& key) { m_cachedTextures.erase(key); }
  void ReleaseCachedBakedTexture(const Asset<Texture>& texture) {
    if (texture) ReleaseCachedBakedTexture(texture->name);
  }
  void CleanCache() { m_cachedTextures.clear(); }

 private:
  std::map<std::string, Task<Asset<Texture>>> m_cachedTextures;  // also those still being made
};
