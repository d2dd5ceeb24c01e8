#pragma once

/// Sends every log line also to the file "log.txt" in the game's data folder, and names the loggers on the terminal.
/// Only the first call does anything; without it the plain log goes to the terminal alone.
void InitializeLogging();
