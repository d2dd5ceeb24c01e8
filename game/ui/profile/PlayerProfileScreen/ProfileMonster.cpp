#include "game/ui/profile/PlayerProfileScreen/ProfileMonster.h"

#include "game/data/LocalizationManager.h"
#include "game/data/MonsterHeads.h"

void ProfileMonster::Show(const std::string& monstersName, const std::string& why, const MonsterSkinData& skin) {
  nameText->SetPlain(monstersName);
  description->SetPlain(why);
  nobody->SetActive(false);
  picture->SetEnabled(true);
  SetImageWithMonsterHead(picture, skin).Forget();
}

void ProfileMonster::ShowNone() {
  nameText->SetText(GetLocalizedValue("profile_nobody"));
  description->SetText("");
  nobody->SetActive(true);
  picture->SetEnabled(false);
}
