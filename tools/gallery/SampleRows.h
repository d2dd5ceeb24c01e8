#pragma once
#include "engine/objects/TemplateData.h"
#include "engine/ui/Label.h"

/// Fills a list with numbered copies of a template, for pages of the gallery.
class SampleRows : public Component {
 public:
  Template row;
  int count = 1000;

 protected:
  void OnCreate() override;
  COMPONENT(SampleRows, Component, FIELDS(row, count))
};

/// Shows on a label what was done last, so that scripts can check it.
class SampleTeller : public Component {
 public:
  Ref<Label> label;
  void Tell(std::string what) { label->SetPlain(what); }
  void TellOfSwitch(bool on) { Tell(on ? "on" : "off"); }
  void TellOfValue(float value);
  COMPONENT(SampleTeller, Component, FIELDS(label) CALLS(Tell, TellOfSwitch, TellOfValue))
};
