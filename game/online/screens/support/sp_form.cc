/*
 * Runs a list of commands that send one save or a whole group to support, or fetch a save by a
 * code. ShowList builds the rows, Step moves over them, and Choose turns a row's id into a
 * question, a notice or the entry of a code. Both directions then share RunTransfer, which takes
 * the state off STATE_MAIN, so Step ignores the keys until ShowList sets it back or the screen is
 * popped.
 */
#include "game/online/screens/support/sp_form.h"

#include "framework/online/requests/support_report.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "framework/util/text/string_util.h"
#include "game/online/screens/input_panel.h"
#include "game/online/support/support_data.h"
#include "game/screens/sub/scroll.h"
#include "game/state/app_data.h"
#include "javalib/jcalendar.h"

namespace game {
namespace {

void ShowBox(int type, std::u16string_view title, std::u16string_view text,
             std::function<void(bool yes)> then) {
  Dialog box(type, title);
  box.SetText(text);
  box.Show([then = std::move(then)](int answer) { then(answer == Dialog::BUTTON_YES); });
}

/// In the words of a report, without the name of its line.
std::u16string DescribeFailure(const std::exception_ptr& failure) {
  // Without an equals sign find gives npos, and npos + 1 wraps to 0, so the whole line is kept.
  // With one, "err=abc" becomes "abc".
  const std::u16string line = SupportReport::ErrorText(failure);
  return line.substr(line.find(u'=') + 1);
}

bool IsAutomatic(int slotId) {
  return slotId >= SupportData::kFirstAutomaticSlot;
}

// A manual and an automatic slot may share a number, counted from 1: the ids 0 and
// kFirstAutomaticSlot both give 1.
int SlotNumber(int slotId) {
  return slotId % SupportData::kFirstAutomaticSlot + 1;
}

// The ids of the groups are sorted out first, because the slot arithmetic holds only from 0
// upwards.
std::u16string QuestionFor(int id) {
  if (id == SupportData::kScratchPads) return u"まるごと送信します";
  if (id == SupportData::kAllRecords) return u"全てのデータを送信します";
  return MyFormBase::LT(
             IsAutomatic(id) ? u"中断データ<0> を送信します" : u"セーブデータ<0> を送信します",
             SlotNumber(id))
      .str();
}

}  // namespace

// An empty text_ stands for no failure, and ShowList then leaves out the row that shows it.
SpForm::SpForm(const std::exception_ptr& failure)
    : RequestForm(AppData::FORMID_RANK), text_(failure ? DescribeFailure(failure) : u"") {
  rightLabel_ = AppData::SOFT_MODORU;
}

std::u16string SpForm::ToString() const {
  return u"SpForm:" + Unit(state_, false);
}

void SpForm::Open() {
  // Taken here and not in Send, so uploads started from one opening carry the same date.
  date_ = JCalendar::GetInstance().GetString(u"[YYYY].[MM].[DD]_[HH].[mm].[ss]");
  ShowList();
}

void SpForm::ShowList() {
  state_ = STATE_MAIN;
  transfer_.reset();
  commands_.clear();
  for (int slot = 0; slot < AppData::SAVE_SLOTS; ++slot) {
    if (Config::APPLI_TYPE > 1) AddSlot(SupportData::kFirstAutomaticSlot + slot);
    AddSlot(slot);
  }
  const auto add = [this](int id, const char16_t* label) {
    commands_.push_back({id, label, SupportData::SizeOf(id)});
  };
  add(SupportData::kAllRecords, u"全てのﾃﾞｰﾀを送信");
  if (Config::APPLI_TYPE == 0) add(SupportData::kScratchPads, u"まるごと送信");
  if (!text_.empty()) commands_.push_back({kShowError, u"エラー内容を表示する"});
  if (Config::PTW) return;
  commands_.push_back(
      {kReceive, Config::DEBUG ? u"セーブデータを受信する" : u"お問い合わせコードを入力"});
}

// An empty slot keeps its entry, by which Choose refuses it, and has the size -1, for which
// DrawRow writes nothing.
void SpForm::AddSlot(int id) {
  const SlotEntry entry = SlotEntry::Read(SupportData::RecordOf(id));
  commands_.push_back({id,
                       LT(IsAutomatic(id) ? u"中断ﾃﾞｰﾀ<0>" : u"ｾｰﾌﾞﾃﾞｰﾀ<0>", SlotNumber(id)).str(),
                       entry.date == AppData::EMPTY_SLOT ? -1 : SupportData::SizeOf(id), entry});
}

void SpForm::Step() {
  if (state_ != STATE_MAIN) return;
  // The row for all records is added unconditionally, so the count is at least 1 once Open has
  // run.
  select_ = Wrap(select_ + UpDownStep(), static_cast<int>(commands_.size()));
  if (Selected()) {
    Choose(commands_[select_]);
  } else if (Back()) {
    Pop();
  }
}

void SpForm::Choose(const Command& command) {
  if (command.IsEmptySlot()) return;
  if (command.id == kShowError) return void(canvas_->ImeOnBlock(text_, 0, TextBox::ALPHA));
  if (command.id != kReceive) {
    // The id is copied, since `command` refers into commands_, which ShowList clears.
    return ShowDialog(QuestionFor(command.id), [this, id = command.id](bool yes) {
      if (yes) Send(id);
    });
  }
  if (!Config::DEBUG) return AskForCode();
  ShowBox(Dialog::DIALOG_YESNO, u"※デバッグ※", u"'save.bin'をダウンロードしますか？",
          [this](bool yes) { yes ? Receive({}) : AskForCode(); });
}

// Without resCom_ the game cannot draw its own dialog, so the platform's box asks instead.
void SpForm::ShowDialog(std::u16string_view question, std::function<void(bool)> then) {
  if (apdat_->resCom_) return Ask(question, std::move(then));
  ShowBox(Dialog::DIALOG_YESNO, u"メッセージ", question, std::move(then));
}

void SpForm::Announce(std::u16string_view title, std::u16string_view text,
                      std::function<void()> then) {
  ShowBox(Dialog::DIALOG_INFO, title, text, [then = std::move(then)](bool) { then(); });
}

void SpForm::Send(int id) {
  transfer_ = std::make_shared<SupportUpload>(id, date_);
  // The stored error goes into the report's err= lines, so it is cleared only after a successful
  // upload and a failed one keeps it.
  RunTransfer(STATE_SEND, [this] {
    apdat_->sysSave_.strs[AppData::SYSSAVES_ERROR].clear();
    apdat_->TrySaveSystem();
    Announce(u"完了",
             u"送信を完了しました。\nご協力ありがとうございます。\n"
             u"今後もベルモパークを宜しくお願い致します。",
             [this] { Pop(); });
  });
}

void SpForm::AskForCode() {
  const std::u16string label =
      StringUtil::Replace(LT(u"サポート専用\nお問合せｺｰﾄﾞを入力して下さい"), u"<br>", u"\n");
  EnterText({label, recvDataId_, 12, TextBox::NUMBER, LT(u"お問合せｺｰﾄﾞ").str()},
            [this](const std::u16string& code) { Receive(code); });
}

void SpForm::Receive(const std::u16string& code) {
  recvDataId_ = code;
  // Held by its own type beside transfer_, because the report needs GetOutcome. The callback's
  // copy keeps it alive until then.
  const auto download = std::make_shared<SupportDownload>(code);
  transfer_ = download;
  RunTransfer(STATE_RECV, [this, download] { ReportDownload(download->GetOutcome()); });
}

// A download can end without raising and still have stored nothing, so its outcome decides here.
// Only a stored one leaves the screen.
void SpForm::ReportDownload(SupportDownload::Outcome outcome) {
  using enum SupportDownload::Outcome;
  if (outcome == kStored) return Announce(u"完了", u"受信完了しました。", [this] { Pop(); });
  Announce(u"失敗",
           outcome == kNoSave ? u"受信したデータを読み込めません。" : u"ファイルが見つかりません。",
           [this] { ShowList(); });
}

// A retry runs the same transfer again with the same `done`; a refusal goes to ShowList, which
// lets go of it.
void SpForm::RunTransfer(State state, std::function<void()> done) {
  state_ = state;
  const auto failed = [this, done](const Failure&) {
    ShowDialog(u"エラーが発生しました\nリトライしますか？",
               [this, done](bool yes) { yes ? RunTransfer(state_, done) : ShowList(); });
  };
  // The job holds its own pointer, so resetting transfer_ cannot destroy a transfer that still
  // runs.
  Request([transfer = transfer_] { transfer->Run(); }, done, failed);
}

}  // namespace game
