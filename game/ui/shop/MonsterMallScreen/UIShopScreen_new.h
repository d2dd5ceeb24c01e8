#pragma once
#include "engine/animation/Tween.h"
#include "engine/base/Turns.h"
#include "engine/objects/TemplateData.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/ScrollView.h"
#include "game/base/AudioManager.h"
#include "game/ui/framework/screens/Screen.h"
#include "game/ui/shop/MonsterMallScreenController.h"

class UIShopScreen_new;

/// The button that leads to a section. It can't be pressed while the player is there.
class UIShopTabButton : public Component {
 public:
  void Initialize(const std::string& name, std::string_view colour, Ref<UIShopScreen_new> screen, int section);
  void SetHere(bool isHere) { object->Get<Button>()->SetInteractable(!isHere); }

 private:
  Ref<Label> nameLabel;
  COMPONENT(UIShopTabButton, Component, FIELDS(nameLabel))
};

/// The monster mall: stalls along a street, in the order of the server's tree.
class UIShopScreen_new : public Screen, public WatchesSize {
 public:
  /// These are called at the beginning and at the end of a purchase.
  void DisableUserInput() { blockingCover->SetActive(true); }
  void EnableUserInput() { blockingCover->SetActive(false); }
  /// Shows stars on a tile that the player has bought.
  void Celebrate(const Object& tile, std::string_view sound);
  void GoToMainDivision(int index);
  /// Goes to the last section.
  void GoToResourcesSection() { GoToMainDivision(int(ContentRoot->childCount()) - 1); }
  /// Asks the server again after the shop couldn't be loaded.
  void TryAgain();
  /// Is called while the player scrolls. The street in the background turns, and the present section's button is marked.
  void OnWalked(Vec2 position);
  void OnResize() override;

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> ShowShop(Task<std::shared_ptr<Shop>> request);
  Task<> Build(std::shared_ptr<Shop> shop, Latest::Ticket newest);
  /// Whether somebody has opened the mall to show its last section. This is only true once.
  bool TakeWish();
  void AddSection(const std::shared_ptr<Element>& node, int index);
  void Add(const std::shared_ptr<Element>& node, Object& parent);
  template <class Tile, class Entry> bool AddTile(const Template& source, const std::shared_ptr<Element>& node, Object& parent);
  Object& Make(const Template& source, Object& parent, const std::string& name);
  std::string_view Colour() const { return colours[size_t(m_section) % colours.size()]; }
  /// Gives the scroll position of a section, from 0 to 1.
  float PlaceOf(int section) const;
  /// Gives the scroll position at which this place of the world is at the left edge.
  float PlaceAt(float left) const;

  struct Standing {
    float place = 0;         // the scroll position, from 0 to 1
    std::string stall = {};  // the name of the stall at the left edge, and how much of it is already hidden
    float way = 0;
  };
  std::vector<Object*> Stalls() const;
  Standing WhereOneStands();
  /// Returns to the same stall after the goods have changed. If the player was going to a section, this goes on.
  void GoBackTo(const Standing& standing);

  Ref<Object> ContentRoot, TabsRoot, loadingCover, blockingCover, closedNote, stars;
  Ref<ScrollView> strip;
  Ref<Object> street;                // turns while the player scrolls
  Vec2 turns{-30, 12};               // its angles at both ends, in degrees
  float height = 640;                // the height for which the templates are made
  float largest = 1.2f;              // stalls are at most so many times larger, on tablets
  std::vector<std::string> colours;  // the colours of awnings and buttons, one for each section
  Template sectionTemplate, tabTemplate, containerTemplate, offerTemplate, smallItemTemplate, bigItemTemplate,
      registrationTemplate;

  std::shared_ptr<Shop> m_shown;  // is null until the whole shop is visible
  int m_section = 0;              // the section that is being built
  Latest m_builds;
  Tween m_walk;
  Standing m_standing;  // where the player stood before the goods were renewed
  int m_goal = -1;      // the section to which m_walk leads
  Ref<Injector> m_sceneInjector;
  Ref<UIShopScreenModel> m_model;
  Ref<IMonsterMallService> m_mall;
  Ref<MonsterMallScreenController> m_controller;
  Ref<AudioManager> m_audio;
  COMPONENT(UIShopScreen_new, Screen,
            FIELDS(ContentRoot, TabsRoot, loadingCover, blockingCover, closedNote, stars, strip, street, turns, height, largest,
                   colours, sectionTemplate, tabTemplate, containerTemplate, offerTemplate, smallItemTemplate, bigItemTemplate,
                   registrationTemplate) INJECTED(m_sceneInjector, m_model, m_mall, m_controller, m_audio)
                CALLS(TryAgain, OnWalked))
};
