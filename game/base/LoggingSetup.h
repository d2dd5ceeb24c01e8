#pragma once

/// Writes the log also to "log.txt" in the game's data folder, and names each line's logger on the terminal. Only the first call
/// has an effect. Without it the log goes only to the terminal.
void InitializeLogging();
