#include "game/ui/monsters/TeamEditorScreen/UITeamEditorScreen.h"

#include "game/data/PlayerTeams.h"

void UITeamEditorScreen::OnAwake() {
  for (const Ref<UIMonsterElementPanel>& place : places) {
    place->OnDrop.Connect(this, [this] { ApplyDrop(); });
    place->OnDragBegin.Connect(this, [this] { ShowTargets(true); });
    place->OnDragEnd.Connect(this, [this] { ShowTargets(false); });
  }
  pool->OnPanelDropped.Connect(this, [this] { ApplyDrop(); });
  pool->OnPanelDragged.Connect(this, [this](bool isInTheAir) { ShowTargets(isInTheAir); });
}

void UITeamEditorScreen::OnResize() {
  constexpr float row = 142, usual = 312, roomForThree = 900;  // in units
  int rows = object->rect()->size().y > roomForThree ? 3 : 2;
  float high = usual + row * float(rows - 2);
  shelf->rect()->SetSize(1, high);
  above->rect()->SetInsets(0, 0, 0, high + 10);
  pool->SetCellsPerRow(rows);
  pool->ReloadData(true);
}

void UITeamEditorScreen::ShowTargets(bool shown) {
  for (const Ref<UIMonsterElementPanel>& place : places) place->object->Find("Target")->SetActive(shown);
}

Task<> UITeamEditorScreen::OnOpen() {
  m_userData->OnUserdDataChangedEvent.Connect(this, [this] { Show(); });
  Show();
  return DoneTask();
}

void UITeamEditorScreen::OnClose() { m_userData->OnUserdDataChangedEvent.Disconnect(this); }

void UITeamEditorScreen::OnTeamSwitch(int team) {
  SelectTeam(*m_userData, team);
  Show();
}

void UITeamEditorScreen::PointOut(const MonsterData& member) {
  for (const Ref<UIMonsterElementPanel>& place : places)
    if (place->Monster().get() == &member) place->Greet();
}

void UITeamEditorScreen::Show() {
  auto members = TeamMembers(*m_userData);
  for (size_t i = 0; i < places.size(); i++) {
    auto card = std::make_shared<MonsterCollectionData>();
    card->monster = members[i];
    places[i]->SetData(card).Forget();
  }
  for (size_t i = 0; i < tabs.size(); i++) tabs[i]->SetInteractable(int(i) != m_userData->SelectedTeamIndex);
  pool->InitializePoolView();
}

void UITeamEditorScreen::ApplyDrop() {
  auto members = TeamMembers(*m_userData);
  for (size_t i = 0; i < places.size(); i++) {
    std::shared_ptr<MonsterData> dropped = places[i]->Monster();
    if (!dropped || dropped == members[i]) continue;
    PutIntoTeam(*m_userData, int(i), *dropped);
    places[i]->Greet();
    break;
  }
  Show();
}
