#include "game/figures/portraits/CharacterHeadshotHelper.h"

#include "engine/base/Log.h"
#include "engine/base/Waits.h"
#include "game/records/trainer/LookHash.h"

std::string CharacterHeadshotHelper::GetHash(const Skin& skin, const Outfit& outfit) {
  return SkinHashCalculator::CalculateHash(skin) + OutfitHashCalculator::CalculateHash(outfit);
}

Task<Asset<Sprite>> CharacterHeadshotHelper::GetCharacterHeadshot(std::string playerId, Skin skin, Outfit outfit) {
  Task<std::shared_ptr<Turns::Turn>> waiting = m_turns.Take();
  std::shared_ptr<Turns::Turn> turn = co_await waiting;
  std::string hash = GetHash(skin, outfit);
  Asset<Sprite> portrait = m_profilePictureCacheService->TryGetProfilePictureByHash(hash);
  if (portrait) co_return portrait;
  try {
    Task<Asset<Sprite>> taking = TakeCharacterHeadshot(std::move(skin), std::move(outfit));
    portrait = co_await taking;
    m_profilePictureCacheService->CacheProfilePicture(playerId, hash, portrait);
  } catch (const ::Ended&) {
    throw;
  } catch (const std::exception& failure) {
    LogError("The portrait of {} could not be taken: {}", playerId, failure.what());
  }
  co_return portrait;
}

Task<Asset<Sprite>> CharacterHeadshotHelper::TakeCharacterHeadshot(Skin skin, Outfit outfit) {
  m_character->object->SetActive(true);
  Task<> dressing = m_character->Initialize(std::move(skin), std::move(outfit));
  co_await dressing;
  m_character->PauseFacialAnimation();
  co_await Frames(2);  // until it stands as it does on stages
  AimCamera();
  Task<Asset<Sprite>> photo = TakePhoto();
  m_character->object->SetActive(false);
  Asset<Sprite> portrait = co_await photo;
  co_return portrait;
}

void CharacterHeadshotHelper::AimCamera() const {
  Vec3 head = m_character->GetHeadBone()->transform.position();
  Transform& place = camera->object->transform;
  place.SetPosition(head + positionOffset);
  place.SetRotation(LookRotation(lookAtOffset - positionOffset));
}

Task<Asset<Sprite>> CharacterHeadshotHelper::TakePhoto() {
  auto target = std::make_shared<RenderTexture>(IVec2(resWidth, resHeight), true, "portrait", antiAlias);
  camera->SetTarget(target);
  camera->Render();
  camera->SetTarget(nullptr);
  Task<Picture> reading = target->ReadBack();
  Picture picture = co_await reading;
  Asset<Texture> texture = NewTexture(std::move(picture), "portrait");
  co_return Sprite::Of(texture, {0, 0});
}
