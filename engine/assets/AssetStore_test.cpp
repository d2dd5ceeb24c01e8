#include "engine/assets/AssetStore.h"

#include <filesystem>
#include <fstream>
#include <unistd.h>

#include "engine/base/MainLoop.h"
#include "engine/base/Threads.h"
#include "engine/testing/Testing.h"

namespace {
/// An asset whose text names others: each word is an address. It is ready when they are.
struct Note {
  std::vector<Asset<Note>> others;
  std::string missing;
  static inline int living = 0;
  Note() { living++; }
  ~Note() { living--; }
};

Task<std::shared_ptr<Note>> MakeNote(std::string text, AssetFile, AssetLoad load) {
  if (text.starts_with("broken")) throw std::runtime_error("unreadable");
  auto note = std::make_shared<Note>();
  std::istringstream words(text);
  for (std::string word; words >> word;) {
    Asset<Note> other = load.Need<Note>(word);
    co_await other.Loaded();
    if (!other) note->missing += other.failure();
    note->others.push_back(other);
  }
  co_return note;
}

struct AssetStoreTest : testing::Test {
  std::filesystem::path folder = std::filesystem::temp_directory_path() / ("assets" + std::to_string(getpid()));
  AssetStore store;
  std::atomic<int> reads = 0;

  AssetStoreTest() {
    std::filesystem::create_directories(folder / "sub");
    Write("a.note", "sub/b sub/c");
    Write("sub/b.note", "sub/c");
    Write("sub/c.note", "");
    Write("self.note", "loop");
    Write("loop.note", "self");
    Write("bad.note", "broken");
    Write("catalogue.txt",
          "# kind address file\nnote letters/1 bad.note labels=letters\nnote letters/2 sub/c.note labels=x,letters\n");
    store.AddLoader<Note, std::string>(
        {"note"},
        [this](const AssetFile& file) {
          reads++;
          return file.bytes;
        },
        MakeNote);
    store.catalogue.AddFolder(folder);
  }
  ~AssetStoreTest() { std::filesystem::remove_all(folder); }
  void Write(const std::string& name, const std::string& text) { std::ofstream(folder / name) << text; }
  template <class T> void Finish(const Task<T>& task) {
    ASSERT_TRUE(MainLoop::Get().RunUntil([&] { return task.Done(); }, 10));
  }
};
}  // namespace

TEST_F(AssetStoreTest, OneLoadServesAllAndTheLastHolderReleases) {
  Asset<Note> first = store.Load<Note>("a"), second = store.Load<Note>("a");
  EXPECT_EQ(first.status(), AssetStatus::Loading);
  EXPECT_EQ(first, second);
  Finish(first.Loaded());
  EXPECT_EQ(first->others.size(), 2u);
  EXPECT_EQ(Note::living, 3);
  EXPECT_TRUE(store.Load<Note>("sub/c").Loaded().Done());  // it is already loaded
  first = second = {};
  EXPECT_EQ(Note::living, 0);
}

TEST_F(AssetStoreTest, AtOnceAlsoWhileItIsLoading) {
  Asset<Note> later = store.Load<Note>("a");
  Asset<Note> now = store.Now<Note>("a");
  EXPECT_TRUE(now);
  EXPECT_EQ(now, later);
  Note* value = now.Get();
  Task<> worker = OnWorker([] {});
  Finish(worker);
  MainLoop::Get().RunFrame(0);
  EXPECT_EQ(now.Get(), value);
  EXPECT_EQ(reads, 3);  // each file was read once
}

TEST_F(AssetStoreTest, FailuresAreStates) {
  EXPECT_EQ(store.Load<Note>("../../etc/passwd").status(), AssetStatus::Invalid);
  Asset<Note> bad = store.Load<Note>("bad");
  Finish(bad.Loaded());
  EXPECT_EQ(bad.status(), AssetStatus::Failed);
  EXPECT_EQ(bad.failure(), "unreadable");
  for (bool now : {false, true}) {
    Asset<Note> self = now ? store.Now<Note>("self") : store.Load<Note>("self");
    Finish(self.Loaded());
    ASSERT_TRUE(self);
    EXPECT_EQ(self->others[0]->missing, "\"self\" would need itself");
  }
}

TEST_F(AssetStoreTest, LabelsLeaveOutWhatFails) {
  ExpectLog("loading letters/1 failed: unreadable");
  auto letters = store.LoadAll<Note>("letters");
  Finish(letters);
  ASSERT_EQ(letters.Get().size(), 1u);
  EXPECT_EQ(letters.Get()[0].address(), "letters/2");
  EXPECT_EQ(store.AllNow<Note>("sub/").size(), 2u);
}
