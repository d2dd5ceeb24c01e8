#pragma once
#include "engine/objects/TemplateData.h"
#include "game/ui/framework/widgets/UICollectionElementPanel.h"

/// A card with a number that can be dragged.
class SampleCardPanel : public UICollectionElementPanel {
 public:
  Task<> SetData(CollectionData data) override;

 protected:
  void OnStart() override;

 private:
  int number = 0;
  COMPONENT(SampleCardPanel, UICollectionElementPanel, FIELDS(number))
};

/// Lets coins fly from its object to a counter.
class SampleFlyer : public Component {
 public:
  void Fly();

 private:
  Ref<Object> counter;
  Template flight;
  COMPONENT(SampleFlyer, Component, FIELDS(counter, flight) CALLS(Fly))
};
