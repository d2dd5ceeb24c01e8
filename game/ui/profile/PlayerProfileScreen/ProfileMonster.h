#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/records/monsters/MonsterSkinData.h"

/// A monster that its trainer is proud of, and why.
class ProfileMonster : public Component {
 public:
  void Show(const std::string& monstersName, const std::string& why, const MonsterSkinData& skin);
  /// The trainer has no such monster yet.
  void ShowNone();

 private:
  Ref<Label> nameText, description;
  Ref<Image> picture;
  Ref<Object> nobody;
  COMPONENT(ProfileMonster, Component, FIELDS(nameText, description, picture, nobody))
};
