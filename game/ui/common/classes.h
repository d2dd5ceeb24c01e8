#pragma once

/// Registers this folder's components, so that templates can name them.
void RegisterCommonUi();
