#include "engine/ui/driver/RunClient.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <iostream>
#include <malloc.h>
#include <optional>

#include "engine/assets/Content.h"
#include "engine/base/Dates.h"
#include "engine/base/Log.h"
#include "engine/base/MainLoop.h"
#include "engine/base/OutsideTalk.h"
#include "engine/base/Random.h"
#include "engine/base/Threads.h"
#include "engine/device/Alert.h"
#include "engine/device/App.h"
#include "engine/device/Display.h"
#include "engine/input/SystemEvents.h"
#include "engine/objects/TemplateData.h"
#include "engine/render/CardQueue.h"
#include "engine/render/Gpu.h"
#include "engine/render/Loaders.h"
#include "engine/render/Window.h"
#include "engine/ui/AlertWindow.h"
#include "engine/ui/driver/ClientOptions.h"
#include "engine/ui/driver/Driver.h"
#include "engine/ui/driver/FrameTimes.h"

namespace {
using SteadyClock = std::chrono::steady_clock;
constexpr double simulatedFrame = 1 / 60.0;

class ClientProgram {
 public:
  ClientProgram(const std::string& title, ClientOptions options, const std::function<void()>& readAhead)
      : m_options(std::move(options)) {
    RegisterRenderLoaders();
    RegisterTemplateLoaders();
    AddPictures(std::min(float(m_options.width) / 1600, float(m_options.height) / 900));
    AddContent();
    if (readAhead) {
      constexpr double moment = 0.005;  // in seconds: enough to read small files, which say which large ones are needed
      readAhead();
      MainLoop::Get().RunUntil([] { return false; }, moment);
    }
    m_window.emplace(WindowSetup{title, m_options.width, m_options.height, false, m_options.headless});
    if (m_window->headless() && !m_options.headless)
      throw std::runtime_error("There is no display to open a window on. To run without one, add --headless");
    Display().covered = m_options.covered;
    bool isWatched = !m_options.fast && (m_options.driveFile.empty() || m_options.frames);
    if (isWatched && Gpu::IsProcessor())
      Display().quality = 0;  // without a graphics card, smooth movements are worth more than smooth edges
    if (m_options.fast) {
      Clock().Set(Clock().Now());
      Random::SeedShared(1);
    }
  }

  ~ClientProgram() { SetAlertPresenter({}); }

  int Run(const std::function<void(Client&)>& start) {
    SetAlertPresenter(ShowAlert);
    start(m_client);
    Driver driver(m_client, m_options.script);
    Task<> script;
    while (!App().QuitAsked()) {
      Display().watched = !m_options.headless || m_options.driveFile.empty() || driver.WantsPicture() || m_options.frames;
      Display().stale |= driver.WantsPicture();
      Frame();
      if (m_options.driveFile.empty()) continue;
      if (m_options.frames && (m_times.HasBegun() || !m_client.canvases.AreEmpty()))
        m_times.Note(std::chrono::duration<double>(SteadyClock::now() - m_start).count(), driver.Command());
      if (!m_scriptStarted) script = driver.Run();
      m_scriptStarted = true;
      if (script.Done()) App().Quit();
    }
    if (m_options.frames) std::cout << m_times.Text();
    std::string failure = driver.Failure();
    if (!failure.empty()) std::cerr << failure << "\n";
    return failure.empty() ? 0 : 1;
  }

 private:
  void Frame() {
    double seconds =
        m_options.fast ? simulatedFrame : WaitForNextFrame();  // comes first, so that this frame has the latest touches
    if (!ReadSystemEvents(m_client.input)) App().Quit();
    m_client.canvases.SetScreen(m_window->FollowDisplay());
    m_client.world.Frame(seconds);
    if (m_client.canvases.HasDrawnScreen()) m_window->Present();
    BringToCard();
    if (!m_options.fast) return;
    if (std::string partner = OutsideTalk(); !partner.empty())
      throw std::runtime_error("--fast can't be used while the game talks to " + partner + ", which lives by the real clock");
    WaitForWorkers();  // loading takes no simulated time, or each run would be different
    Clock().Advance(TimeSpan::Seconds(simulatedFrame));
  }

  /// Uploads a part of what will be drawn later. It doesn't do so before the first picture, nor in each of several long frames.
  void BringToCard() {
    constexpr std::chrono::milliseconds isLong(20);
    m_cardWaits = !m_cardWaits && SteadyClock::now() - m_lastFrame > isLong;
    if (!m_cardWaits && !m_client.canvases.AreEmpty()) CardQueue::Advance();
  }

  /// Handles what arrives until the next frame is due. Gives the seconds since the last frame.
  double WaitForNextFrame() {
    SteadyClock::time_point due = m_lastFrame + std::chrono::microseconds(1'000'000 / std::max(1, Display().frameRate));
    m_client.world.ReceiveArrivals(std::chrono::duration<double>(due - SteadyClock::now()).count());
    SteadyClock::time_point now = SteadyClock::now();
    return std::chrono::duration<double>(now - std::exchange(m_lastFrame, now)).count();
  }

  ClientOptions m_options;
  std::optional<Window> m_window;
  Client m_client;
  bool m_scriptStarted = false;
  bool m_cardWaits = false;
  SteadyClock::time_point m_start = SteadyClock::now(), m_lastFrame = m_start;
  FrameTimes m_times;
};
}  // namespace

int RunClient(const std::string& title, const std::function<void(Client&)>& start, const std::function<void()>& readAhead) {
  OnMainThread();
  std::signal(SIGPIPE, SIG_IGN);  // or the game would end when nobody reads its output any more
  mallopt(M_MMAP_THRESHOLD,
          1 << 20);  // gives the memory of pictures back to the system at once; by default it would soon be kept
  mallopt(M_TRIM_THRESHOLD, 64 << 20);  // this must be set, too, or memory would be given back and taken again many times a frame
  bool isForPeople = false;
  int code = 1;
  try {
    ClientOptions options(App().arguments);
    isForPeople = !options.headless && options.driveFile.empty() && HasDisplay();
    code = ClientProgram(title, std::move(options), readAhead).Run(start);
  } catch (const std::exception& failure) {
    std::cerr << failure.what() << "\n";
    if (isForPeople) Alert(title, failure.what(), {"OK"}).Forget();
    MainLoop::Get().RunPosted();  // shows the alert
  }
  App().End();
  return code;
}
