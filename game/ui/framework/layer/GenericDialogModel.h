#pragma once
#include <functional>

#include "engine/base/Owner.h"
#include "engine/render/text/TextLayout.h"

class IScreen;

/// What the generic dialog shows. The permanent layer has one, and the menu's own shadows it there.
class GenericDialogModel : public Owner {
 public:
  std::string Title;
  std::string Message;
  std::function<void(bool ok, Ref<IScreen> dialog)> OnDone;  // none: a notice with one button
  TextAlign Alignment = TextAlign::Left;
};
