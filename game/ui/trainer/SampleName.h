#pragma once
#include "engine/ui/controls/InputField.h"
#include "game/ui/trainer/SampleDressing.h"

/// Asks for a name and says whether it can be had. "Robin" is taken.
class SampleName : public Component {
 public:
  void Edit();
  void Check(std::string name) { Ask(std::move(name)).Forget(); }

 protected:
  void OnCreate() override { Edit(); }

 private:
  Task<> Ask(std::string name);
  Ref<Object> correct, error, busy, tooShort, taken;
  Ref<Button> next;
  Latest m_asked;
  COMPONENT(SampleName, Component, FIELDS(correct, error, busy, tooShort, taken, next) CALLS(Edit, Check))
};
