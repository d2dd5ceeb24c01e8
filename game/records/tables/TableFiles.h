#pragma once
// The tables as files, for people who edit them and for servers that replace the backend.
#include <filesystem>

#include "engine/device/Files.h"
#include "game/records/tables/TitleData.h"

/// Gives the whole text. If the file can't be read, the log reports it, and the text is empty.
std::string ReadFileContents(const std::filesystem::path& path);
/// Writes a file in the game's data folder. If that fails, only the log tells it.
void WriteToFile(std::string_view name, std::string_view data);

/// Gives the title data as it was last copied from the backend, or made from the files in "tables". Some tables are compressed,
/// as in the backend.
TitleData GetTitleDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);
TitleData GetTitleInternalDataDictionaryFromFiles(const std::filesystem::path& content, bool ignoreCache = false);
