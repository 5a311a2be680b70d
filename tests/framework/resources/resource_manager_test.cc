/*
 * Loads small archives built in memory and checks which object lands in which slot, what stays
 * null and what a second load changes. An archive holds list files and the data they name; the
 * lists decide the slots that Load fills. The resource files, the jar cache, the yield time and
 * the UI shell are shared beyond one manager, so the tests that change them reset them at their
 * end.
 */
#include "framework/resources/resource_manager.h"

#include <gtest/gtest.h>

#include <atomic>
#include <mutex>
#include <thread>

#include "framework/platform/records/record_store.h"
#include "framework/resources/seb/seb.h"
#include "host/base/text.h"
#include "host/gpu/context.h"
#include "javalib/ui_thread.h"
#include "tests/framework/io/archive.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/io/data_folder.h"
#include "tests/framework/resources/contents.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

constexpr host::Rgba kRed{255, 0, 0, 255}, kBlue{0, 0, 255, 255};
// Alpha is the top byte, so an opaque colour exceeds the range of int and needs the cast.
constexpr int kRedArgb = static_cast<int>(0xFFFF0000), kBlueArgb = static_cast<int>(0xFF0000FF);

class ResourceManagerTest : public DataFolderTest {
 protected:
  static void SetUpTestSuite() { host::HeadlessContext::Ensure(); }

  static int FirstPixel(const std::shared_ptr<Image>& image) {
    // An image read from a record knows its real size only once it has been used, so Use comes
    // before the pixel is asked for.
    image->Use();
    return image->GetARGBPixel(0, 0);
  }

  ResourceManager manager_;
};

TEST_F(ResourceManagerTest, ObjectsStandWhereTheListsPutThem) {
  // The explicit indexes 3 and 1 are taken first, which leaves 0 for blue.png and 2 for
  // missing.png.
  manager_.Load(MakeArchive({
      {u"img.inf", FromText("3\tred.png,bin,9x7\r\nblue.png\n1\tbroken.png\nmissing.png,bin")},
      {u"red.png", MakePng(2, 2, kRed)},
      {u"blue.png", MakePng(2, 2, kBlue)},
      {u"broken.png", FromText("no picture")},
  }));
  ASSERT_EQ(manager_.img.size(), 4u);
  EXPECT_EQ(FirstPixel(manager_.img[0]), kBlueArgb);
  EXPECT_EQ(manager_.img[1], nullptr);
  EXPECT_EQ(manager_.img[2], nullptr);
  EXPECT_EQ(FirstPixel(manager_.img[3]), kRedArgb);
  EXPECT_EQ(manager_.img[3]->StandardWidth(), 9);
  EXPECT_EQ(manager_.img[3]->GetName(), u"red.png");
  // Progress reaches 100 although two of the four entries gave no image.
  EXPECT_EQ(manager_.GetProgLevel(), 100);
  ExpectFailure(".png");
}

TEST_F(ResourceManagerTest, AnimationsOfOneFileAreMirroredApart) {
  // The broken file stands third but gets slot 3, since the last line claims 2.
  manager_.Load(MakeArchive({{u"seb.inf", FromText("a.seb\na.seb,u\nbroken.seb\n2\ta.seb,v")},
                             {u"a.seb", MakeSeb(4, 0, 3, 5, 2, 2)},
                             {u"broken.seb", FromText("\xFF")}}));
  std::vector<std::pair<int, int>> places;
  for (const auto& seb : manager_.seb) {
    places.push_back(seb ? std::pair(seb->GetBRect(0).X, seb->GetBRect(0).Y) : std::pair(0, 0));
  }
  // Mirroring turns x 3 with width 2 into -(3 + 2) = -5, and y 5 with height 2 into -(5 + 2) = -7.
  // The last pair stands for the null slot.
  EXPECT_EQ(places, (std::vector<std::pair<int, int>>{{3, 5}, {-5, 5}, {3, -7}, {0, 0}}));
  ExpectFailure("broken.seb");
}

TEST_F(ResourceManagerTest, ASecondArchiveBringsWhatTheFirstLeftToIt) {
  manager_.Load(MakeArchive({{u"img.inf", FromText("a.png\n../common/b.png,bin")},
                             {u"a.png", MakePng(1, 1, kRed)},
                             {u"b.png", MakePng(1, 1, kRed)}}));
  // An entry under ../common is left open even though this archive holds a file of that name.
  EXPECT_EQ(manager_.img[1], nullptr);
  const auto first = manager_.img[0];
  manager_.Load(MakeArchive({{u"img.inf", FromText("b.png")},
                             {u"a.png", MakePng(1, 1, kBlue)},
                             {u"b.png", MakePng(1, 1, kBlue)}}));
  // A filled slot keeps its object. The new b.png goes to slot 1, where the first list named it,
  // although the second list by itself would give it 0.
  EXPECT_EQ(manager_.img[0], first);
  EXPECT_EQ(FirstPixel(manager_.img[1]), kBlueArgb);
}

TEST_F(ResourceManagerTest, PicturesFindThePiecesThatLieInOthers) {
  Bytes option{8, 8, 1, 1, 2};  // one block of two pieces
  // The second piece starts with image number 1, so its pixels are looked up in img[1]; its source
  // x of 300 would not fit into one byte.
  AppendShorts(option, {-1, 0, 0, 0, 0, 4, 4, 1, 4, 0, 300, 0, 4, 4});
  manager_.Load(MakeArchive({{u"img.inf", FromText("a.png\nb.png\nc.png")},
                             {u"a.png", MakePng(4, 4, kRed)},
                             {u"b.png", MakePng(4, 4, kRed)},
                             {u"c.png", MakePng(4, 4, kRed)},
                             {u"a.opt", option},
                             {u"c.opt", Bytes(option.begin(), option.end() - 1)}}));
  const auto& image = manager_.img[0];
  ASSERT_EQ(image->Option().Passes(), 2);
  const ImageOption::Piece* second = image->Option().GetPiece(0, 0, 1);
  ASSERT_NE(second, nullptr);
  EXPECT_EQ(second->srcX, 300);
  EXPECT_EQ(image->GetPieceImage(*second), manager_.img[1]);
  // With its last byte missing, c.opt is dropped, but the picture it belongs to stays loaded.
  EXPECT_FALSE(manager_.img[2]->HasOptimize());
  ExpectFailure("c.opt");
}

TEST_F(ResourceManagerTest, PicturesOfARecordAreReadWhenTheyAreDrawn) {
  RecordStore::Setup();
  Package("game.dat",
          MakeArchive({{u"img.inf", FromText("a.png")}, {u"a.png", MakePng(3, 3, kRed)}}));
  RecordStore::SetResourceFiles({u"game.dat"});
  manager_.Load(1, 0);
  const auto& image = manager_.img[0];
  // Load has not read the picture, so a provisional width is given until Use brings the real one,
  // 3.
  EXPECT_EQ(image->GetWidth(), 240);  // not known yet
  EXPECT_EQ(FirstPixel(image), kRedArgb);
  EXPECT_EQ(image->GetWidth(), 3);
  EXPECT_EQ(ResourceManager::OpenJarCache(1, 0), ResourceManager::OpenJarCache(1, 0));
  ResourceManager::CloseJarCache();
  RecordStore::SetResourceFiles({});
}

/// The program's own way to the UI thread, which is the one that tests run on.
class QueueingShell : public UiThread::Shell {
 public:
  // Members are initialised before this body runs, so thread_ is set by the time another thread
  // can reach the shell.
  QueueingShell() { UiThread::SetShell(this); }
  ~QueueingShell() override { UiThread::SetShell(nullptr); }
  bool IsUiThread() const override { return std::this_thread::get_id() == thread_; }
  void Post(std::function<void()> work) override {
    const std::lock_guard guard(lock_);
    queue_.push_back(std::move(work));
  }
  /// One frame: answers how much there was to do.
  size_t Run() {
    std::vector<std::function<void()>> work;
    {
      const std::lock_guard guard(lock_);
      // The queue is taken out under the lock but run without it: a step that posts again would
      // otherwise wait for a mutex that its own thread holds.
      work.swap(queue_);
    }
    for (const auto& step : work) step();
    return work.size();
  }

 private:
  const std::thread::id thread_ = std::this_thread::get_id();
  std::mutex lock_;
  std::vector<std::function<void()>> queue_;
};

TEST_F(ResourceManagerTest, AWorkerLoadsInSlicesBetweenFrames) {
  constexpr size_t kPictures = 5;
  std::vector<ArchiveEntry> files;
  std::string list;
  for (size_t i = 0; i < kPictures; ++i) {
    const std::string name = std::to_string(i) + ".png";
    files.push_back({host::ToUtf16(name), MakePng(1, 1, kRed)});
    list += name + "\n";
  }
  files.push_back({u"img.inf", FromText(list)});

  QueueingShell shell;
  // With no time to spend in a slice, the loader yields at each picture, so five pictures need at
  // least five slices.
  ResourceManager::SetYieldTime(0);
  std::atomic<bool> loaded = false;
  // Declared after the shell and the flag, the worker is joined before either of them is
  // destroyed.
  std::jthread worker([&] {
    manager_.Load(MakeArchive(files));
    loaded = true;
  });
  size_t slices = 0;
  while (!loaded) slices += shell.Run();
  ResourceManager::SetYieldTime(150);
  EXPECT_GE(slices, kPictures);
  for (size_t i = 0; i < kPictures; ++i) EXPECT_EQ(FirstPixel(manager_.img[i]), kRedArgb);
}

TEST_F(ResourceManagerTest, CustomPicturesStandInWhileTheyLive) {
  manager_.Load(MakeArchive({{u"img.inf", FromText("a.png")}, {u"a.png", MakePng(1, 1, kRed)}}));
  const auto custom = Image::CreateImage(1, 1, Image::Format::ARGB32, Image::Filter::Default);
  manager_.CustomImages[0] = custom;
  EXPECT_EQ(manager_.GetImage(0), custom);
  custom->Dispose();
  // The entry is still in CustomImages; GetImage itself passes over a disposed image and falls
  // back to the one from the archive.
  EXPECT_EQ(manager_.GetImage(0), manager_.img[0]);
  EXPECT_EQ(manager_.GetImage(1), nullptr);
}

TEST_F(ResourceManagerTest, AManagerIsListedWhileItHoldsAnything) {
  const Bytes archive =
      MakeArchive({{u"img.inf", FromText("a.png")}, {u"a.png", MakePng(1, 1, kRed)}});
  manager_.Load(archive);
  // Even after two loads, a single Dispose must take the manager off the list.
  manager_.Load(archive);
  const auto image = manager_.img[0];
  manager_.Dispose();
  EXPECT_TRUE(image->IsDisposed());
  EXPECT_TRUE(ResourceManager::All().empty());
}

}  // namespace
}  // namespace velmo::loom
