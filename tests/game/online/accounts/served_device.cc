#include "tests/game/online/accounts/served_device.h"

#include <chrono>
#include <cstdlib>
#include <thread>

#include "framework/platform/records/record_store.h"
#include "game/online/friends/friend_data.h"
#include "game/online/screens/request_form.h"
#include "game/screens/base/form_manager.h"
#include "host/base/text.h"
#include "host/device/box_answers.h"

namespace game {

int WatchedDevice::ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                              const host::OptionalText& buttons, int focus) {
  boxes.push_back(host::ToUtf8(message));
  return DesktopDevice::ShowDialog(type, title, message, buttons, focus);
}

// The text is only noted and not passed on to the desktop, so no mail program opens during a test.
void WatchedDevice::LaunchMailer(const std::u16string& /*subject*/, const std::u16string& text,
                                 const std::u16string& /*code*/) {
  mails.push_back(host::ToUtf8(text));
}

void WatchedDevice::StartInputPanel(const InputPanel& panel) {
  offeredText = host::ToUtf8(panel.text);
  DesktopDevice::StartInputPanel(panel);
}

ServedDeviceTest::ServedDeviceTest() {
  // The addresses have to be set before the game starts, since it logs in while starting.
  settings->gameServer = settings->account = settings->report = server.Address();
  settings->httpsOnly = false;
  StartDevice();
}

ServedDeviceTest::~ServedDeviceTest() {
  // The game goes first, because its screens use the friend data that is destroyed after it.
  game.reset();
  FriendData::Destroy();
}

void ServedDeviceTest::StartDevice(PlayedGame::Setup setup) {
  // The old game has to end before the new one is built, so the two never run side by side.
  game.reset();
  game = std::make_unique<SubScreenGame>(std::move(setup));
  // Drops what the start itself has sent, so that a test counts only its own requests.
  server.ForgetRequests();
}

void ServedDeviceTest::SaveAndGoToTitle(std::u16string_view islandName) {
  AppData::GetPlayer().islandName_ = islandName;
  app().SaveGame();
  FormManager::GetInstance().ChangeCurrentForm(app().frmTitle_, false);
  game->Step(5);
}

void ServedDeviceTest::Open(std::shared_ptr<FormBase> form) {
  FormManager::GetInstance().Push(std::move(form));
  Settle();
}

void ServedDeviceTest::Play(std::string_view keys) {
  for (const char key : keys) {
    game->Play({&key, 1});
    Settle();
  }
}

void ServedDeviceTest::Type(std::u16string text) {
  // The text is laid ready before the key, because the box takes its answer when it opens.
  host::BoxAnswers::Set({std::move(text)});
  Play("s");
}

// Waits for five quiet frames in a row, and a busy one starts the count again. That bridges the
// gap when one request ends and the next begins a few frames later. A top screen that makes no
// requests counts as quiet, and a game that has quit ends the wait.
void ServedDeviceTest::Settle() {
  int quietFrames = 0;
  ASSERT_TRUE(WaitUntil([&] {
    const auto* form = dynamic_cast<RequestForm*>(PlayedGame::Top());
    quietFrames = form && form->IsBusy() ? 0 : quietFrames + 1;
    return quietFrames > 4 || game->HasQuit();
  }));
}

bool ServedDeviceTest::WaitUntil(const std::function<bool()>& condition) {
  return game->StepUntil([&] {
    if (condition()) return true;
    // The pause gives the server time to answer. Without it the frames would be used up too soon.
    std::this_thread::sleep_for(std::chrono::milliseconds(2));
    return false;
  });
}

std::string ServedDeviceTest::Top() {
  const std::string name = PlayedGame::Top() ? host::ToUtf8(PlayedGame::Top()->ToString()) : "";
  // Cuts "SubForm:1,..." to "SubForm:1". Other names, and one without a comma, stay whole.
  return name.starts_with("SubForm") ? name.substr(0, name.find(',')) : name;
}

std::vector<std::string> ServedDeviceTest::Queries(std::string_view script) const {
  std::vector<std::string> queries;
  for (const StandInRequest& request : server.Requests(script)) {
    const std::string query = request.Query();
    // Cuts before the "&" in front of "pid=": in "mode=start&pid=1" it is found at 11, so 10
    // characters remain. A query that begins with "pid=" or lacks it is kept whole, since the
    // length is then larger than any string.
    queries.push_back(query.substr(0, query.find("pid=") - 1));
  }
  return queries;
}

Bytes ServedDeviceTest::Record(int record) {
  return RecordStore::ReadRecord(AppData::RS_SYSTEM, record);
}

}  // namespace game
