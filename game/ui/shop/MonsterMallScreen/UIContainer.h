#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/records/shop/Shop.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/widgets/UITimeLeft.h"

/// A stall of the mall: a shelf with goods, its name, and how long they are there.
class UIContainer : public Component {
 public:
  void Initialize(const Container& shelf, std::string_view awningColour);
  /// When all goods of this stall disappear. `DateTime::min` if there is no common end.
  const DateTime& end() const { return m_end; }
  Object& Goods() const { return *content->object; }
  /// Goods that disappear leave a gap until the new ones come. Otherwise the street would get shorter and move away under the
  /// player.
  void KeepPlaces() { content->SetEnabled(false); }

 private:
  Ref<Label> nameLabel;
  Ref<UITimeLeft> time;
  Ref<UIContentAwareGridLayout> content;
  Ref<Image> awning;
  DateTime m_end;
  COMPONENT(UIContainer, Component, FIELDS(nameLabel, time, content, awning))
};
