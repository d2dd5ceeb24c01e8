#pragma once
#include "engine/ui/ImageEffect.h"
#include "engine/ui/Label.h"
#include "game/base/AudioManager.h"
#include "game/contracts/IGameUIFacade.h"
#include "game/data/UserData.h"
#include "game/ui/framework/prices/UIPriceTag.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/monsters/SkinPurchaseController.h"

/// Lets the player try skins and colours. When it closes, the monster keeps the last ones that the player owns.
class UIMonsterCustomizationTab : public Screen {
 public:
  void OnSkinClicked(const FamilySkinDef* family);
  void OnChromaOptionClicked(int option);
  void OnChromaReRollButtonClicked(int option);
  void OnBuyClicked();

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  void Show(bool cry);
  void ShowSkins();
  void ShowColours();
  /// Shows one of the four colours of the present skin.
  void Wear(int option);
  void OnSkinPurchased();

  Ref<Label> skinName;
  Ref<UIPriceTag> price;
  Ref<Object> skins, colours, buyPanel, plain;
  Template skinTemplate;
  const FamilySkinDef* m_family = nullptr;  // the skin that the player is trying
  MonsterSkinData m_tried, m_worn;
  std::string m_wornSkin;                // the last skin that the player owns, as in m_worn; empty if there is none
  std::map<std::string, int> m_options;  // for each skin the colours that were last chosen
  bool m_isOpen = false;
  Ref<UIMonsterEditorModel> m_model;
  Ref<UserData> m_userData;
  Ref<IGameUIFacade> m_gameUIFacade;
  Ref<Injector> m_injector;
  Ref<SkinPurchaseController> m_skinPurchaseController;
  Ref<AudioManager> m_audio;
  COMPONENT(UIMonsterCustomizationTab, Screen,
            FIELDS(skinName, price, skins, colours, buyPanel, plain, skinTemplate)
                INJECTED(m_model, m_userData, m_gameUIFacade, m_injector, m_skinPurchaseController, m_audio) CALLS(OnBuyClicked))
};

/// Shows a skin. If the player doesn't own it, it has a price.
class UISkinCollectionElementPanel : public Component {
 public:
  void Show(const FamilySkinDef& family, const MonsterSkinData& look, bool owned, bool chosen);
  void OnClick() { object->Above<UIMonsterCustomizationTab>()->OnSkinClicked(m_family); }

 private:
  Ref<Image> head;
  Ref<Object> selection;
  Ref<UIPriceTag> price;
  const FamilySkinDef* m_family = nullptr;
  COMPONENT(UISkinCollectionElementPanel, Component, FIELDS(head, selection, price) CALLS(OnClick))
};

/// Shows one of the four colours: the skin's own, or generated ones.
class UIChromaElementPanel : public Component {
 public:
  void Show(const FamilySkinDef& family, const MonsterData& monster, bool chosen);
  void OnClick() { object->Above<UIMonsterCustomizationTab>()->OnChromaOptionClicked(option); }
  void OnReRollButtonClicked() { object->Above<UIMonsterCustomizationTab>()->OnChromaReRollButtonClicked(option); }

 private:
  int option = 0;
  Ref<Image> head;
  Ref<Object> selection, unknown;
  Ref<UIPriceTag> price;  // is missing for the skin's own colours
  COMPONENT(UIChromaElementPanel, Component,
            FIELDS(option, head, selection, unknown, price) CALLS(OnClick, OnReRollButtonClicked))
};
