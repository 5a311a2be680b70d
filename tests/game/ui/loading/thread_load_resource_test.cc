/*
 * Loads two archives through the loader and checks which atlas the pictures land in, what the
 * returned hints are good for and how a failing archive is reported. The load runs on a thread of
 * its own while the test's thread acts as the UI thread: Post collects work under a lock, and
 * Serve runs it until the load is ready. Start hands the hints of one load to the next, so the
 * number of starts before a check matters.
 */
#include "game/ui/loading/thread_load_resource.h"

#include <thread>

#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/resource_manager.h"
#include "game/ui/loading/atlas_hints.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"
#include "tests/framework/resources/contents.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace testing;

/// The test's own thread is the UI thread, and serves the loader as the application would.
class LoaderTest : public StateTest, private UiThread::Shell {
 protected:
  struct Made {
    std::u16string name;
    int size;
  };

  LoaderTest() { UiThread::SetShell(this); }
  ~LoaderTest() override {
    // Comes first, since a thread still running might use the archives or post to this shell.
    JThread::WaitForAll(5000);
    archives_ = {};
    ImageAtlasManager::GetInstance().Dispose();
    UiThread::SetShell(nullptr);
  }

  ThreadLoadResource MakeLoader(std::vector<LoadEntry> list) {
    return ThreadLoadResource{std::move(list), [this](int id) { return archives_.at(id).get(); },
                              [this](int id, std::unique_ptr<ResourceManager> res) {
                                archives_.at(id) = std::move(res);
                              }};
  }

  /// One start of the program, with the hints of the last one.
  void Start() {
    archives_ = {};
    ImageAtlasManager::GetInstance().Dispose();
    ThreadLoadResource loader = MakeLoader(list_);
    loader.RegistLoadImage([this](int id, ResourceManager& res) {
      if (id == failing_) throw IOException(u"unreadable");
      for (const Made& made : pictures_) {
        res.img.push_back(std::make_shared<Image>(MakePng(made.size, made.size, {9, 9, 9, 255}),
                                                  Image::Format::ARGB32, Image::Filter::Point));
        res.img.back()->SetName(made.name);
      }
    });
    // Serve has to run here while the load is under way, so the load can't take this thread. If
    // the load failed, get() throws before hints_ is assigned, and the former hints remain.
    auto hints = std::async(std::launch::async, [&] { return loader.Load(hints_, count_, max_); });
    while (hints.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) Serve();
    hints_ = hints.get();
  }

  std::vector<int> Atlases(int archive) const {
    std::vector<int> ids;
    for (const auto& image : archives_[archive]->img) ids.push_back(image->ImageAtlasId());
    return ids;
  }
  bool HintsServe() { return ImageAtlasUtil().Load(hints_, list_); }

  std::vector<LoadEntry> list_{{0, LoadEntry::NO_ATLAS}, {1, 256}};
  std::vector<Made> pictures_{{u"small", 8},  {u"large", 200}, {u"twin", 8},
                              {u"huge", 256}, {u"twin", 8},    {u"largest", 210}};
  int failing_ = -1;
  std::array<std::unique_ptr<ResourceManager>, 2> archives_;
  Bytes hints_;
  std::atomic<int> count_ = 0, max_ = 32;

 private:
  bool IsUiThread() const override { return std::this_thread::get_id() == uiThread_; }
  void Post(std::function<void()> work) override {
    const std::lock_guard guard(lock_);
    posted_.push_back(std::move(work));
  }
  void Serve() {
    std::unique_lock guard(lock_);
    // Taken out under the lock but run after it: work that posts again would otherwise wait for a
    // lock its own thread holds.
    const auto posted = std::exchange(posted_, {});
    guard.unlock();
    for (const auto& work : posted) work();
  }

  const std::thread::id uiThread_ = std::this_thread::get_id();
  std::mutex lock_;
  std::vector<std::function<void()>> posted_;
};

TEST_F(LoaderTest, TheListIsRoundedAndChecked) {
  // 300 rises to the next power of two, 512, while the negative size is kept as it is.
  EXPECT_THAT(MakeLoader({{0, 256}, {1, 300}, {2, -5}}).GetLoadList(),
              ElementsAre(LoadEntry{0, 256}, LoadEntry{1, 512}, LoadEntry{2, -5}));
  EXPECT_THROW(MakeLoader({{0, 255}}), ArgumentException);
  EXPECT_THROW(MakeLoader({{8, -1}, {8, -1}}), ArgumentException);
}

TEST_F(LoaderTest, PicturesArePackedLargestFirstButForNamesakesAndHugeOnes) {
  Start();
  EXPECT_THAT(Atlases(0), Each(-1));
  // The 210 goes to atlas 0. The 200 can't join it within 256 and gets atlas 1, where the first 8
  // follows. The 256 and the twins stay out at -1.
  EXPECT_THAT(Atlases(1), ElementsAre(1, 1, -1, -1, -1, 0));
  EXPECT_EQ(count_, 2);
  EXPECT_EQ(max_, 32);
}

TEST_F(LoaderTest, HintsServeFromTheThirdStartOnWhileThePicturesStayTheSame) {
  Start();
  EXPECT_FALSE(HintsServe());
  Start();
  ASSERT_TRUE(HintsServe());

  // Hints know nothing of a new picture, so it stays out; packing takes it in.
  pictures_.push_back({u"new", 4});
  Start();
  EXPECT_THAT(Atlases(1), ElementsAre(1, 1, -1, -1, -1, 0, -1));
  // One size going from 8 to 9 makes the hints useless, so packing runs again and the new picture
  // joins atlas 1.
  pictures_[0].size = 9;
  Start();
  EXPECT_THAT(Atlases(1), ElementsAre(1, 1, -1, -1, -1, 0, 1));

  // Hints cut in half are reported, not thrown, and the start still puts the small picture into
  // atlas 1.
  hints_.resize(hints_.size() / 2);
  EXPECT_FALSE(HintsServe());
  Start();
  EXPECT_EQ(Atlases(1)[0], 1);
  ExpectFailure("ImageAtlas");
}

TEST_F(LoaderTest, AFailedArchiveIsRaisedAfterTheOthersAndSpoilsNoLaterLoad) {
  failing_ = 0;
  EXPECT_THROW(Start(), IOException);
  // Archive 1 has arrived although archive 0 failed, but none of its pictures is in an atlas.
  EXPECT_THAT(Atlases(1), Each(-1));
  failing_ = -1;
  Start();
  EXPECT_TRUE(archives_[0]);
}

}  // namespace
}  // namespace game
