#pragma once

#include <gmock/gmock.h>

#include <memory>
#include <string>
#include <vector>

#include "host/device/desktop_device.h"
#include "tests/game/online/service_settings.h"
#include "tests/game/support/played_island.h"
#include "tests/server/stand_in_server.h"

namespace game {

/// The desktop, with a note of the boxes that it shows and the mails that it opens.
class WatchedDevice : public host::DesktopDevice {
 public:
  WatchedDevice() { Set(this); }
  ~WatchedDevice() override { Set(nullptr); }

  int ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                 const host::OptionalText& buttons, int focus) override;
  void LaunchMailer(const std::u16string& subject, const std::u16string& text,
                    const std::u16string& code) override;

  void StartInputPanel(const InputPanel& panel) override;

  std::vector<std::string> boxes, mails;
  std::string offeredText;  // by the last box for typing
};

/// A new game, logged in with a stand-in that is all of the maker's servers.
class ServedDeviceTest : public testing::Test {
 protected:
  ServedDeviceTest();
  ~ServedDeviceTest() override;

  /// In place of the running one: another device, unless the setup names its folder.
  void StartDevice(PlayedGame::Setup setup = {});
  /// With a game in both records of the first slot.
  void SaveAndGoToTitle(std::u16string_view islandName);

  void Open(std::shared_ptr<FormBase> form);
  /// The keys of `SubScreenGame::Play`, each once the screen waits for no answer.
  void Play(std::string_view keys);
  /// Select, and this text into the box that opens.
  void Type(std::u16string text);
  void Settle();
  /// Steps while the server has time to answer.
  [[nodiscard]] bool WaitUntil(const std::function<bool()>& condition);

  /// What the top screen calls itself: "FriendForm:2".
  static std::string Top();
  static constexpr const char* kMessage = "SubForm:1";
  /// Those of the requests to this script, without what the envelope adds to all.
  std::vector<std::string> Queries(std::string_view script) const;
  static Bytes Record(int record);
  static AppData& app() { return AppData::GetInstance(); }

  StandInServer server;
  ServiceSettings settings;
  WatchedDevice device;
  std::unique_ptr<SubScreenGame> game;
};

}  // namespace game
