#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/IOnlineService.h"
#include "game/data/UserData.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/screens/Screen.h"

/// Searches for a player by the name, and sends a friend request.
class UIAddFriendPopUp : public Screen {
 protected:
  Task<> OnOpen() override;
  void OnClose() override { m_searches.Begin(); }

 private:
  void FindPlayer(std::string name) { Find(std::move(name)).Forget(); }
  void AddFriend() { Add().Forget(); }
  Task<> Find(std::string name);
  Task<> Add();
  /// Hides results, errors and the waiting icon.
  void Clear();
  void ShowFound(const OnlinePlayerInfo& player);
  void ShowError(const char* key);
  /// Sends the request, and gives the text of the toast that tells the result.
  static Task<std::string> Send(Ref<IFriendsService> friends, std::string playerId, std::string displayName);

  Ref<InputField> m_search;
  Ref<Object> m_result;  // shows the player who was found, with picture and name
  Ref<Label> m_resultName;
  Ref<PlayerPicture> m_resultPicture;
  Ref<Object> m_error;
  Ref<Label> m_errorText;
  Ref<Object> m_spinner;
  Ref<Button> m_addButton;
  Latest m_searches;  // a new search, a request and closing the popup make older answers invalid
  std::optional<Friend> m_found;
  Ref<IFriendsService> m_friendsService;
  Ref<IOnlineService> m_onlineService;
  Ref<UserData> m_userData;
  COMPONENT(UIAddFriendPopUp, Screen,
            FIELDS(m_search, m_result, m_resultName, m_resultPicture, m_error, m_errorText, m_spinner, m_addButton)
                INJECTED(m_friendsService, m_onlineService, m_userData) CALLS(FindPlayer, AddFriend))
};
