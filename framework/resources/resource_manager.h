#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/resources/image/image.h"

namespace velmo::loom {

class Graphics;
class JarInflater;
class ProgramModule;
class Seb;
class SoundBase;

/// The contents of one resource archive: pictures, sprite animations and sounds, each by the index
/// that the archive's list files give. A slot that no line names, or whose file failed, is empty.
///
/// Loading may run on any thread; objects are made on the UI thread in slices, so that the program
/// stays fluent. One thread at a time uses a manager.
class ResourceManager {
 public:
  enum ListType {
    RES_IMAGE,
    RES_SEB,
    RES_SOUND,
    RES_FIGURE,
    RES_ACT_TABLE,
    RES_TEXTURE,
    RES_GROUP
  };
  static constexpr int LIST_COUNT = 7;
  static const std::array<std::u16string, LIST_COUNT> LIST_FILE;

  ImageList img;
  std::vector<std::shared_ptr<Seb>> seb;
  std::vector<std::shared_ptr<SoundBase>> sound;
  /// Pictures that stand in for those of `img` by number when animations are drawn.
  std::map<int, std::shared_ptr<Image>> CustomImages;

  /// Names the list files where they differ from `LIST_FILE`; an empty name switches a list off.
  using ListName = std::optional<std::u16string>;
  explicit ResourceManager(ListName imgList = {}, ListName sebList = {}, ListName sndList = {},
                           ListName figList = {}, ListName actList = {}, ListName texList = {},
                           ListName grpList = {});
  ~ResourceManager();
  ResourceManager(const ResourceManager&) = delete;
  ResourceManager& operator=(const ResourceManager&) = delete;

  /// Which objects keep their file's name: 1 pictures, 2 animations, 4 sounds.
  ResourceManager& SetRecordNameBits(int bits);
  int GetRecordNameBits() const { return recordNameBits_; }
  void SetFolderName(std::u16string_view name);
  const std::u16string& GetFolderName() const { return folderName_; }

  /// A second archive fills only the entries that the first one's lists left to it ("../NAME").
  void Load(Bytes data);
  void Load(JarInflater& jar);
  void Load(std::u16string_view directory);
  /// Pictures then stay in the record until they are drawn.
  void Load(int rsId, int rcId);
  /// An archive inside a part of the program, or else the packaged file of that name.
  void Load(const ProgramModule& module, std::u16string_view name);

  // The two halves of loading, between which a list may be replaced.
  void LoadReady(JarInflater& jar);
  void LoadReady(Bytes data);
  void SetLoadFileList(ListType type, std::span<const std::u16string> list);
  void LoadStart(JarInflater& jar);
  void LoadStart(Bytes data);

  int GetProgTotal() const { return loadNum_; }
  int GetProgNow() const { return loadCnt_; }
  int GetProgLevel() const;  // in percent

  void Dispose(bool keepFileList = false);
  void UseAllImages();
  void UnuseAllImages();
  void LoadJarImages();
  void DisposeJarImages();

  /// A picture by its number in animations; none when there is none.
  std::shared_ptr<Image> GetImage(int texId) const;
  static std::vector<ResourceManager*> All();

  /// Archives of the record store stay open until the paint ends.
  static std::shared_ptr<JarInflater> OpenJarCache(int rsId, int rcId);
  static void CloseJarCache();
  /// Milliseconds after which a slice of loading lets the program go on.
  static int YieldTime() { return yieldTime_; }
  static void SetYieldTime(int milliseconds) { yieldTime_ = milliseconds; }

  // Drawing animations by index. `anchor` names the point of the frame's bounding rectangle that
  // lands on (x, y); `Render` draws by the depths that the frame's layers carry.
  void DrawSeb(Graphics& g, float x, float y, int seb);
  void DrawSeb(Graphics& g, float x, float y, int seb, int frame);
  void DrawSeb(Graphics& g, float x, float y, int seb, int frame, int layer);
  void DrawSebAnchor(Graphics& g, float x, float y, int seb, int anchor);
  void DrawSebAnchor(Graphics& g, float x, float y, int seb, int frame, int anchor);
  void DrawSebAnchor(Graphics& g, float x, float y, int seb, int frame, int layer, int anchor);
  void RenderSeb(Graphics& g, float x, float y, float depth, int seb);
  void RenderSeb(Graphics& g, float x, float y, float depth, int seb, int frame);
  void RenderSeb(Graphics& g, float x, float y, float depth, int seb, int frame, int layer);
  void RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb, int anchor);
  void RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb, int frame, int anchor);
  void RenderSebAnchor(Graphics& g, float x, float y, float depth, int seb, int frame, int layer,
                       int anchor);
  std::array<float, 2> GetSebAnchorPosition(float x, float y, int seb, int frame, int anchor);

 private:
  friend class ArchiveLoader;

  void List();
  Seb* FindSeb(int index) const;
  template <typename Draw>
  void DrawAnchored(int seb, int frame, int anchor, Draw draw);
  template <typename Draw>
  void DrawByDepth(Graphics& g, float depth, int seb, int frame, Draw drawLayer);

  static inline std::atomic<int> yieldTime_ = 150;

  std::array<std::u16string, LIST_COUNT> listFile_;
  std::array<std::vector<std::u16string>, LIST_COUNT> list_;  // once loaded, entries by index
  std::u16string directory_;                                  // of a folder archive's sounds
  std::u16string folderName_;                                 // in front of the pictures' names
  int rsId_ = -1, rcId_ = -1;
  std::atomic<int> loadNum_ = 0, loadCnt_ = 0;
  bool loaded_ = false;
  int recordNameBits_ = 255;
};

}  // namespace velmo::loom
