#include "game/figures/portraits/CharacterHeadshotHelper.h"

#include <cmath>

#include "engine/base/Log.h"
#include "engine/base/Threads.h"
#include "engine/base/Waits.h"
#include "game/base/LoadingScreenManager.h"
#include "game/records/trainer/LookHash.h"

namespace {
constexpr Colour grounds[] = {
    {0.75f, 0.89f, 1, 1}, {1, 0.84f, 0.66f, 1}, {0.84f, 0.95f, 0.72f, 1}, {0.9f, 0.82f, 1, 1}, {1, 0.8f, 0.86f, 1}};
constexpr Colour ink{0.227f, 0.145f, 0.278f, 1};

/// Puts the head onto a round background with a dark edge, like that of all drawn pictures.
Picture OnRoundGround(Picture head, Colour ground) {
  float middle = float(head.width) / 2, reach = middle * 0.96f, line = middle * 0.07f;
  for (int y = 0; y < head.height; y++)
    for (int x = 0; x < head.width; x++) {
      uint8_t* pixel = head.At(x, y);
      float out = glm::length(Vec2(x, y) + 0.5f - middle), inside = Clamp01(reach - out + 0.5f);
      float inked = Clamp01(out - reach + line + 0.5f), bare = 1 - float(pixel[3]) / 255;
      const float* under = &ground.r;
      for (int i = 0; i < 4; i++) {
        float colour = float(pixel[i]) + under[i] * 255 * bare;
        pixel[i] = uint8_t((colour + ((&ink.r)[i] * 255 - colour) * inked) * inside + 0.5f);
      }
    }
  return head;
}

/// How far the hair and the clothes reach above the bone of the head.
float HeightAboveHead(const Character& character) {
  float height = 0;
  for (SkinnedMesh* drawn : character.object->AllBelow<SkinnedMesh>()) {
    if (!drawn->enabled() || !drawn->mesh()) continue;
    for (const Mesh::Bone& bone : drawn->mesh()->bones)
      if (bone.name == "Head") height = std::max(height, drawn->mesh()->bounds().high.y - bone.place.y);
  }
  return height;
}
}  // namespace

std::string CharacterHeadshotHelper::GetHash(const Skin& skin, const Outfit& outfit) {
  return SkinHashCalculator::CalculateHash(skin) + OutfitHashCalculator::CalculateHash(outfit);
}

Task<Asset<Sprite>> CharacterHeadshotHelper::GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) {
  std::shared_ptr<Turns::Turn> turn = co_await m_turns.Wait();
  std::string hash = GetHash(skin, outfit);
  Asset<Sprite> portrait = m_profilePictureCacheService->TryGetProfilePictureByHash(hash);
  if (portrait) {
    m_profilePictureCacheService->CacheProfilePicture(playerId, portrait);  // the player may have had another look before
    co_return portrait;
  }
  try {
    portrait = co_await TakeCharacterHeadshot(std::move(skin), std::move(outfit), size_t(hash.back()));
    m_profilePictureCacheService->CacheProfilePicture(playerId, hash, portrait);
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("The portrait of {} could not be taken: {}", playerId, failure.what());
  }
  co_return portrait;
}

Task<Asset<Sprite>> CharacterHeadshotHelper::TakeCharacterHeadshot(Skin skin, Outfit outfit, size_t ground) {
  m_character->object->SetActive(true);
  co_await m_character->Initialize(std::move(skin), std::move(outfit));
  m_character->PauseFacialAnimation();
  m_character->PlayAnimation("Idle");  // so that all heads are held in the same way
  // The first frames of the menu have enough to do.
  co_await Until([] { return !LoadingScreenManager::IsShown(); });
  co_await Frames(2);
  AimCamera();
  Task<Asset<Sprite>> photo = TakePhoto(ground);
  m_character->object->SetActive(false);
  Asset<Sprite> portrait = co_await photo;
  co_return portrait;
}

void CharacterHeadshotHelper::AimCamera() const {
  Vec3 head = m_character->GetHeadBone()->transform.position(), away = positionOffset - lookAtOffset, middle = lookAtOffset;
  // If there is a high hat, the camera moves back. The chin stays where it always is in the picture.
  float seen = glm::length(away) * std::tan(glm::radians(camera->fieldOfView) / 2) * 2;
  float top = HeightAboveHead(*m_character) + seen * 0.08f;
  if (float more = top - (middle.y + seen / 2); more > 0) middle.y += more / 2, away *= 1 + more / seen;
  Transform& place = camera->object->transform;
  place.SetPosition(head + middle + away);
  place.SetRotation(LookRotation(-away));
}

Task<Asset<Sprite>> CharacterHeadshotHelper::TakePhoto(size_t ground) {
  int finer = antiAlias >= 4 ? 2 : 1;  // it is drawn larger and then halved, as drivers needn't prepare anything for that
  auto target = std::make_shared<RenderTexture>(IVec2(resWidth, resHeight) * finer, true, "portrait");
  camera->SetTarget(target);
  camera->Render();
  camera->SetTarget(nullptr);
  Picture head = co_await target->ReadBack();
  auto frame = [head = std::move(head), width = resWidth, height = resHeight, colour = grounds[ground % std::size(grounds)]] {
    return OnRoundGround(head.width > width ? Halve(head, width, height) : head, colour);
  };
  Picture picture = co_await OnWorker(std::move(frame));
  Asset<Texture> texture = NewTexture(std::move(picture), "portrait");
  co_return Sprite::Of(texture, {0, 0});
}
