#include "game/ui/monsters/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/monsters/MonsterAttributesScreen/UIMonsterAttributesTab.h"
#include "game/ui/monsters/MonsterControllersInstaller.h"
#include "game/ui/monsters/MonsterCustomizationScreen/UIMonsterCustomizationTab.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"
#include "game/ui/monsters/MonsterEvolutionWindow/UIMonsterEvolutionWindow.h"
#include "game/ui/monsters/MonsterInfoScreen/UIMonsterInfoTab.h"
#include "game/ui/monsters/MonsterLevelUpWindow/UILevelUpWindow.h"
#include "game/ui/monsters/MonsterNicknameSelectionPopup/UIMonsterNicknameSelectionPopup.h"
#include "game/ui/monsters/MonsterRecolorWindow/UIMonsterRecolorWindow.h"
#include "game/ui/monsters/MonsterSkillsScreen/UIMonsterSkillsTab.h"
#include "game/ui/monsters/MonsterStyleScreen/UIMonsterStyleTab.h"
#include "game/ui/monsters/ReRollConfirmationPopup/UIReRollConfirmationPopup.h"
#include "game/ui/monsters/SkillInfoPopup/UISkillInfoPopup.h"
#include "game/ui/monsters/SkinBuyConfirmationPopup/UISkinBuyConfirmationPopup.h"
#include "game/ui/monsters/TeamDetailsViewer/UITeamViewer.h"
#include "game/ui/monsters/TeamEditorScreen/UITeamEditorScreen.h"

void RegisterMonsterScreens() {
  RegisterClasses<MonsterControllersInstaller>();
  RegisterClasses<UIMonsterElementPanel, MonsterPoolCell,
                  UISkillCollectionElementPanel>();  // several kinds of cards use these, and don't set all members
  RegisterTopScreen<UITeamEditorScreen, UIMonsterPoolPanel>("TeamEditorScreen");
  RegisterTopScreen<UIMonsterEditorPopup>("MonsterEditorScreen");
  RegisterScreen<UIMonsterInfoTab>("MonsterInfoScreen");
  RegisterScreen<UIMonsterAttributesTab, UIAttributePanel>("MonsterAttributesScreen");
  RegisterScreen<UIMonsterSkillsTab>("MonsterSkillsScreen");
  RegisterScreen<UIMonsterStyleTab, UIStyleElementPanel>("MonsterStyleScreen");
  RegisterScreen<UIMonsterCustomizationTab, UISkinCollectionElementPanel, UIChromaElementPanel>("MonsterCustomizationScreen");
  RegisterScreen<UILevelUpWindow>("MonsterLevelUpWindow");
  RegisterScreen<UIMonsterEvolutionWindow>("MonsterEvolutionWindow");
  RegisterScreen<UIMonsterRecolorWindow>("MonsterRecolorWindow");
  RegisterScreen<UISkillInfoPopup>("SkillInfoPopup");
  RegisterScreen<UITeamViewer, UIMonsterDetailsPanel>("TeamDetailsViewer");
  RegisterScreen<UIMonsterNicknameSelectionPopup>("MonsterNicknameSelectionPopup");
  RegisterScreen<UIReRollConfirmationPopup>("ReRollConfirmationPopup");
  RegisterScreen<UISkinBuyConfirmationPopup>("SkinBuyConfirmationPopup");
}
