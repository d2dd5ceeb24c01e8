#pragma once
// How monsters look in their skins: heads for menus, and the objects for stages.
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "game/records/monsters/MonsterSkinData.h"

/// The head in the skin's colours, made once and kept. None for a race without skin or head.
Task<Asset<Sprite>> GetMonsterHead(MonsterSkinData skin);
/// Leaves the image as it is when there is no head.
Task<> SetImageWithMonsterHead(Ref<Image> image, MonsterSkinData skin);
/// Forgets it, as when the colours are thrown away; whoever still shows it keeps it.
void ReleaseCachedMonsterSkinHeadTexture(const MonsterSkinData& skin);
void CleanHeadSpritesCache();
/// For preparing content: such a head as a file. Its pixels must be readable.
void SaveTextureAsPNG(const Texture& texture, const std::string& fullPath);

enum class SpriteOrientation { FRONT, BACK };
/// The object that shows it; none, with an error in the log, when it can't be had. Stays loaded until
/// UnloadAllSkinPrefabs().
Task<Template> LoadSkinPrefab(MonsterSkinData skin, SpriteOrientation orientation);
void UnloadAllSkinPrefabs();
