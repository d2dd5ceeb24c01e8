#include "game/figures/portraits/CharacterDataSaver.h"

#include "engine/device/Prefs.h"
#include "game/data/MainMenuManager.h"
#include "game/records/trainer/LookHash.h"

namespace {
constexpr const char* savedLookKey = "ProfilePictureLook";

Outfit Worn(const CharacterConfig& look) {
  std::shared_ptr<Outfit> outfit = look.GetCurrentOutfit();
  return outfit ? *outfit : Outfit();
}
}  // namespace

CharacterDataSaver::CharacterDataSaver() {
  MainMenuManager::OnUserDaraParsedEvent.Connect(this, [this] {
    m_userData->OnUserdDataChangedEvent.Disconnect(this);
    m_userData->OnUserdDataChangedEvent.Connect(this, [this] { UpdateIfPending(); });
    UpdateIfPending();
  });
}

std::string CharacterDataSaver::Look() const {
  const CharacterConfig& look = m_userData->CharacterConfig;
  return m_userData->PlayerId + SkinHashCalculator::CalculateHash(look.Skin) + OutfitHashCalculator::CalculateHash(Worn(look));
}

bool CharacterDataSaver::IsProfilePictureUpdatePending() const { return Prefs().GetText(savedLookKey) != Look(); }

void CharacterDataSaver::UpdateIfPending() {
  if (!m_isUpdating && IsProfilePictureUpdatePending()) UpdateProfilePicture().Forget();
}

Task<> CharacterDataSaver::UpdateProfilePicture() {
  m_isUpdating = true;
  Ref<CharacterDataSaver> self = this;
  std::string look = Look(), playerId = m_userData->PlayerId;
  const CharacterConfig& config = m_userData->CharacterConfig;
  Asset<Sprite> portrait = co_await characterHeadshotHelper->GetCharacterHeadshot(playerId, config.Skin, Worn(config));
  if (!self || !profilePictureService || m_userData->SessionToken.empty()) co_return;  // logged out meanwhile
  if (!portrait) {
    m_isUpdating = false;
    co_return;
  }
  OnProfilePictureChangedEvent(portrait);
  Task<bool> saving = profilePictureService->SaveProfilePicture(portrait, playerId);
  profilePictureService->OnPictureChangedEvent(playerId);
  bool saved = co_await saving;
  if (!self) co_return;
  if (saved) Prefs().Set(savedLookKey, look);
  m_isUpdating = false;
  if (saved) UpdateIfPending();  // the look may have changed meanwhile
}
