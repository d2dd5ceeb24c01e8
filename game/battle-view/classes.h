#pragma once
/// Makes what is seen and heard of a battle known to templates.
void RegisterBattleView();
