#pragma once

/// Registers this folder's screens and components, so that templates can name them.
void RegisterSocialClasses();
