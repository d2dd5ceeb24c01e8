#pragma once

/// Makes this folder's classes known to templates.
void RegisterFigureClasses();
