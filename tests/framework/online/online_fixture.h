#pragma once

#include <gmock/gmock.h>

#include <atomic>
#include <chrono>
#include <functional>
#include <memory>
#include <thread>

#include "framework/io/streams/stream_util.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/service_addresses.h"
#include "host/web/web_request.h"
#include "tests/framework/app/settings_guard.h"
#include "tests/framework/io/data_folder.h"
#include "tests/host/device/recording_device.h"
#include "tests/server/stand_in_server.h"

namespace velmo::loom {

using Answer = StandInAnswer;

/// What ends every envelope's query once the player is logged in.
inline const std::string kCommon = "&pid=5&ver=120&userid=7001&pkg=org.isle";

inline Bytes ToBytes(std::string_view text) {
  return {text.begin(), text.end()};
}
inline std::string ToChars(const Bytes& bytes) {
  return {bytes.begin(), bytes.end()};
}
inline std::string Int(int32_t number) {
  return StandInServer::Int(number);
}
inline std::string Long(int64_t number) {
  return Int(static_cast<int32_t>(number >> 32)) + Int(static_cast<int32_t>(number));
}
inline std::string Byte(int number) {
  return std::string(1, static_cast<char>(number));
}
inline std::string Block(std::string_view bytes) {
  return StandInServer::Block(bytes);
}

/// For what another thread does.
inline bool Eventually(const std::function<bool()>& condition) {
  for (int tries = 0; tries < 5000 && !condition(); ++tries) {
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
  }
  return condition();
}

/// A device in Britain whose clock stands still. What every request asks of it is not recorded, so
/// that several threads may.
class OnlineDevice : public host::RecordingDevice {
 public:
  std::u16string GetPackageName() override { return u"org.isle"; }
  Locale GetLocale() override { return {u"en", u"GB"}; }
  std::u16string GetTimeZone() override { return u"UTC"; }
  int GetRawOffset(const std::u16string& /*timezone*/) override { return 0; }
  void SetClockTime(int64_t milliseconds, int /*precision*/) override { now = milliseconds; }
  int64_t GetClockTime() override { return now; }

  std::atomic<int64_t> now = StandInServer::kTime;
};

/// A game's client: it keeps one text of its own in the block, and notes its saves and steps.
class TestService : public VelmoBase {
 public:
  TestService() { Register(this); }

  void Save() override {
    saved = Write();
    calls.push_back("Save");
  }
  void SaveAll() override { calls.push_back("SaveAll"); }

  std::vector<std::u16string> steps;
  std::function<void()> duringStep = [] {};
  std::u16string note;
  Bytes saved;
  std::vector<std::string> calls;

 private:
  void OnInit() override {
    for (const std::u16string& step : steps) AddStartProcess(step);
  }
  void OnStart() override { duringStep(); }
  void OnStartProcess(std::u16string_view /*processName*/) override { duringStep(); }
  void OnLoad(InputStream& stream) override { note = StreamUtil::ReadString(stream).value(); }
  void OnWrite(OutputStream& os) override { StreamUtil::WriteString(os, note); }
};

/// A player's build of product 5, version 120, with the stand-in server as all its servers.
class OnlineTest : public DataFolderTest {
 protected:
  OnlineTest() {
    Config::DEBUG = Config::HTTPS = false;
    Config::LANGUAGE = 1;
    Config::PID = 5;
    Config::APPLI_VERSION = 120;
    Config::SERVICE_ADDRESS = server_.Address() + u"common/";
    ServiceAddresses::SAVE_PUB = server_.Address() + u"saves/";
    ServiceAddresses::COIN_LOG_SERVER = server_.Address() + u"coins/";
    ServiceAddresses::REPORT_SERVER = server_.Address() + u"reports/";
  }
  ~OnlineTest() override {
    VelmoBase::SetOfflineMode(false);
    host::WebRequest::SetHasNetwork(true);
  }

  /// A new run of the program, with what the last one saved.
  TestService& Boot(Bytes block = {}, int networkLevel = VelmoBase::NETLEVEL_HIGH) {
    service_ = std::make_unique<TestService>();
    service_->Init(120, u"dev.invalid", server_.Address(), block, networkLevel);
    return *service_;
  }
  /// The same, started; the requests of the start are forgotten.
  TestService& LogIn(Bytes block = {}) {
    Boot(std::move(block)).Start();
    server_.ForgetRequests();
    return *service_;
  }
  /// The device's calls of one method.
  std::vector<std::string> CallsOf(std::string_view method) {
    std::vector<std::string> calls = device_.calls;
    std::erase_if(calls, [&](const std::string& call) { return !call.starts_with(method); });
    return calls;
  }

  const SettingsGuard settings_;
  OnlineDevice device_;
  StandInServer server_;
  std::unique_ptr<TestService> service_;
};

}  // namespace velmo::loom
