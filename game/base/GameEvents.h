#pragma once
#include "engine/base/Describe.h"
#include "engine/base/Signal.h"

enum class ConnectionQuality { GOOD = 0, UNRELIABLE = 1, NO_CONNECTION = 2 };
ENUM(ConnectionQuality, GOOD, UNRELIABLE, NO_CONNECTION)

/// The cause of a connection-quality event; the error alert shows the text "NET_ERR_" + its name.
enum class NetErrorCode {
  SUCCESS = 0,
  FAILED_TO_CONNECT = 1,  // any failed start-up chain
  CONNECTION_TIMEDOUT = 2,
  MULTILOGIN = 3,  // the account connected from another device
  DATA_RETRIEVE_ERROR = 4,
  MATCHMAKER_ERROR = 5,
  DISCONNECTED_FROM_GAMESERVER = 6,
  ONLINESERVICE_NET_ERROR = 7,
  ONLINESERVICE_LOGIC_ERROR = 8,
  DISCONNECTED_IN_BACKGROUND = 9,  // restarts at once, without an alert
  SOCIAL_UNKNOWN = 10,
  UNKNOWN = 11,  // a failed menu start-up
  SOCIAL_CONNECT_ERROR = 12,
  CATALOG_LOAD_ERROR = 13
};
ENUM(NetErrorCode, SUCCESS, FAILED_TO_CONNECT, CONNECTION_TIMEDOUT, MULTILOGIN, DATA_RETRIEVE_ERROR, MATCHMAKER_ERROR,
     DISCONNECTED_FROM_GAMESERVER, ONLINESERVICE_NET_ERROR, ONLINESERVICE_LOGIC_ERROR, DISCONNECTED_IN_BACKGROUND, SOCIAL_UNKNOWN,
     UNKNOWN, SOCIAL_CONNECT_ERROR, CATALOG_LOAD_ERROR)

/// Steps of the start-up; the loading bar shows the share of them reached.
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
  /// From 0 to 1.
  virtual float GetDownloadProgress() const = 0;
};

/// The client's global events. Listeners survive restarts of the game and end with their owners.
struct GameEventHub {
  Signal<ConnectionQuality, NetErrorCode> ConnectionQualityChanged;
  Signal<> ClientShowsErrorPopup;
  Signal<> TryShowingRateUsPopup;
  Signal<> TryShowingUserReportPopup;
  Signal<int, Ref<IDownloadProgressReporter>> OnContentUpdateAvailable;  // download size in kilobytes
  Signal<> OnTryToDownloadContent;
  Signal<> OnContentUpdated;
  Signal<> OnLoadingScreenReady;  // 1250 ms after it became visible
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
/// Drops all listeners, for tests.
void ResetGameEvents();
