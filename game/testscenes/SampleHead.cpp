#include "game/testscenes/SampleHead.h"

#include "engine/assets/AssetStore.h"
#include "engine/objects/Object.h"
#include "game/data/TextureBaker.h"

Task<> SampleHead::Show() {
  std::string drawing = "monsters/heads/" + kind;
  Asset<Texture> base = Assets().Load<Texture>(drawing), areas = Assets().Load<Texture>(drawing + "_mask"),
                 light = Assets().Load<Texture>(drawing + "_light");
  Task<> loaded = All(base.Loaded(), areas.Loaded(), light.Loaded());
  co_await loaded;
  Colour white{1, 1, 1, 1}, night{0.2f, 0.08f, 0.3f, 1};
  ColorList bottom(Chroma_v2::NUM_COLORS, coat), top(Chroma_v2::NUM_COLORS, Lerp(coat, white, 0.35f));
  bottom[0] = bottom[1] = Lerp(coat, white, 0.75f);  // ears and muzzle
  bottom[2] = Lerp(coat, night, 0.45f);              // markings
  Task<Asset<Texture>> baking =
      TextureBaker::Instance().GetBakedTexture(base, areas, light, ChromaVersion::V2, bottom, top, true);
  Asset<Texture> baked = co_await baking;
  object->Get<Image>()->SetSprite(Sprite::Of(baked));
}
