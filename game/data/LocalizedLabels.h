#pragma once
#include "engine/ui/Label.h"

/// Gives the label beside it the text of a key, once.
class LocalizedText : public Component {
 public:
  std::string key;
  void OnStart() override;
  COMPONENT(LocalizedText, Component, FIELDS(key))
};

/// Gives the input field beside it the text of a key as its hint.
class LocalizedHint : public Component {
 protected:
  void OnStart() override;

 private:
  std::string key;
  COMPONENT(LocalizedHint, Component, FIELDS(key))
};

/// Gives a label the text of a key whenever it appears; without a key it leaves the label alone. One that is too long for its
/// room is made smaller, down to half.
class LocalizedTextLabel : public Component {
 public:
  std::string key;

 protected:
  void OnCreate() override;
  void OnEnable() override;

 private:
  Routine Show();
  Ref<Label> text;  // the one beside it, unless set
  float originalSize = 0;
  Range originalAutoSize;
  bool forceAutoSizeOnEnable = true;
  COMPONENT(LocalizedTextLabel, Component, FIELDS(key, text, forceAutoSizeOnEnable))
};
