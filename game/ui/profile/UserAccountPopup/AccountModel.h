#pragma once
#include "engine/base/Owner.h"

/// The form with which the account's popup begins.
struct UserAccountPopupData : Owner {
  enum class Section { LOGIN, REGISTER };
  Section section = Section::LOGIN;
};
