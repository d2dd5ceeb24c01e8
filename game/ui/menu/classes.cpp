#include "game/ui/menu/classes.h"

#include "engine/objects/Classes.h"
#include "game/ui/menu/UIClientOffline.h"

void RegisterMenuClasses() { RegisterClasses<UIClientOffline>(); }
