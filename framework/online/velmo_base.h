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
#include <utility>
#include <vector>

#include "framework/online/game_appli.h"

namespace velmo::loom {

/// The client of the maker's online service. The game derives its own from it and registers it;
/// until then a stand-by client answers. Offline, which is the rule while no service is set up,
/// nothing is sent. Usable from any thread; requests wait for the network, so never make them on
/// the UI thread.
class VelmoBase {
 public:
  using Bytes = std::vector<uint8_t>;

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

  virtual ~VelmoBase();
  VelmoBase(const VelmoBase&) = delete;
  VelmoBase& operator=(const VelmoBase&) = delete;

  static VelmoBase& GetInstance();
  /// The game's own client. It has to live until the program ends.
  static void Register(VelmoBase* service) { instance_ = service; }

  static bool OfflineMode() { return offline_; }
  static void SetOfflineMode(bool offline) { offline_ = offline; }

  /// Prepares the client with the state block of the system save, which may be empty.
  void Init(std::span<const uint8_t> data);
  /// The client stops: the program ends.
  virtual void Finish() { started_ = false; }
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
  /// The client's blocks in the system save and in a game's save.
  Bytes Write() const;
  Bytes WriteGame() const;
  void LoadGame(std::span<const uint8_t> data);
  void NewGame(bool take);

  // Requests
  Connection ReadyConnection() { return Connection(*this); }
  int GetAsyncConnectNum() const;
  /// Sends what was queued; what fails stays in the queue.
  static void ExecuteAsyncConnects();
  Bytes SConnect(std::u16string_view host, std::u16string_view path,
                 const std::optional<Bytes>& body);
  /// Sets the synchronised clock by the server's time.
  void ConnectTime();
  /// Tells the service what to do with the account. False without one.
  bool ConnectUser(std::u16string_view operationMode, std::u16string_view other);
  struct CoinChange {
    int64_t time;  // milliseconds
    int64_t change;
  };
  void SendCoinLog(std::span<const CoinChange> log, bool async);

  /// The maker's other applications in the player's language.
  std::vector<GameAppli> GetAppList(int type, int state) const;

 protected:
  VelmoBase();

 private:
  struct Request {
    std::u16string script;
    std::optional<Bytes> body;
  };

  Bytes Send(const Request& request);

  static inline std::atomic<VelmoBase*> instance_ = nullptr;
  static inline std::atomic<bool> offline_ = true;

  std::atomic<bool> init_ = false, started_ = false, login_ = false, isPlaying_ = false;
  std::atomic<int> reserveSave_ = 0;  // 1: the system save, 2: all saves
  std::atomic<bool> reserveSaveEnable_ = true;

  mutable std::mutex lock_;  // of all below
  std::u16string userId_, friendId_;
  int64_t coinLogSent_ = 0;
  std::vector<Request> queue_;
  std::vector<std::thread::id> connected_;
};

}  // namespace velmo::loom
