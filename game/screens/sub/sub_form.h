#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <utility>

#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/sub_form_type.h"

namespace game {

class SubForm;
class SubScreen;
struct ScreenRow;

using SubFormPtr = std::shared_ptr<SubForm>;

/// Any of the windows, menus and scenes that open above a main screen. It does what they all share
/// (soft keys, music, when they can be seen) and leaves the rest to the `SubScreen` that it owns;
/// screen_table.cc lists them. Whoever opens one pushes it, and may keep it to read `result_` once
/// it has closed.
class SubForm final : public MyFormBase, public SubFormTypes {
 public:
  static constexpr std::u16string_view BUTTONSTR_HAI_IIE = u"はい\tいいえ";
  /// `result_` after such a question, and after any screen that the player backed out of.
  static constexpr int kYes = 0, kNo = 1, kBackedOut = -1;

  /// A screen that needs no arguments. The others have openers, in the openers.h of their folder.
  static SubFormPtr Create(Type type);
  /// For openers.
  template <typename Screen, typename... Arguments>
  static SubFormPtr Make(Type type, Arguments&&... arguments) {
    return std::make_shared<SubForm>(
        type, std::make_unique<Screen>(std::forward<Arguments>(arguments)...));
  }

  /// Buttons are separated by tabs; without any there is one, "了解". `result_` is the one chosen.
  static SubFormPtr MakeDialog(std::u16string_view text, std::u16string_view buttons = {},
                               int defaultSelect = 0);
  /// A question whose yes opens the game's site.
  static SubFormPtr MakeNoMymenu(std::u16string_view text);
  /// Shows nothing for so many updates.
  static SubFormPtr MakeWait(int wait);
  /// A row of the talk table; with `Talk::TALK_DEFAULT` its own speaker says it. `rep` fills "<0>",
  /// "<1>" and so on, and `name` stands in for a monster's own.
  static SubFormPtr MakeTalkForm(int msgID, int charType, int talkChar,
                                 std::u16string_view rep = {}, std::u16string_view name = {});
  /// Pages are separated by tabs.
  static SubFormPtr MakeTalkForm(std::u16string_view txt, std::u16string_view rep, int talkType,
                                 int talkChar = -1, std::u16string_view name = {});
  /// A row of the event messages.
  static SubFormPtr MakeEvent(int eventID, std::u16string_view rep);
  /// `type` is the set of event pictures.
  static SubFormPtr MakeEvent(int type, std::u16string_view event, std::u16string_view arg);
  static SubFormPtr MakeNews(int id, std::u16string_view arg);

  /// None for a screen of another class.
  static SubForm* From(FormBase* form) { return dynamic_cast<SubForm*>(form); }

  SubForm(Type type, std::unique_ptr<SubScreen> screen);
  ~SubForm() override;

  bool Init() override;
  bool Update() override;
  void Draw(Graphics& g) override;
  bool Finish() override;
  int GetTouchValue(int type, int index) override;
  void SetTouchValue(int type, int value) override;
  bool OnTouchEvent(TouchEvent& e) override;
  bool CheckMainWindow() override { return false; }
  std::u16string ToString() const override;

  /// Nobody asked for it, so that whoever touches the screen now means what was there before. It
  /// takes no touch that begins in its first updates; keys count at once.
  void ComeUnasked();

  bool IsMenu() const;
  /// The main menu, and those that open beside it.
  bool IsMenu2() const;

  const Type type_;
  int wait_ = 0;             // updates for which it stays hidden and deaf
  int dialogId_ = -1;        // for the opener, to tell its questions apart
  int humanCharaIndex_ = 0;  // who speaks in a talk window

 private:
  bool CountWait();
  void CountUnread();
  /// Whether a touch on the view, or on the keypad round it, means this window.
  bool IsMeant(const TouchEvent& e) const;
  void PrepareNext() const;
  void KeepMusic() const;
  bool IsVisible() const;
  void ReleaseTemporaryMap() const;

  const ScreenRow& row_;
  const std::unique_ptr<SubScreen> screen_;
  bool untilActiveHide_ = true;
  int unread_ = 0;  // updates until touches count
};

}  // namespace game
