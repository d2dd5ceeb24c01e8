#pragma once
// How monsters look in their skins: pictures of their heads for menus, and whole figures for stages.
#include "engine/objects/TemplateData.h"
#include "engine/ui/Image.h"
#include "game/records/monsters/MonsterSkinData.h"

/// Gives the picture of a head in the skin's colours. It is made once, and kept. Empty if the race has no such skin, or the skin
/// no head.
Task<Asset<Sprite>> GetMonsterHead(MonsterSkinData skin);
/// If there is no head, the image stays as it is.
Task<> SetImageWithMonsterHead(Ref<Image> image, MonsterSkinData skin);
/// Removes a head from the cache, because its colours aren't needed any more. Images that show it keep it.
void ReleaseCachedMonsterSkinHeadTexture(const MonsterSkinData& skin);
void CleanHeadSpritesCache();
/// Tools use this to write a head into a file. The texture's pixels must be readable.
void SaveTextureAsPNG(const Texture& texture, const std::string& fullPath);

enum class SpriteOrientation { FRONT, BACK };
/// Loads the figure that shows the skin. Empty if that fails; then the log reports an error. The figure stays loaded until
/// UnloadAllSkinPrefabs() is called.
Task<Template> LoadSkinPrefab(MonsterSkinData skin, SpriteOrientation orientation);
void UnloadAllSkinPrefabs();
