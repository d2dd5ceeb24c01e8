#pragma once

/// Makes this module's classes known to templates.
void RegisterUi();
