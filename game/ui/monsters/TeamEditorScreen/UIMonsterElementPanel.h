#pragma once
#include "engine/ui/Label.h"
#include "engine/ui/controls/Slider.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/figures/monsters/MonsterViewRenderController.h"
#include "game/ui/framework/lists/ReuseScroller.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"

/// One of the player's monsters, or a race of which it has none.
struct MonsterCollectionData : CollectionDataBase {
  std::string race;
  std::shared_ptr<MonsterData> monster;  // none: not owned
  bool isInTeam = false;
};

/// A monster's card: its head in the pool, its whole figure on a place of the team. A tap opens its editor.
class UIMonsterElementPanel : public UICollectionElementPanel {
 public:
  Task<> SetData(CollectionData data) override;
  std::shared_ptr<MonsterData> Monster() const;
  /// On a place: hops and cries.
  void Greet();
  void OnBeginDrag(const PointerEvent& event) override;

 protected:
  void OnClick(const PointerEvent& event) override;

 private:
  void ShowGrowth(const MonsterData& monster);
  /// Whoever can't be taken says why.
  void Refuse();
  /// Whoever is new here springs up and hops.
  void Hop();
  Task<> ShowFigure(std::shared_ptr<MonsterData> monster, bool isNew);

  Ref<Image> head, ground, shape;           // the pool's; the last one shows who is missing
  Ref<MonsterViewRenderController> figure;  // the team's …
  Ref<Object> view;                         // … and its picture
  Ref<Image> attribute;                     // what its race is best at; may be none
  Ref<Label> name, level;                   // may be none
  Ref<Slider> growth;                       // candy toward the next level
  Ref<Object> taken, empty;                 // what shows while there is a monster, and while there is none
  Ref<Object> ready, inTeam;                // marks: it can grow; it stands in the team
  Ref<IGameUIFacade> m_gameUIFacade;
  COMPONENT(UIMonsterElementPanel, UICollectionElementPanel,
            FIELDS(head, ground, shape, figure, view, attribute, name, level, growth, taken, empty, ready, inTeam)
                INJECTED(m_gameUIFacade))
};

/// Brings cards and the pool's list together.
class MonsterPoolCell : public ReuseScroller::BaseCell<std::shared_ptr<MonsterCollectionData>> {
 public:
  void UpdateContent(const std::shared_ptr<MonsterCollectionData>& item) override;
  COMPONENT(MonsterPoolCell, ReuseScroller::BaseCell<std::shared_ptr<MonsterCollectionData>>)
};
