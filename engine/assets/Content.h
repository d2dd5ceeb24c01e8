#pragma once
#include <string>

/// Adds the content folder and the templates of all screens to the catalogue.
void AddContent();

/// Adds pictures or sounds that the build has made. The folder lies beside the program, and has lists "NAME.txt". False if it has
/// none.
bool AddMadeContent(const std::string& folder);
