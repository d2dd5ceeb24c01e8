#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/records/monsters/MonsterSkinData.h"

/// Shows a monster of the player, with the reason why it is special.
class ProfileMonster : public Component {
 public:
  void Show(const std::string& monstersName, const std::string& why, const MonsterSkinData& skin);
  /// Shows that there is no such monster yet.
  void ShowNone();

 private:
  Ref<Label> nameText, description;
  Ref<Image> picture;
  Ref<Object> nobody;
  COMPONENT(ProfileMonster, Component, FIELDS(nameText, description, picture, nobody))
};
