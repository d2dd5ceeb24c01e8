#pragma once
#include <string>

/// Makes the content known that lies beside the program or where the project keeps it, and the templates of the screens.
void AddContent();

/// The lists "NAME.txt" of a folder beside the program, by name: what the build made. False when there is none.
bool AddMadeContent(const std::string& folder);
