// The two screens on which the player types: their nickname, and the id of somebody to look for.

#include "framework/forms/manager/form_manager_base.h"
#include "framework/online/velmo_base.h"
#include "framework/util/text/blanks.h"
#include "framework/util/text/string_util.h"
#include "game/online/screens/friends/friend_form.h"
#include "game/online/screens/input_panel.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/widgets.h"
#include "game/state/drawing/windows.h"
#include "game/state/screen_stack.h"
#include "game/ui/surface/game_view.h"
#include "game/util/velmo_text.h"
#include "javalib/ui_thread.h"

namespace game {
namespace {

/// A blue panel with a box to type into and a command below it.
class Entry : public FriendForm {
 protected:
  // The values are also what a touch puts into `select_`, and `Step` swaps them with 1 -
  // `select_`, so they must stay 0 and 1.
  enum Row { kBox, kCommand };
  static constexpr int kMiddle = 120;

  using FriendForm::FriendForm;

  // Up and down both swap the two rows. Confirming the box opens the input panel; confirming the
  // command submits what `text_` holds by then.
  void Step() override {
    if (UpDownStep() != 0) {
      select_ = 1 - select_;
    } else if (Selected()) {
      select_ == kBox ? Edit() : Submit();
    } else if (Back()) {
      Pop();
    }
  }
  virtual void Edit() = 0;
  virtual void Submit() = 0;

  // The callback writes into this screen once the panel hands back a text; until then `text_`
  // keeps its old value. Nothing is checked here, since `Submit` does that.
  void EnterInto(std::u16string_view label, std::u16string_view itemName, int maxLength, int mode) {
    EnterText({VelmoText::LT(label), text_, maxLength, mode,
               std::u16string(TrimBlanks(VelmoText::LT(itemName)))},
              [this](const std::u16string& typed) { text_ = typed; });
  }

  static void DrawPanel(Graphics& g) {
    MoveOrigin(g, LayoutCorner());
    paint::Bordered(g, {12, 60, 216, 128}, {0x9595AB, 0xCCCEF1});
    paint::Gradation(g, {14, 62, 212, 124}, 0x017DFF, 0x6BDCFF);
  }

  /// Further down the sky is too pale for light words.
  static void DrawHeading(Graphics& g, std::u16string_view text, int y) {
    paint::TextFit(g, text, kMiddle, y, 204, y < 110 ? paint::kWhite : 0x0B3C80, paint::kCentre);
  }

  void DrawBox(Graphics& g, int y, std::u16string_view hint, Margins margins) const {
    const Rect box(36, y, 171, 24);
    paint::Bordered(g, box, {0xB8B8B8, paint::kWhite});
    // The hint stands in grey as long as nothing has been typed. It is never part of `text_`, so
    // it can't be submitted.
    paint::TextFit(g, text_.empty() ? hint : text_, kMiddle, y + 6, 160,
                   text_.empty() ? 0xA6A7B3 : paint::kBlack, paint::kCentre);
    AddChoice(g, box, Tv(GameView::VALUE_SELECT, kBox), margins);
    if (select_ == kBox) paint::Common(g, anim::com::HAND_LEFT, 207, y + 12);
  }

  void DrawSubmit(Graphics& g, std::u16string_view text, int margin) const {
    g.SetColor(70, 70, 70);
    const Rect area = WindowDrawing::DrawCommand(g, text, kMiddle, 163, paint::kCentre, true,
                                                 margin, select_ == kCommand, this, update_);
    AddChoice(g, area, Tv(GameView::VALUE_SELECT, kCommand), {40, 40, 10, 20});
  }

  std::u16string text_;
};

// Looks through all open forms and not just the top one, because the name screen may lie above the
// boot screen.
bool IsBooting() {
  const FormManagerBase& forms = *FormManagerBase::GetInstance();
  for (int i = 0; i < forms.GetFormsNum(); ++i) {
    if (forms.GetForm(i)->GetId() == ScreenStack::FORMID_BOOT) return true;
  }
  return false;
}

class NameEntry final : public Entry {
 public:
  explicit NameEntry(Type type) : Entry(type) {}

 private:
  bool IsFirst() const { return type_ == TYPE_INPUT_NAME; }

  // A first name starts empty; a rename starts from the present name, which lets `Submit` notice
  // that nothing was changed.
  void Open() override { text_ = IsFirst() ? u"" : friendData_.GetFriendName(); }

  void Edit() override { EnterInto(u"ﾆｯｸﾈｰﾑ", u"ﾆｯｸﾈｰﾑ ", 12, TextBox::KANA); }

  // Complaints come first, so an unfit text never reaches the server. A rename to the same name
  // just closes without a request.
  void Submit() override {
    if (const std::u16string_view complaint = FindComplaint(); !complaint.empty()) {
      Push(complaint);
    } else if (!IsFirst() && text_ == friendData_.GetFriendName()) {
      Pop();
    } else {
      Register();
    }
  }

  // An empty answer means that the name will do. The order picks the fitting message: a name of
  // two blanks passes the first test and is caught by the second.
  std::u16string_view FindComplaint() const {
    if (text_.empty()) return u"ﾆｯｸﾈｰﾑを入力してください";
    if (TrimBlanks(text_).empty()) return u"空白以外で入力してください";
    return FriendData::IsEffectiveRegistName(text_) ? u"" : u"利用できない文字があります";
  }

  void Register() {
    // The minutes played go along with the first registration; a rename passes -1 in their place.
    const int minute = IsFirst() ? friendData_.Int(FriendData::FRISAVEI_MINUTE_MY) : -1;
    // The job takes copies of the name and the minutes and doesn't touch the screen itself. If the
    // server call throws, the steps after it are skipped and the old name stays.
    const auto job = [&data = friendData_, name = text_, minute] {
      FriendData::CgiRegistFriend(name, minute);
      // The name is shared with the screens, so it is set on the UI thread. The locals are taken
      // by reference and the save follows, so the code counts on `Run` to wait until the name is
      // set.
      UiThread::Run([&] { data.SetFriendName(name); });
      VelmoBase::GetInstance().Save();
    };
    const auto done = [this] {
      // After a first name the friend list opens, except during boot, where the name screen merely
      // gets out of the way.
      if (IsFirst() && !IsBooting()) Push(Create(TYPE_FRIEND_LIST));
      Pop();
    };
    Request(job, done, TellNotReached());
  }

  void PaintScreen(Graphics& g) override {
    DrawPanel(g);
    if (IsFirst()) DrawHeading(g, u"ゲームの前に", 70);
    DrawHeading(g, IsFirst() ? u"あなたのﾆｯｸﾈｰﾑを入力してね" : u"新しいﾆｯｸﾈｰﾑを入力してね", 88);
    DrawBox(g, 107, u"ここをタッチ", {5, 5, 10, 10});
    DrawHeading(g, u"※あとで変更できます※", 137);
    pictures_.Draw(g, anim::friend_::ORNAMENT, 154, 169);
    DrawSubmit(g, u"OK", 20);
  }
};

// Works from the right, so that an inserted comma doesn't shift the places still to come:
// "123456789" becomes "123456,789" and then "123,456,789". Three digits or fewer stay as they are.
std::u16string GroupDigits(std::u16string id) {
  for (size_t end = id.size(); end > 3; end -= 3) id.insert(end - 3, u",");
  return id;
}

class Search final : public Entry {
 public:
  Search() : Entry(TYPE_SEARCH) {}

 private:
  // A touch kind of its own, kept in the upper bits with the number 1 below it. `FindField` sends
  // it to `select2_`, so touching the id doesn't move the choice between box and command.
  static constexpr int kValueOwnId = 1000 << 16;

  int* FindField(int valueType) override {
    return valueType == kValueOwnId ? &select2_ : Entry::FindField(valueType);
  }

  // While the own id is touched, the usual keys are passed over and a confirmation opens the mail
  // instead. Once the touch is gone `select2_` falls back to 0, and the next step is an ordinary
  // one.
  void Step() override {
    if (select2_ == 0) return Entry::Step();
    const bool touched = view_->CheckTouch(GameView::ID_DLGSEL, kValueOwnId | 1);
    if (Selected()) Invite();
    if (!touched) select2_ = 0;
  }

  void Edit() override { EnterInto(u"フレンドのID", u"フレンドのID ", 9, TextBox::NUMBER); }

  void Submit() override {
    // Ids are shown with commas, so they may be typed that way too: "123,456,789" is searched as
    // "123456789". A text of nothing but commas ends up empty and gets the complaint below.
    const std::u16string id = StringUtil::Replace(text_, u",", u"");
    if (id.empty()) return void(Push(u"フレンドIDを入力してください"));
    // An empty result means that the server answered but knows nobody by that id. A request that
    // fails goes to `TellServersWord` instead.
    const auto found = [this](const std::optional<Friend>& player) {
      player ? Push(Create(TYPE_APPLY, *player)) : Push(u"そのIDの人は見つかりませんでした");
    };
    Request([&data = friendData_, id] { return data.CgiSearchFriend(id); }, found,
            TellServersWord());
  }

  void PaintScreen(Graphics& g) override {
    const Rect idBox(36, 85, 171, 24);
    DrawPanel(g);
    DrawHeading(g, u"あなたのIDはこちら(ﾀｯﾁしてね)", 70);
    paint::Bordered(g, idBox, {0x6A6A6A, 0x989898});
    paint::Text(g, ownId_, kMiddle, 92, paint::kWhite, paint::kCentre);
    AddChoice(g, idBox, kValueOwnId | 1, {40, 40, 10, 10});
    DrawHeading(g, u"検索はこちら", 116);
    DrawBox(g, 131, u"ここに入力", {5, 5, 20, 5});
    DrawSubmit(g, u"検索", 10);
  }

  // Grouped once when the screen is made, so drawing needn't do it in each frame.
  const std::u16string ownId_ = GroupDigits(FriendData::GetFriendID());
  int select2_ = 0;  // 1 while the player's own id is touched
};

}  // namespace

FriendForm::Ptr MakeNameEntry(FriendForm::Type type) {
  return std::make_shared<NameEntry>(type);
}

FriendForm::Ptr MakeFriendSearch() {
  return std::make_shared<Search>();
}

}  // namespace game
