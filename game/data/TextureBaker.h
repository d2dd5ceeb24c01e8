#pragma once
#include <map>

#include "engine/base/Task.h"
#include "engine/render/Material.h"
#include "game/records/skins/Chroma.h"

/// Makes a monster's picture from its base, the mask of its areas, its light and the chosen colours. Equal pictures are made only
/// once. There is one baker for the process.
class TextureBaker : public Owner {
 public:
  static TextureBaker& Instance();

  /// Without the mask nothing is coloured, and without the light nothing is shaded. The first generation of skins has four
  /// colours, and the second twelve. With a top colour, an area fades to it. On the processor this needs no window, and the
  /// pixels stay readable. If the cache is bypassed, nobody else gets the same texture.
  Task<Asset<Texture>> GetBakedTexture(Asset<Texture> baseTexture, Asset<Texture> colorMaskTexture,
                                       Asset<Texture> lightingTexture, ChromaVersion chromaVersion, ColorList colors,
                                       ColorList colorsTop, bool forceCPU, bool bypassCache = false);
  /// Draws the material's main texture on the graphics card. Empty if it has none.
  static Asset<Texture> GetBakedTexture(const Material& material);

  /// Removes a texture from the cache. Whoever still shows it keeps it. Its name is the key.
  void ReleaseCachedBakedTexture(const std::string& key) { m_cachedTextures.erase(key); }
  void ReleaseCachedBakedTexture(const Asset<Texture>& texture) {
    if (texture) ReleaseCachedBakedTexture(texture->name);
  }
  void CleanCache() { m_cachedTextures.clear(); }

 private:
  std::map<std::string, Task<Asset<Texture>>> m_cachedTextures;  // also contains textures that are still being made
};
