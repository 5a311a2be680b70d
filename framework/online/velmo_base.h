#pragma once

#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "framework/online/game_appli.h"
#include "javalib/bytes.h"

namespace velmo::loom {

class InputStream;
class OutputStream;

/// The client of the maker's online service. The game derives its own from it and registers it;
/// until then a stand-by client answers. Offline, which is the rule while no service is set up,
/// nothing is sent. Usable from any thread; requests wait for the network, so never make them on
/// the UI thread.
class VelmoBase {
 public:
  using Bytes = loom::Bytes;

  /// Marks the calling thread as connected to the service for as long as it lives.
  class Connection {
   public:
    explicit Connection(VelmoBase& service);
    ~Connection();
    Connection(const Connection&) = delete;
    Connection& operator=(const Connection&) = delete;

   private:
    VelmoBase& service_;
  };

  virtual ~VelmoBase() = default;
  VelmoBase(const VelmoBase&) = delete;
  VelmoBase& operator=(const VelmoBase&) = delete;

  static VelmoBase& GetInstance();
  /// The game's own client. It has to live until the program ends.
  static void Register(VelmoBase* service) { instance_ = service; }

  static bool OfflineMode() { return offline_; }
  static void SetOfflineMode(bool offline) { offline_ = offline; }

  /// Prepares the client with the state block of the system save, which may be empty.
  void Init(std::span<const uint8_t> data);
  /// The program ends.
  virtual void Finish() {}
  bool IsInit() const { return init_; }
  bool IsLogin() const { return login_; }
  std::u16string GetUserId() const;
  std::u16string GetFriendId() const;

  /// Once a frame.
  virtual void Update() {}
  void SetGameState(bool playing);
  bool IsGamePlaying() const { return isPlaying_; }

  // Saves
  virtual void Save() = 0;
  virtual void SaveAll() = 0;
  virtual void OnSaveGameBegin() {}
  virtual void OnSaveGameEnd() {}
  /// Asks for a save at the end of the frame; one of everything is never lowered to a plain one.
  void SetReserveSave(bool all);
  void SetReserveSaveEnable(bool enable) { reserveSaveEnable_ = enable; }
  /// Makes the save that was asked for.
  void DoReservedSave();
  /// The client's block in the system save; empty before `Init`.
  Bytes Write();
  /// Its block in a game's save. An empty one changes nothing.
  Bytes WriteGame();
  void LoadGame(std::span<const uint8_t> data);
  void NewGame(bool take);

  // Requests
  Connection ReadyConnection() { return Connection(*this); }
  int GetAsyncConnectNum() const;
  /// Sends what was queued, once the player is logged in. The first failure ends the run, and what
  /// is left waits for the next one.
  static void ExecuteAsyncConnects();
  static Bytes SConnect(std::u16string_view host, std::u16string_view path,
                        const std::optional<Bytes>& body);
  /// Sets the synchronised clock by the server's time.
  void ConnectTime();
  /// Tells the service what to do with the account. False without one.
  bool ConnectUser(std::u16string_view operationMode, std::u16string_view other);
  struct CoinChange {
    int64_t time;  // milliseconds
    int64_t change;
  };
  /// Sums up the changes since the last time by day.
  void SendCoinLog(std::span<const CoinChange> log, bool async);

  /// The maker's other applications. None are known before a service has named them.
  std::vector<GameAppli> GetAppList(int /*type*/, int /*state*/) const { return {}; }

 protected:
  VelmoBase() = default;

  // The game's part of the blocks, behind the client's own.
  virtual void OnLoad(InputStream& /*stream*/) {}
  virtual void OnWrite(OutputStream& /*os*/) {}
  virtual void OnNewGame(bool /*take*/) {}
  virtual void OnLoadGame(InputStream& /*stream*/) {}
  virtual void OnWriteGame(OutputStream& /*os*/) {}

  /// The player is known to the service from now on.
  void SetLogin(std::u16string userId, std::u16string friendId);

 private:
  struct Request {
    std::u16string url;
    std::optional<Bytes> body;
    int64_t time;  // when it was queued

    void Serialize(OutputStream& os) const;
    static Request Deserialize(InputStream& stream);
  };

  void StartPlaying();
  std::u16string MakeUrl(std::u16string_view script) const;
  void ExecuteQueue();

  static inline std::atomic<VelmoBase*> instance_ = nullptr;
  static inline std::atomic<bool> offline_ = true;

  std::atomic<bool> init_ = false, login_ = false, isPlaying_ = false;
  std::atomic<int> reserveSave_ = 0;  // 1: the system save, 2: all saves
  std::atomic<bool> reserveSaveEnable_ = true;
  std::atomic<uint32_t> flags_ = 0;  // the upper half belongs to the current game

  std::mutex sending_;       // one run of the queue at a time
  mutable std::mutex lock_;  // of all below
  std::u16string userId_, friendId_;
  int accountType_ = -1;  // as an older save names it
  int startCount_ = 0;
  int64_t reserved_ = 0, lastCoinTime_ = 0;
  std::vector<Request> queue_;
  std::vector<std::thread::id> connected_;
};

}  // namespace velmo::loom
