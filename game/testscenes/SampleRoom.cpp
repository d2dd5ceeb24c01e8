#include "game/testscenes/SampleRoom.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <tuple>

#include "engine/assets/AssetStore.h"
#include "engine/base/Text.h"
#include "engine/device/App.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/render/world/MeshRenderer.h"
#include "engine/render/world/SpriteRenderer.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Label.h"
#include "game/records/skins/SkinDefs.h"

void SamplePlace::OnCreate() {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == "--place") place = words[i + 1];
  Object& made = *world().Instantiate(Assets().Now<TemplateData>("arena/places/" + place), object);
  made.Find("Ground")->Get<MeshRenderer>()->values.Set("_Marks", marks ? 1 : 0);
}

void SamplePlace::OnStart() {
  Object* shown = world().Named("ArenaName");
  if (!shown) return;
  std::string words;
  for (char letter : place) words += (letter >= 'A' && letter <= 'Z' && !words.empty() ? " " : "") + std::string(1, letter);
  shown->Get<Label>()->SetText(words);
}

void SampleMonster::OnCreate() {
  const std::vector<std::string>& words = App().arguments;
  for (size_t i = 0; i + 1 < words.size(); i++)
    if (words[i] == "--team") race = std::string(Split(words[i + 1], ',').at(size_t(place)));
  Object& made = *world().Instantiate(Assets().Now<TemplateData>("monsters/" + race + "_Front"), object);
  SpriteRenderer& picture = *made.Find("Sprite")->Get<SpriteRenderer>();
  if (mirrored) picture.object->transform.SetLocalScale({-1, 1, 1});
  Asset<FamilySkinDef> skins = Assets().Now<FamilySkinDef>("data/skins/base");
  if (!skins) return;
  for (const auto& [id, skin] : skins->SkinDefs) {
    if (skin.monsterSkinPrefab_Front.address != "monsters/" + race + "_Front") continue;
    const Chroma_v2& chroma = skin.GetChroma_v2(0);
    for (size_t i = 0; i < chroma.colors.size(); i++) {
      if (chroma.colors[i].empty()) continue;
      const ColorList& below = chroma.colors[i];
      const ColorList& above = chroma.colors_Top[i].empty() ? below : chroma.colors_Top[i];
      std::string name = "Color" + std::to_string(i + 1);
      if (!Chroma_v2::ColorIsGradient(int(i)))
        picture.values.Set(name, below[0]);
      else
        picture.values.Set(name + "_Base", below[0]), picture.values.Set(name + "_Top", above[0]);
    }
  }
}
