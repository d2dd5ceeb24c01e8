#pragma once
#include "engine/base/Turns.h"
#include "engine/ui/Label.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/InputField.h"
#include "game/contracts/IFriendsService.h"
#include "game/contracts/OnlinePlayerInfo.h"
#include "game/data/UserData.h"
#include "game/figures/portraits/PlayerPicture.h"
#include "game/ui/framework/screens/Screen.h"

/// Finds a player by name, and asks them to be a friend.
class UIAddFriendPopUp : public Screen {
 protected:
  Task<> OnOpen() override;
  void OnClose() override { m_searches.Begin(); }

 private:
  void FindPlayer(std::string name) { Find(std::move(name)).Forget(); }
  void AddFriend() { Add().Forget(); }
  Task<> Find(std::string name);
  Task<> Add();
  /// Nothing is found, nothing is wrong, nothing is under way.
  void Clear();
  void ShowFound(const OnlinePlayerInfo& player);
  void ShowError(const char* key);
  /// The text of the toast that tells what came of the request.
  static Task<std::string> Send(Ref<IFriendsService> friends, std::string playerId, std::string displayName);

  Ref<InputField> m_search;
  Ref<Object> m_result;  // who was found: picture, name, and a mark that all is well
  Ref<Label> m_resultName;
  Ref<PlayerPicture> m_resultPicture;
  Ref<Object> m_error;
  Ref<Label> m_errorText;
  Ref<Object> m_spinner;
  Ref<Button> m_addButton;
  Latest m_searches;  // a request and each closing count as one, too
  std::optional<Friend> m_found;
  Ref<IFriendsService> m_friendsService;
  Ref<UserData> m_userData;
  COMPONENT(UIAddFriendPopUp, Screen,
            FIELDS(m_search, m_result, m_resultName, m_resultPicture, m_error, m_errorText, m_spinner, m_addButton)
                INJECTED(m_friendsService, m_userData) CALLS(FindPlayer, AddFriend))
};
