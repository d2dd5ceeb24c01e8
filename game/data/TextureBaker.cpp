#include "game/data/TextureBaker.h"

#include "engine/assets/AssetStore.h"
#include "engine/base/Codec.h"
#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/render/Recolour.h"
#include "engine/render/RenderTexture.h"

TextureBaker& TextureBaker::Instance() {
  static TextureBaker baker;
  return baker;
}

namespace {
struct BakeInput {
  Asset<Texture> base, mask, light;
  ChromaVersion version;
  ColorList colors, colorsTop;
};

bool HasTop(const BakeInput& input, size_t index) {
  return index < input.colorsTop.size() &&
         (input.version == ChromaVersion::V2 ? Chroma_v2::ColorIsGradient(int(index)) : index < 3);
}

/// Gives equal keys for equal pictures. Colours are compared with three decimals.
std::string KeyOf(const BakeInput& input) {
  std::string text = fmt::format("{} {}", input.base.address(), int(input.version));
  for (const ColorList* list : {&input.colors, &input.colorsTop})
    for (const Colour& c : *list) text += fmt::format("RGBA({:.3f}, {:.3f}, {:.3f}, {:.3f})", c.r, c.g, c.b, c.a);
  return ToHex(Md5(text));
}

/// Copies the pixels, so that another thread can use them.
std::optional<Picture> PixelsOf(const Asset<Texture>& texture) {
  if (!texture || !texture->picture()) return {};
  return *texture->picture();
}

Task<Asset<Texture>> BakeOnProcessor(BakeInput input, std::string key) {
  std::vector<AreaColour> colours;
  for (size_t i = 0; i < input.colors.size(); i++)
    colours.push_back(HasTop(input, i) ? AreaColour(input.colors[i], input.colorsTop[i]) : AreaColour(input.colors[i]));
  auto job = [base = PixelsOf(input.base), mask = PixelsOf(input.mask), light = PixelsOf(input.light), colours] {
    if (!base) throw std::runtime_error("a picture to recolour has no pixels here");
    return Recolour(*base, mask ? &*mask : nullptr, light ? &*light : nullptr, colours);
  };
  Picture baked = co_await OnWorker(std::move(job));
  co_return NewTexture(std::move(baked), std::move(key));
}

/// A colour's properties have other names in each generation, and also if it fades.
void SetColours(Material& material, const BakeInput& input) {
  std::string start = input.version == ChromaVersion::V2 ? "Color" : "_color";
  for (size_t i = 0; i < input.colors.size(); i++) {
    std::string name = start + std::to_string(i + 1);
    for (const std::string& bottom : {name, name + "_Base"})
      if (material.Has(bottom)) material.Set(bottom, input.colors[i]);
    if (material.Has(name + "_Top")) material.Set(name + "_Top", HasTop(input, i) ? input.colorsTop[i] : input.colors[i]);
  }
}

Task<Asset<Texture>> BakeOnCard(BakeInput input, std::string key) {
  Asset<Shader> shader = Assets().Load<Shader>(input.version == ChromaVersion::V2 ? "shaders/bake_v2" : "shaders/bake");
  co_await shader.Loaded();
  if (!shader) throw std::runtime_error(shader.failure());
  Material material(std::static_pointer_cast<Shader>(shader.record()->value));
  material.SetMainTexture(input.base);
  material.Set("_colorMaskTexture", input.mask ? input.mask : BlackTexture());
  material.Set("_lightingTexture", input.light ? input.light : BlackTexture());
  SetColours(material, input);
  Asset<Texture> baked = TextureBaker::GetBakedTexture(material);
  baked->name = std::move(key);
  co_return baked;
}

Task<Asset<Texture>> Bake(BakeInput input, std::string key, bool onProcessor) {
  return onProcessor || !Gpu::Context() ? BakeOnProcessor(std::move(input), std::move(key))
                                        : BakeOnCard(std::move(input), std::move(key));
}
}  // namespace

Asset<Texture> TextureBaker::GetBakedTexture(const Material& material) {
  Asset<Texture> base = material.mainTexture();
  if (!base) {
    LogError("cannot optimize a material without main Texture (_MainTex ref in shader)");
    return {};
  }
  RenderTexture target(base->size());
  target.Clear();
  DrawInto into(target);
  DrawOver(material);
  return target.texture();
}

Task<Asset<Texture>> TextureBaker::GetBakedTexture(Asset<Texture> baseTexture, Asset<Texture> colorMaskTexture,
                                                   Asset<Texture> lightingTexture, ChromaVersion chromaVersion, ColorList colors,
                                                   ColorList colorsTop, bool forceCPU, bool bypassCache) {
  if (chromaVersion == ChromaVersion::V1 && colors.size() > 4) colors.resize(4);
  BakeInput input{baseTexture, colorMaskTexture, lightingTexture, chromaVersion, std::move(colors), std::move(colorsTop)};
  if (bypassCache) {
    Asset<Texture> own = co_await Bake(std::move(input), {}, forceCPU);
    co_return own;
  }
  std::string key = KeyOf(input);
  auto known = m_cachedTextures.find(key);
  if (known == m_cachedTextures.end()) known = m_cachedTextures.emplace(key, Bake(std::move(input), key, forceCPU)).first;
  try {
    Asset<Texture> baked = co_await known->second;
    co_return baked;
  } catch (const std::runtime_error&) {
    m_cachedTextures.erase(key);  // lets the next request try again
    throw;
  }
}
