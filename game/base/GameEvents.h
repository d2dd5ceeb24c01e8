#pragma once
#include "engine/base/Describe.h"
#include "engine/base/Signal.h"

enum class ConnectionQuality { GOOD = 0, UNRELIABLE = 1, NO_CONNECTION = 2 };
ENUM(ConnectionQuality, GOOD, UNRELIABLE, NO_CONNECTION)

/// Why the connection is lost or bad. The alert shows the text "NET_ERR_" + the name.
enum class NetErrorCode {
  SUCCESS = 0,
  FAILED_TO_CONNECT = 1,  // some step of the start-up has failed
  CONNECTION_TIMEDOUT = 2,
  MULTILOGIN = 3,  // another device has connected with the same account
  DATA_RETRIEVE_ERROR = 4,
  MATCHMAKER_ERROR = 5,
  DISCONNECTED_FROM_GAMESERVER = 6,
  ONLINESERVICE_NET_ERROR = 7,
  ONLINESERVICE_LOGIC_ERROR = 8,
  DISCONNECTED_IN_BACKGROUND = 9,  // the game starts again at once, without an alert
  SOCIAL_UNKNOWN = 10,
  UNKNOWN = 11,  // the menu couldn't start
  SOCIAL_CONNECT_ERROR = 12,
  CATALOG_LOAD_ERROR = 13
};
ENUM(NetErrorCode, SUCCESS, FAILED_TO_CONNECT, CONNECTION_TIMEDOUT, MULTILOGIN, DATA_RETRIEVE_ERROR, MATCHMAKER_ERROR,
     DISCONNECTED_FROM_GAMESERVER, ONLINESERVICE_NET_ERROR, ONLINESERVICE_LOGIC_ERROR, DISCONNECTED_IN_BACKGROUND, SOCIAL_UNKNOWN,
     UNKNOWN, SOCIAL_CONNECT_ERROR, CATALOG_LOAD_ERROR)

/// Steps of the start-up. The loading bar shows how many of them are done.
enum class LoadingMilestones {
  MENU_SCENE = 0,
  LOCALIZATION_ASSETS = 1,
  AUTHENTICATED = 2,
  DATA_RETRIEVED = 3,
  SYSTEM_AVAILABILITY_CHECKED = 4,
  CONTENT_UPDATE = 5,
  GAME_ASSETS = 6
};
ENUM(LoadingMilestones, MENU_SCENE, LOCALIZATION_ASSETS, AUTHENTICATED, DATA_RETRIEVED, SYSTEM_AVAILABILITY_CHECKED,
     CONTENT_UPDATE, GAME_ASSETS)

class IDownloadProgressReporter {
 public:
  virtual ~IDownloadProgressReporter() = default;
  /// A number from 0 to 1.
  virtual float GetDownloadProgress() const = 0;
};

/// Events that everybody in the client may listen to. Listeners stay when the game starts again, and end with their owners.
struct GameEventHub {
  Signal<ConnectionQuality, NetErrorCode> ConnectionQualityChanged;
  Signal<> ClientShowsErrorPopup;
  Signal<> TryShowingRateUsPopup;
  Signal<> TryShowingUserReportPopup;
  Signal<int, Ref<IDownloadProgressReporter>> OnContentUpdateAvailable;  // the first is the download's size in kilobytes
  Signal<> OnTryToDownloadContent;
  Signal<> OnContentUpdated;
  Signal<> OnLoadingScreenReady;  // 1250 ms after the screen has become visible
  Signal<LoadingMilestones> OnGameLoadingMilestoneEvent;
  Signal<> OnRewardsWindowStartedEvent;
  Signal<> OnRewardsWindowEndedEvent;
  Signal<> OnLevelUpWindowStartedEvent;
  Signal<> OnLevelUpWindowEndedEvent;
  Signal<> OnChestOpenWindowStartedEvent;
  Signal<> OnEggWindowStartedEvent;
  Signal<> OnEggWindowEndedWithoutFadeOutEvent;
  Signal<> OnEggWindowEndedEvent;
  Signal<> OnMonsterRecolorWindowEndedEvent;
};

GameEventHub& GameEvents();
/// Removes all listeners, for tests.
void ResetGameEvents();
