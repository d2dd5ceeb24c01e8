#pragma once

/// Makes this module's classes known to templates, and the entries `clip` and `machine`.
void RegisterAnimation();
