#include "game/base/StringValidator.h"

#include "engine/testing/Testing.h"

TEST(StringValidators, KeepLettersDigitsAndSpaces) {
  struct Case {
    const char *typed, *kept;
  };
  for (Case c : {Case{"Rex 2", "Rex 2"},
                 {"Re\U0001F409x", "Rex"},
                 {"Mary-Ann", "MaryAnn"},
                 {"!?", ""},
                 {"", ""},
                 {"Żółć Ärger", "Żółć Ärger"},
                 {"a\tb\nc", "abc"},
                 {"\U0001D400bc", "bc"},
                 {"\u9F8D", ""}})
    EXPECT_EQ(StringValidator::RemoveEmojisAndInvalidCharacters(c.typed), c.kept) << c.typed;
}
