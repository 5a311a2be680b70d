#pragma once

#include <cstdint>
#include <exception>
#include <memory>
#include <optional>
#include <span>

#include "game/util/framework.h"
#include "javalib/bytes.h"

namespace velmo::loom {
class TouchEvent;
}

namespace game {

/// The service's news, passing by at the bottom of the view.
class NewsBand {
 public:
  /// Under a menu its touch areas give way to the menu's, and so are added by `AddTouch`.
  enum Place { kUnderMenu, kInShop };

  virtual ~NewsBand() = default;
  virtual void Update() = 0;
  virtual void Draw(Graphics& g) = 0;
  virtual void AddTouch(Graphics& g) = 0;
};

/// What saves, the boot and the screens need of the online services, which stand above them. This
/// class itself is a game without any: nothing is on offer, nothing is sent, and what a service
/// once put into the saves is kept. The application may install one that derives from it.
class Services {
 public:
  /// The ways out of the game. What is not on offer is not shown, and its key does nothing.
  enum class Offer { OfferWall, InstallBonus, Terms, Site, Help, News, ErrorReport };

  struct MedalChange {
    int64_t time = 0;  // milliseconds since 1970
    int change = 0;
    bool operator==(const MedalChange&) const = default;
  };

  virtual ~Services() = default;

  static Services& Get();
  /// The caller keeps it alive until it installs none.
  static void Install(Services* services);

  virtual bool IsOnOffer(Offer /*offer*/) { return false; }
  /// Whether adverts are shown.
  virtual bool IsAdmobSale() { return false; }

  // The boot, in this order; all but the first and the last on its loader thread.
  /// With the service's block of the system save.
  virtual void Init(std::span<const uint8_t> /*block*/) {}
  virtual void FetchNews() {}
  /// Logs in.
  virtual void Start() {}
  /// For the rest of the run, since the servers don't answer.
  virtual void GoOffline() {}
  /// Afterwards: whether there is a server and it could not be reached, which the player is told.
  virtual bool FailedToConnect() { return false; }

  // The title's button that leads to the choice of a language.
  virtual void DrawLanguageButton(Graphics& /*g*/, void (* /*onLanguageChanged*/)()) {}
  /// Whether the touch was the button's.
  virtual bool OnLanguageButtonTouch(TouchEvent& /*e*/) { return false; }

  /// Once a tick. True when the offer wall has something to pay out and has opened its screen.
  virtual bool AcquireBalance() { return false; }

  // Saves.
  /// The service's block of the system save; none keeps the one that is there.
  virtual std::optional<Bytes> Write() { return std::nullopt; }
  /// Its block of a game save.
  virtual Bytes WriteGame() { return gameBlock_; }
  virtual void LoadGame(std::span<const uint8_t> block) {
    gameBlock_.assign(block.begin(), block.end());
  }
  virtual void NewGame(bool /*carriedOver*/) { gameBlock_.clear(); }
  /// The whole medal log, at every automatic save.
  virtual void SendCoinLog(std::span<const MedalChange> /*log*/) {}

  // Screens; none where there is no such thing.
  virtual std::unique_ptr<NewsBand> MakeNewsBand(NewsBand::Place /*place*/) { return nullptr; }
  /// The shop that sells for medals.
  virtual std::shared_ptr<FormBase> MakeMedalShop() { return nullptr; }
  /// The ways to come by medals.
  virtual std::shared_ptr<FormBase> MakeMedalSourceMenu() { return nullptr; }
  virtual void ShowOfferwall() {}
  /// Sends a report of a failure to the makers.
  virtual std::shared_ptr<FormBase> MakeSupportForm(std::exception_ptr /*failure*/) {
    return nullptr;
  }
  /// The surface under the keypad; asked for once.
  virtual std::shared_ptr<SurfaceBase> MakeBanner() { return nullptr; }

 private:
  Bytes gameBlock_;
};

}  // namespace game
