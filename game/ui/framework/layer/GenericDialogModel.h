#pragma once
#include <functional>

#include "engine/base/Owner.h"
#include "engine/render/text/TextLayout.h"

class IScreen;

/// What the message box shows. The menu has a model of its own, which it uses instead of that for all scenes.
class GenericDialogModel : public Owner {
 public:
  std::string Title;
  std::string Message;
  std::function<void(bool ok, Ref<IScreen> dialog)> OnDone;  // if it is empty, there is only one button
  TextAlign Alignment = TextAlign::Left;
};
