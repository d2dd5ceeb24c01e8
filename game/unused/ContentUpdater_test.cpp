#include "game/unused/ContentUpdater.h"

#include <map>

#include "engine/assets/AssetStore.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/testing/Await.h"
#include "engine/testing/HttpServer.h"
#include "engine/testing/Testing.h"

namespace {
/// A web server with three files, whose sizes are those in the catalogue.
struct ContentUpdaterTest : testing::Test {
  std::map<std::string, std::string> pages;  // by their path; changes only between requests
  RemoteCatalog catalog{1, {}};
  HttpServer server{[this](const std::string& request) {
    size_t start = request.find(' ') + 1;
    auto page = pages.find(request.substr(start, request.find(' ', start) - start));
    return page == pages.end() ? HttpReply(404, "") : HttpReply(200, page->second);
  }};
  Owned<ContentUpdater> updater = Make<ContentUpdater>(server.Url("/game/catalog.json"));

  ContentUpdaterTest() {
    RemoteContent::ClearCache();
    for (std::string address : {"arena/One", "arena/Two", "arena/Three"}) {
      std::string bytes = address + std::string(1000 - address.size(), '.'), hash = ToHex(Sha256(bytes));
      catalog.Files.push_back({address, "scene", hash, bytes.size()});
      pages["/game/" + hash] = bytes;
    }
    Publish();
  }
  ~ContentUpdaterTest() { RemoteContent::ClearCache(); }
  void Publish() { pages["/game/catalog.json"] = WriteJson(catalog).Text(); }
  std::optional<ContentUpdateInfo> Check() { return Await(updater->CheckRemoteContentUpdate()); }
};
}  // namespace

TEST_F(ContentUpdaterTest, FetchesWhatIsMissingAndOnlyThat) {
  ExpectLog("Load the remote catalog before checking for updates");
  EXPECT_FALSE(Check());
  ASSERT_TRUE(Await(updater->LoadRemoteContentCatalog()));
  std::optional<ContentUpdateInfo> info = Check();
  ASSERT_TRUE(info);
  EXPECT_EQ(info->totalDownloadSizeKb, 3);
  EXPECT_EQ(info->keysToUpdate, (std::vector<std::string>{"arena/One", "arena/Two", "arena/Three"}));

  EXPECT_EQ(updater->GetDownloadProgress(), 0);
  EXPECT_TRUE(Await(updater->DownloadContent(*info)));
  EXPECT_EQ(updater->GetDownloadProgress(), 1);
  const CatalogueEntry* entry = Assets().catalogue.Find("arena/Two", {"scene"});
  ASSERT_TRUE(entry);
  EXPECT_TRUE(ReadFile(entry->file).starts_with("arena/Two"));

  info = Check();
  EXPECT_TRUE(info && info->keysToUpdate.empty());
  ExpectLog("Nothing to download");
  EXPECT_TRUE(Await(updater->DownloadContent(*info)));
  updater->DeleteAllCachedData();
  EXPECT_EQ(Check()->keysToUpdate.size(), 3u);
}

TEST_F(ContentUpdaterTest, TakesNothingThatIsNotWhatTheCatalogSays) {
  pages["/game/" + catalog.Files[1].Sha256] = "something else";
  ASSERT_TRUE(Await(updater->LoadRemoteContentCatalog()));
  EXPECT_FALSE(Await(updater->DownloadContent(*Check())));
  EXPECT_EQ(Check()->keysToUpdate, std::vector<std::string>{"arena/Two"});
  EXPECT_EQ(updater->GetDownloadProgress(), 0);

  catalog.Files[0].Sha256 = "../../settings";
  Publish();
  ExpectLog("has no SHA-256");
  EXPECT_FALSE(Await(updater->LoadRemoteContentCatalog()));
}

TEST_F(ContentUpdaterTest, NoticesANewerCatalog) {
  ASSERT_TRUE(Await(updater->LoadRemoteContentCatalog()));
  catalog.Version = 2;
  catalog.Files.resize(1);
  Publish();
  EXPECT_EQ(Check()->keysToUpdate.size(), 1u);
}
