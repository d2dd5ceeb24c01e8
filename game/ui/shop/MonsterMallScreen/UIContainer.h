#pragma once
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/records/shop/Shop.h"
#include "game/ui/framework/lists/GridLayouts.h"
#include "game/ui/framework/widgets/UITimeLeft.h"

/// One stall of the mall: a shelf under an awning, with its name and how long these goods are there.
class UIContainer : public Component {
 public:
  void Initialize(const Container& shelf, std::string_view awningColour);
  /// Of all that lies there; the smallest date: none in common.
  const DateTime& end() const { return m_end; }
  Object& Goods() const { return *content->object; }
  /// Goods that go leave a gap until the next ones come: a street that shrinks would carry off whoever stands there.
  void KeepPlaces() { content->SetEnabled(false); }

 private:
  Ref<Label> nameLabel;
  Ref<UITimeLeft> time;
  Ref<UIContentAwareGridLayout> content;
  Ref<Image> awning;
  DateTime m_end;
  COMPONENT(UIContainer, Component, FIELDS(nameLabel, time, content, awning))
};
