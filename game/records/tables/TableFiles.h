#pragma once
// The tables as files, for people who edit them and for whatever stands in for the backend.
#include <filesystem>

#include "engine/device/Files.h"
#include "game/records/tables/TitleData.h"

/// The whole text; an empty one, with an error in the log, when it can't be read.
std::string ReadFileContents(const std::filesystem::path& path);
/// Below the game's data folder. A failure is only logged.
void WriteToFile(std::string_view name, std::string_view data);

/// The title data as it was last copied from the backend, or as the table files in "tables" have it now. Some tables are
/// compressed then, as the backend does it.
TitleData GetTitleDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);
TitleData GetTitleInternalDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);
