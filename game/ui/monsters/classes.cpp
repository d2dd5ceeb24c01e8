#include "game/ui/monsters/classes.h"

#include "game/ui/framework/registry/RegisterScreen.h"
#include "game/ui/monsters/MonsterAttributesScreen/UIMonsterAttributesTab.h"
#include "game/ui/monsters/MonsterCustomizationScreen/UIMonsterCustomizationTab.h"
#include "game/ui/monsters/MonsterEditorScreen/UIMonsterEditorPopup.h"
#include "game/ui/monsters/MonsterEvolutionWindow/UIMonsterEvolutionWindow.h"
#include "game/ui/monsters/MonsterInfoScreen/UIMonsterInfoTab.h"
#include "game/ui/monsters/MonsterLevelUpWindow/UILevelUpWindow.h"
#include "game/ui/monsters/MonsterNicknameSelectionPopup/UIMonsterNicknameSelectionPopup.h"
#include "game/ui/monsters/MonsterRecolorWindow/UIMonsterRecolorWindow.h"
#include "game/ui/monsters/MonsterSamples.h"
#include "game/ui/monsters/MonsterSkillsScreen/UIMonsterSkillsTab.h"
#include "game/ui/monsters/MonsterStyleScreen/UIMonsterStyleTab.h"
#include "game/ui/monsters/ReRollConfirmationPopup/UIReRollConfirmationPopup.h"
#include "game/ui/monsters/SkillInfoPopup/UISkillInfoPopup.h"
#include "game/ui/monsters/SkinBuyConfirmationPopup/UISkinBuyConfirmationPopup.h"
#include "game/ui/monsters/TeamDetailsViewer/UITeamViewer.h"
#include "game/ui/monsters/TeamEditorScreen/UITeamEditorScreen.h"

void RegisterMonsterScreens() {
  RegisterClasses<UIMonsterElementPanel, MonsterPoolCell,
                  UISkillCollectionElementPanel>();  // cards of several kinds: each sets its own parts
  RegisterScreen<UITeamEditorScreen, UIMonsterPoolPanel>("TeamEditorScreen", SampleTeams);
  RegisterScreen<UIMonsterEditorPopup>("MonsterEditorScreen", SampleEditor);
  RegisterScreen<UIMonsterInfoTab>("MonsterInfoScreen", SampleEditor);
  RegisterScreen<UIMonsterAttributesTab, UIAttributePanel>("MonsterAttributesScreen", SampleEditor);
  RegisterScreen<UIMonsterSkillsTab>("MonsterSkillsScreen", SampleEditor);
  RegisterScreen<UIMonsterStyleTab, UIStyleElementPanel>("MonsterStyleScreen", SampleEditor);
  RegisterScreen<UIMonsterCustomizationTab, UISkinCollectionElementPanel, UIChromaElementPanel>("MonsterCustomizationScreen",
                                                                                                SampleEditor);
  RegisterScreen<UILevelUpWindow>("MonsterLevelUpWindow", SampleLevelUp);
  RegisterScreen<UIMonsterEvolutionWindow>("MonsterEvolutionWindow", SampleEvolution);
  RegisterScreen<UIMonsterRecolorWindow>("MonsterRecolorWindow", SampleRecolour);
  RegisterScreen<UISkillInfoPopup>("SkillInfoPopup", SampleSkill);
  RegisterScreen<UITeamViewer, UIMonsterDetailsPanel>("TeamDetailsViewer", SampleTeams);
  RegisterScreen<UIMonsterNicknameSelectionPopup>("MonsterNicknameSelectionPopup", SampleNickname);
  RegisterScreen<UIReRollConfirmationPopup>("ReRollConfirmationPopup", SampleReRoll);
  RegisterScreen<UISkinBuyConfirmationPopup>("SkinBuyConfirmationPopup", SampleSkinPurchase);
}
