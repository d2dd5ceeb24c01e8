#pragma once
// The table of all settings: SETTING(type, name, default, remote key, meaning). GameConfig declares them from it, and the command
// line's --set and --help read it. If a setting has a remote key, the remote configuration may overwrite it.
// clang-format off
#define GAME_SETTINGS(SETTING) \
  /* Backend and service selection */ \
  SETTING(std::string, ONLINE_SERVICE_NAME, "PLAYFAB_SERVICE", "", "which backend client to create; one of the next three names") \
  SETTING(std::string, PLAYFAB_SERVICE_NAME, "PLAYFAB_SERVICE", "", "name of the hosted-backend client") \
  SETTING(std::string, FAKE_SERVICE_NAME, "FAKE_SERVICE", "", "name of the offline substitute") \
  SETTING(std::string, TEST_SERVICE_NAME, "TEST_SERVICE", "", "name of the test variant") \
  SETTING(std::string, CUSTOM_ID, "", "", "text appended to the stored custom player id at login") \
  SETTING(std::string, TITLE_ID, "VORN", "TITLE_ID_{version}", "backend title used by this build") \
  SETTING(std::string, BETA_TITLE_ID, "VORNB", "BETA_TITLE_ID", "title that marks a beta build") \
  SETTING(std::string, BACKEND_ADDRESS, "", "", "where the backend answers, if not at its title's own host: http://127.0.0.1:8100") \
  SETTING(int, ENABLE_PLAYFAB_HTTP_LOGS, 0, "", "1: backend requests are logged") \
  SETTING(std::string, PROFILE_PICTURE_SERVICE_NAME, "BACKEND", "", "BACKEND, or FILE to keep profile pictures only on this device") \
  SETTING(int, OVERRIDE_PROFILE_PICTURE_SERVICE_UPLOAD_URL, 0, "", "1: keep the built-in upload address") \
  SETTING(std::string, PROFILE_PICTURE_SERVICE_UPLOAD_URL, "https://pictures.vornhelm.example/api/Upload", "PROFILE_PICTURE_SERVICE_UPLOAD_URL", "where profile pictures are uploaded") \
  SETTING(std::string, MATCHMAKING_SERVICE_NAME, "VRX_MM_SERVICE", "", "which matchmaking service to create") \
  SETTING(std::string, SYSTEM_STATUS, "OK", "SYSTEM_STATUS", "\"Updating\" stops the start-up") \
  SETTING(std::string, CATALOG_VERSION, "Test_2", "", "catalog version requested from the backend") \
  /* Servers, addresses and network timing */ \
  SETTING(int, OVERRIDE_MATCHMAKING_ADDRESS, 0, "", "1: keep the matchmaker's built-in address") \
  SETTING(std::string, MATCHMAKING_SERVICE_ADDRESS, "", "matchmakerIP", "matchmaker host") \
  SETTING(int, MATCHMAKING_SERVICE_PORT, 5000, "", "matchmaker HTTP port") \
  SETTING(int, OVERRIDE_SOCIAL_ADDRESS, 0, "", "1: keep the social server's built-in address") \
  SETTING(std::string, SOCIAL_SERVER_IP, "", "socialServerIP", "social server host") \
  SETTING(int, SOCIAL_SERVER_PORT, 14242, "", "social server TCP port") \
  SETTING(float, SOCIAL_CONN_TIMEOUT, 26, "SOCIAL_CONN_TIMEOUT", "social client connection time-out, seconds") \
  SETTING(float, SOCIAL_PING_TIMEOUT, 5, "SOCIAL_PING_TIMEOUT", "social client ping interval, seconds") \
  SETTING(int, OVERRIDE_CDN_URL, 0, "", "1: keep the content network's built-in address") \
  SETTING(std::string, CDN_URL, "", "CDN_URL", "content network address") \
  SETTING(int, DISABLE_CDN, 0, "", "content network switch") \
  SETTING(uint32_t, GAME_SERVER_CONN_TIMEOUT, 4000, "GAME_SERVER_CONN_TIMEOUT", "game-server connection time-out, milliseconds") \
  SETTING(uint32_t, GAME_SERVER_PING_TIMEOUT, 350, "GAME_SERVER_PING_TIMEOUT", "game-server ping time-out, milliseconds") \
  SETTING(int, ENTITY_SEND_RATE_MS, 100, "", "battle entity send interval, milliseconds") \
  SETTING(int, MONSTER_SYNC_INTERVAL_MS, 100, "MONSTER_SYNC_INTERVAL_MS", "interval of a battle monster's state synchronisation, milliseconds") \
  SETTING(uint16_t, GAME_SERVER_MAX_SENT_MESSAGE_QUEUE_SIZE, 300, "", "outgoing message queue limit") \
  SETTING(uint32_t, PING_COUNT_PER_REGION, 3, "PING_COUNT_PER_REGION", "pings per region of the latency probe") \
  SETTING(uint32_t, LATENCY_EVAL_INTERVAL_HOURS, 48, "LATENCY_EVAL_INTERVAL_HOURS", "an older regional latency measurement is made again, hours") \
  SETTING(std::vector<RegionDef>, REGION_DEFS, {}, "REGION_DEFS", "regions and echo endpoints of the latency probe, as JSON") \
  SETTING(std::string, GAME_SERVER_REGION_CODE, "eu-west-3", "", "default region code") \
  SETTING(int16_t, ROOM_MAX_PLAYERS, 2, "", "players per battle room") \
  SETTING(float, MATCH_TICKET_CLIENT_EXPIRATION, 360, "", "how long an interrupted battle may be rejoined, seconds") \
  /* Battle and monsters */ \
  SETTING(int, BATTLE_TIMER, 1, "", "battle timer switch") \
  SETTING(float, TOTAL_CHANGE_TIME, 2.2, "GAMEPLAY_CONFIG.TOTAL_CHANGE_TIME", "duration of a monster swap, seconds") \
  SETTING(float, TOTAL_SPAWN_TIME, 1, "", "duration of a monster's entry, seconds") \
  SETTING(float, TOTAL_SPAWN_KO_TIME, 1.5, "", "duration of a monster's entry after a knock-out, seconds") \
  SETTING(float, PATIENT_STYLE_TIMER, 15, "GAMEPLAY_CONFIG.PATIENT_STYLE_TIMER", "trigger time of the time-based battle style, seconds") \
  SETTING(bool, DISABLE_BOTS_ALLOWED, true, "DISABLE_BOTS_ALLOWED", "the home screen offers the switch that refuses bots") \
  SETTING(int, BOT_SKIN_PROBABILITY, 50, "", "percent") \
  SETTING(int, BOT_RECOLOR_PROBABILITY, 50, "", "percent") \
  SETTING(std::string, MONSTER_ID_PREFIX, "Monster_", "", "prefix of a monster's item id in inventory and catalog") \
  SETTING(int, MONSTER_MAXLEVEL, 10, "", "highest monster level") \
  /* Economy, timers and prompts */ \
  SETTING(int, BATTLE_CHEST_OPENTIME_MINUTES, 120, "", "unlock time of a battle chest, minutes") \
  SETTING(int, GEMS_PRICE_PER_HOUR, 6, "", "gems per started hour to finish a chest or egg early") \
  SETTING(int, KO_CHEST_PERIOD, 12, "", "period of the daily knock-out chest, hours") \
  SETTING(int, AD_CHEST_TIME_HOURS, 24, "AD_CHEST_TIME_HOURS", "hours") \
  SETTING(int, BODYLAB_PRICE_GEMS, 100, "", "gems") \
  SETTING(bool, SHOP_ENABLED_IOS, false, "SHOP_ENABLED_IOS", "store purchases on the Apple platform") \
  SETTING(std::optional<ShowRatePopupConfig>, SHOW_RATE_POPUP_CONFIG, {}, "SHOW_RATE_POPUP_CONFIG", "when and which rate-us prompt to show, as JSON") \
  /* What leaves the device. Tokens are secrets. */ \
  SETTING(std::string, ATTRIBUTION_APP_TOKEN, "", "", "names the game at the attribution service") \
  SETTING(std::string, AD_CLICK_EVENT_TOKEN, "", "", "names an event there, like the next seven") \
  SETTING(std::string, AD_VIEW_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, COMPLETE_REGISTRATION_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, NON_TUTORIAL_BATTLE_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, NON_TUTORIAL_EGG_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, NON_TUTORIAL_KO_BOX_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, PURCHASE_EVENT_TOKEN, "", "", "") \
  SETTING(std::string, TUTORIAL_COMPLETED_EVENT_TOKEN, "", "", "") \
  /* The community's pages; without an address the player is told that one opens soon */ \
  SETTING(std::string, DISCORD_URL, "", "", "invitation to the community's chat") \
  SETTING(std::string, INSTAGRAM_URL, "", "", "the game's page there") \
  SETTING(std::string, FACEBOOK_URL, "", "", "the game's page there") \
  SETTING(std::string, TWITTER_URL, "", "", "the game's page there") \
  /* Developer and logging switches */ \
  SETTING(int, DEBUG_SHOWPERF, 0, "", "non-zero shows the performance overlay") \
  SETTING(int, SHOW_NETDEBUG, 0, "", "network debug switch") \
  SETTING(int, ENABLE_SOCIAL_LOGS, 0, "", "social client log switch") \
  SETTING(int, FPS_LOG_INTERVAL, -1, "", "frame-rate log interval") \
  SETTING(int, SERVER_METRICS_LOG_INTERVAL, -1, "", "server metrics log interval") \
  SETTING(std::string, LOG_FILTER_TYPE, "Log", "", "least engine log level: Error, Assert, Warning, Log or Exception") \
  SETTING(int, ENABLE_CONSOLE, 0, "", "1: the debug console is shown") \
  SETTING(std::string, TEAMS_JSON_PATH, "Assets/Data/monsterTeams.json", "", "teams file of the offline substitute")
// clang-format on
