#pragma once
#include "engine/animation/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/tutorial/StarterSelectionScreen/UIStarterSelectionModel.h"
#include "game/ui/framework/screens/Screen.h"

/// A new player meets three monsters, one after the other, and picks one.
class UIStarterSelectionScreen : public Screen {
 public:
  void Turn(int by);
  void Select(int starter);
  void Choose() { chosen(); }
  Signal<> chosen;

 protected:
  Task<> OnOpen() override;

 private:
  /// The colour changes at once, and the monster follows when it has been loaded.
  Task<> Show();
  Task<> ShowHead(size_t starter);

  Ref<MonsterViewRenderController> monster;
  Ref<Label> nameText, description;
  Ref<Image> ground;
  std::vector<Colour> colours;     // of the background, for each of the three monsters
  std::vector<Ref<Object>> heads;  // the small head of each monster
  Ref<ClipPlayer> arrival;
  Ref<UIStarterSelectionModel> m_model;
  COMPONENT(UIStarterSelectionScreen, Screen,
            FIELDS(chosen, monster, nameText, description, ground, colours, heads, arrival) INJECTED(m_model)
                CALLS(Turn, Select, Choose))
};
