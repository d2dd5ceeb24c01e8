#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"

/// One of the player's monsters, or a race of which the player has none.
struct MonsterCollectionData : CollectionDataBase {
  std::string race;
  std::shared_ptr<MonsterData> monster;  // null if the player has none
  bool isInTeam = false;
};

/// A monster's card. In the pool it shows the head, and on the team's places the whole figure. A tap opens the monster's editor.
class UIMonsterElementPanel : public UICollectionElementPanel {
 public:
  Task<> SetData(CollectionData data) override;
  std::shared_ptr<MonsterData> Monster() const;
  /// Lets the monster on a place hop and cry.
  void Greet();
  void OnBeginDrag(const PointerEvent& event) override;

 protected:
  void OnClick(const PointerEvent& event) override;

 private:
  void ShowGrowth(const MonsterData& monster);
  /// Tells the player why the monster can't be dragged.
  void Refuse();
  /// Lets a new monster appear and hop.
  void Hop();
  Task<> ShowFigure(std::shared_ptr<MonsterData> monster, bool isNew);

  Ref<Image> head, ground, shape;           // for the pool; the last one shows a race that is missing
  Ref<MonsterViewRenderController> figure;  // for the team
  Ref<Object> view;                         // contains the figure's picture
  Ref<Image> attribute;                     // the race's main attribute; may be empty
  Ref<Label> name, level;                   // may be empty
  Ref<Slider> growth;                       // the candy for the next level
  Ref<Object> taken, empty;                 // the first is visible if there is a monster, and the second if not
  Ref<Object> ready, inTeam;                // mark a monster that can grow, and one that belongs to the team
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UIMonsterElementPanel, UICollectionElementPanel,
            FIELDS(head, ground, shape, figure, view, attribute, name, level, growth, taken, empty, ready, inTeam)
                INJECTED(m_gameUIFacade))
};

/// Connects a card with the pool's list.
class MonsterPoolCell : public ReuseScroller::BaseCell<std::shared_ptr<MonsterCollectionData>> {
 public:
  void UpdateContent(const std::shared_ptr<MonsterCollectionData>& item) override;
  COMPONENT(MonsterPoolCell, ReuseScroller::BaseCell<std::shared_ptr<MonsterCollectionData>>)
};
