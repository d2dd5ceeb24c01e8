#pragma once
#include "engine/ui/Label.h"

/// Sets the hint of the input field on the same object to the text of a key.
class LocalizedHint : public Component {
 protected:
  void OnStart() override;

 private:
  std::string key;
  COMPONENT(LocalizedHint, Component, FIELDS(key))
};

/// Sets the label's text to that of a key whenever the label appears. Without a key nothing happens. If the text is too long, it
/// becomes smaller, but not below half its size.
class LocalizedTextLabel : public Component {
 public:
  std::string key;

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  Routine Show();
  Ref<Label> text;  // if it isn't set, the label on the same object
  float originalSize = 0;
  Range originalAutoSize;
  bool forceAutoSizeOnEnable = true;
  COMPONENT(LocalizedTextLabel, Component, FIELDS(key, text, forceAutoSizeOnEnable))
};
