#pragma once
/// Registers the components that show a battle, so that templates can name them.
void RegisterBattleView();
