#pragma once

/// Registers the backend's clients at OnlineServiceFactory. The program calls this once, before the first scene.
void OfferBackendServices();
