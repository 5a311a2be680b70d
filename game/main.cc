#include <cstdio>
#include <optional>

#include "game/app/program.h"
#include "game/util/online_settings.h"
#include "host/base/exception.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/device/device.h"
#include "host/device/message_box.h"
#include "host/device/words.h"
#include "host/files/folder_lock.h"
#include "host/files/preferences.h"
#include "host/program/program.h"
#include "host/system/system.h"

namespace {

using host::Words;

constexpr int kCannotStart = 1, kWrongOption = 2;

int Refuse(host::Options options, const std::u16string& reason) {
  host::WriteLog(reason);
  if (options.headless) return kCannotStart;
  options.data_folder.clear();
  host::Program::Start(options, nullptr);
  host::Device::Get().ShowDialog(host::MessageBox::kError, host::ToUtf16(options.title), reason,
                                 Words::Say(u"閉じる", u"Close"), /*focus=*/0);
  host::Program::Finish();
  return kCannotStart;
}

int Play(const host::Options& options) {
  std::optional<host::FolderLock> lock;  // two games would save over each other
  try {
    if (!options.data_folder.empty()) host::System::SetDataFolder(options.data_folder);
    lock.emplace(host::System::DataFolder());
    host::Preferences::Get();  // the game needs them before it can show a box
  } catch (const host::IOException& failure) {
    return Refuse(options, failure.Message() + u"\n" +
                               Words::Say(u"セーブデータの保存先です。\n--data で変更できます。",
                                          u"The saves belong there; --data names another folder."));
  }
  if (lock->IsTaken()) {
    return Refuse(options,
                  Words::Say(u"ゲームはすでに起動しています。", u"The game is already running."));
  }
  // Whatever runs without a window is a test.
  if (!options.headless) game::OnlineSettings::Get() = game::GetServiceOfTheGame();
  return host::Program::Run(options, game::MakeProgram);
}

}  // namespace

int main(int argc, char** argv) {
  host::GuardConsole();
  try {
    host::Options options = host::Options::Parse(argc, argv);
    if (options.help) return std::puts(host::Options::Usage()) < 0;
    options.title = host::ToUtf8(Words::Say(u"ミルテ物語", u"Myrtle Isles"));
    return Play(options);
  } catch (const host::ArgumentException& wrong) {
    host::WriteLog(wrong.Message());
    return kWrongOption;
  } catch (const host::Exception& failure) {
    host::WriteLog(failure.Message());
    return kCannotStart;
  } catch (const std::exception& failure) {  // the system has no thread or no memory left
    host::WriteLog(std::string("The game can't run: ") + failure.what() +
                   ". It may help to close other programs.");
    return kCannotStart;
  }
}
