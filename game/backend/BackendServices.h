#pragma once

/// Makes the backend's clients known to OnlineServiceFactory. The program calls it once, before the first scene.
void OfferBackendServices();
