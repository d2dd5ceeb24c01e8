#pragma once
#include <string>
#include <string_view>
#include <vector>

/// A command of a script that plays the game.
struct DriveCommand {
  std::string name;
  std::vector<std::string> words;  // without quotes
  std::string text;                // the whole line, for messages
  std::string place;               // "tools/play.drive:12"
};

/// Reads a script with a command in each line. Remarks begin with #. Throws all mistakes together, one in each line.
///
///   wait "HomeScreen" 20            until a visible object or a scene of that name is there, at most 20 seconds
///   tap "BattleButton"              a name, or a path with slashes where a name isn't unique
///   may "Close"                     taps it, or goes on when that hasn't become possible within three
///   until "EndScreen" 200 "A" "B"   taps these in turn, if they can be tapped, until that shows; at most 200 seconds
///   drag "Card_3" "Slot_1"
///   type "NameField" "Anna"
///   expect "GoldLabel" "1 234"      the text that it shows
///   back
///   key "Keypad3"                   or "Space", or a small character; "Shift+Alt+b" for several
///   random 1000 7                   a thousand taps, drags and back steps with seed 7
///   pause 0.5                       lets so many seconds pass, as until something has come to rest
///   shot home.png                   a picture of the screen
///   tree home.txt                   the visible objects with their texts
///   include tools/lessons.drive     plays that script here
///   check "screens" "RankPopup"     what the program can tell of itself, with words that it understands: see DriveChecks()
///   quit
std::vector<DriveCommand> ReadDriveScript(std::string_view text, const std::string& name);
