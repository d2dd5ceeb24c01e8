#include "game/ui/shop/ShopSelectionScreen/ShopSelectionScreen.h"

Task<> ShopSelectionScreen::OnOpen() {
  shops->SetPosition({0, 0});
  return DoneTask();
}
