#pragma once

/// Makes this folder's screens and components known to templates.
void RegisterSocialClasses();
