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

/// A sign that leads to its section, and shows that the player stands there.
class UIShopTabButton : public Component {
 public:
  void Initialize(const std::string& name, std::string_view colour, Ref<UIShopScreen_new> screen, int section);
  void SetHere(bool isHere) { object->Get<Button>()->SetInteractable(!isHere); }

 private:
  Ref<Label> nameLabel;
  COMPONENT(UIShopTabButton, Component, FIELDS(nameLabel))
};

/// The monster mall: stalls along a street. Whatever the server's tree holds stands there, in its order.
class UIShopScreen_new : public Screen, public WatchesSize {
 public:
  /// From a purchase's beginning to its end.
  void DisableUserInput() { blockingCover->SetActive(true); }
  void EnableUserInput() { blockingCover->SetActive(false); }
  /// Something there is the player's now.
  void Celebrate(const Object& tile, std::string_view sound);
  void GoToMainDivision(int index);
  /// The last one.
  void GoToResourcesSection() { GoToMainDivision(int(ContentRoot->childCount()) - 1); }
  /// After a shop that didn't come.
  void TryAgain();
  /// Follows the stalls: the street behind them turns, and the signpost shows where one is.
  void OnWalked(Vec2 position);
  void OnResize() override;

 protected:
  Task<> OnOpen() override;
  void OnClose() override;

 private:
  Task<> ShowShop(Task<std::shared_ptr<Shop>> request);
  Task<> Build(std::shared_ptr<Shop> shop, Latest::Ticket newest);
  /// True once, if whoever led here wants to see the last section.
  bool TakeWish();
  void AddSection(const std::shared_ptr<Element>& node, int index);
  void Add(const std::shared_ptr<Element>& node, Object& parent);
  template <class Tile, class Entry> bool AddTile(const Template& source, const std::shared_ptr<Element>& node, Object& parent);
  Object& Make(const Template& source, Object& parent, const std::string& name);
  std::string_view Colour() const { return colours[size_t(m_section) % colours.size()]; }
  /// Where the section begins, from 0 to 1.
  float PlaceOf(int section) const;
  /// The same for an edge in the world.
  float PlaceAt(float left) const;

  struct Standing {
    float place = 0;         // from 0 to 1
    std::string stall = {};  // before which one stands, and how far along it
    float way = 0;
  };
  std::vector<Object*> Stalls() const;
  Standing WhereOneStands();
  /// Before the same stall, whatever has come and gone; a walk goes on.
  void GoBackTo(const Standing& standing);

  Ref<Object> ContentRoot, TabsRoot, loadingCover, blockingCover, closedNote, stars;
  Ref<ScrollView> strip;
  Ref<Object> street;                // turns with the way
  Vec2 turns{-30, 12};               // its degrees at both ends
  float height = 640;                // of a stall, for which its template is made
  float largest = 1.2f;              // times that, on tablets
  std::vector<std::string> colours;  // of awnings and signs, a section each
  Template sectionTemplate, tabTemplate, containerTemplate, offerTemplate, smallItemTemplate, bigItemTemplate,
      registrationTemplate;

  std::shared_ptr<Shop> m_shown;  // once it stands there whole
  int m_section = 0;              // that is being built
  Latest m_builds;
  Tween m_walk;
  int m_goal = -1;  // the section that it leads to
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
