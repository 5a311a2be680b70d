/*
 * Lets the player change the settings listed in `kSettings`, one row each. The values live in the
 * form's touch values: `Update` reads and writes them for the keys, and the areas registered while
 * drawing send the same value types. `GetChoice` and `ValueOf` translate between such a value and
 * the position of a choice on the screen, so the rest need not know how a setting is coded.
 * Leaving with the back key stores the settings.
 */
#include <array>
#include <string_view>

#include "framework/app/application.h"
#include "framework/settings/config.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/storing.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

using Lines = std::array<std::u16string_view, 2>;

// One row of the window. `valueType` is the key under which the form keeps the value.
struct Setting {
  std::u16string_view name;
  int valueType;
  Lines choices;  // none for a volume
  Lines explanation;

  // The first choice decides alone, so a setting with choices must give that one a text.
  bool IsVolume() const { return choices[0].empty(); }
};

constexpr Lines kAboutVolume{u"ゲーム中のボリュームを", u"設定します"};
// The order is that of the rows on the screen, and `select_` is an index into it.
constexpr std::array<Setting, 5> kSettings{{
    {u"画面",
     GameView::VALUE_QUALITY,
     {u"描画優先", u"速度優先"},
     {u"速度優先にすると一部の演出や", u"表示が削除されます"}},
    {u"ｽﾋﾟｰﾄﾞ",
     GameView::VALUE_GAMESPEED,
     {u"高速", u"普通"},
     {u"ゲームの動作速度を変更します", u"ｹﾞｰﾑ中盤に販売されます"}},
    {u"BGM", GameView::VALUE_BGM_VOLUME, {}, kAboutVolume},
    {u"効果音", GameView::VALUE_SE_VOLUME, {}, kAboutVolume},
    {u"画面回転",
     GameView::VALUE_ORIENTATION,
     {u"自動", u"固定"},
     {u"本体の向きに合わせて", u"画面を回転するか設定します"}},
}};
// The volume steps run from 0 to 5. `kFreeRotation` stands for the automatic choice, and every
// other orientation value counts as fixed.
constexpr int kVolumeSteps = 6, kFreeRotation = -1;
constexpr int kRowHeight = 24, kHighlight = 0x9FBDFF;

bool IsRotation(const Setting& setting) {
  return setting.valueType == GameView::VALUE_ORIENTATION;
}

bool IsSpeed(const Setting& setting) {
  return setting.valueType == GameView::VALUE_GAMESPEED;
}

/// The fast speed has to be bought, and adverts keep the screen from turning.
bool IsLocked(const Setting& setting) {
  if (IsRotation(setting)) return Config::ADMOB_ENABLE;
  return IsSpeed(setting) &&
         AppData::GetInstance().SystemInt(AppData::SYSSAVEI_OPEN_HIGHSPEED) == 0;
}

/// Every change holds at once; leaving stores them.
class Settings : public SubScreen {
 public:
  void Update() override {
    select_ = Wrap(select_ + UpDownStep(), int{kSettings.size()});
    const Setting& setting = Chosen();
    if (const int step = SideStep(); step != 0 && !IsLocked(setting)) {
      // Wraps at both ends: a volume goes from 5 on to 0, and with two choices a step either way
      // picks the other.
      const int choice = Wrap(GetChoice(setting) + step, setting.IsVolume() ? kVolumeSteps : 2);
      Form().SetTouchValue(setting.valueType, ValueOf(setting, choice));
    }
    if (!Back()) return;
    // The one place where the settings are stored, so a change is not written each time it is
    // made.
    StoreOrTell(Form(), [] { App().SaveSystem(); });
    Close();
  }

  void Draw(Graphics& g) override {
    // The rows and the explanation are placed by this box, so the window has to be drawn first.
    box_ = Form().DrawWindow(g, 210, 187, u"設定", 4, 4, 39, MyFormBase::WNDFLAG_BOX).box;
    for (int row = 0; row < int{kSettings.size()}; ++row) DrawRow(g, row);
    DrawExplanation(g, Chosen());
  }

 private:
  const Setting& Chosen() const { return kSettings.at(static_cast<size_t>(select_)); }

  // For the two-way settings apart from rotation the coding is reversed: a value of 0 is the
  // second choice, at position 1, and anything else is position 0.
  int GetChoice(const Setting& setting) const {
    const int value = Form().GetTouchValue(setting.valueType, 0);
    if (setting.IsVolume()) return value;
    return IsRotation(setting) ? value != kFreeRotation : value == 0;
  }

  // The inverse of `GetChoice`: position 0 gives 1 and position 1 gives 0. Fixing the rotation
  // takes the orientation that the app reports at that moment.
  int ValueOf(const Setting& setting, int choice) const {
    if (setting.IsVolume()) return choice;
    if (!IsRotation(setting)) return choice == 0;
    return choice == 0 ? kFreeRotation : Form().app_->GetOrientation();
  }

  void DrawRow(Graphics& g, int row) const {
    const Setting& setting = kSettings[static_cast<size_t>(row)];
    // Row 2 lies at `top` + 58. The touch areas start 6 above the text and are as high as the
    // pitch, so they meet without gaps.
    const int y = box_.top + 10 + kRowHeight * row, cursor = GameView::VALUE_SELECT | row;
    if (row == select_)
      paint::Fill(g, {box_.left + 9, y - 1, GetLabelWidth(setting), 14}, kHighlight);
    AddTouch(g, {0, y - 6, box_.left + 40, kRowHeight}, GameView::ID_KEYDOWN, cursor,
             TouchOption::Create()->Margin(120, 0, 0, 0));
    paint::Text(g, setting.name, box_.left + 10, y, paint::kBlack);
    if (setting.IsVolume()) return DrawVolume(g, setting, y, cursor);
    for (const int choice : {0, 1}) DrawChoice(g, setting, choice, y, cursor);
    // Goes 0, 1, 2, 3 with five counts each and starts over, moving the arrows apart.
    const int bob = loopCounter_ % 20 / 5;
    paint::Common(g, anim::com::ARROW, box_.left + 68 - bob, y + 6, paint::kLeftArrow);
    paint::Common(g, anim::com::ARROW, box_.right - 8 + bob, y + 6, paint::kRightArrow);
  }

  static int GetLabelWidth(const Setting& setting) {
    if (!MyFormBase::Jp() || setting.IsVolume()) return 56;
    return IsRotation(setting) ? 50 : 38;
  }

  void DrawVolume(Graphics& g, const Setting& setting, int y, int cursor) const {
    paint::Text(g, Phrase(u"<0>", GetChoice(setting)), box_.left + 63, y, paint::kBlack,
                paint::kRight);
    // These areas name a key instead of a value, so that a touch steps the volume as the left or
    // right key does.
    const auto presses = [](int key) {
      return TouchOption::Create()->ExtendValues(GameView::VALUE_KEY | key);
    };
    AddTouch(g, {box_.left + 40, y - 6, 55, kRowHeight}, GameView::ID_MINUS, cursor,
             presses(GameView::KEYID_LEFT));
    AddTouch(g, {box_.right - 35, y - 6, 35, kRowHeight}, GameView::ID_PLUS, cursor,
             presses(GameView::KEYID_RIGHT)->Margin(0, 205, 0, 0));
    // Ends 40 before the right edge, which leaves 5 pixels to the area on either side.
    const Rect bar(box_.left + 100, y - 6, box_.right - box_.left - 140, kRowHeight);
    // The drag takes its start with the origin added, while `bar` itself is relative to that
    // origin.
    AddTouch(g, bar, GameView::ID_TRACKBAR, setting.valueType,
             TouchOption::Drag(bar.X + g.GetOriginX(), g.GetOriginY(), bar.Width, 0, kVolumeSteps,
                               0, TouchOption::FLAG_MAX_PRIORITY)
                 ->ExtendValues(cursor));
  }

  void DrawChoice(Graphics& g, const Setting& setting, int choice, int y, int cursor) const {
    const auto [left, right] =
        AppData::GetEvenlyDivisionArea(box_.left + 75, box_.right - 15, 2, choice, 2);
    const int centre = (left + right) / 2;
    // A lock concerns the first choice alone. It is greyed and gets no touch area, while the
    // second can still be touched.
    const bool locked = choice == 0 && IsLocked(setting);
    if (choice == GetChoice(setting)) paint::Fill(g, {centre - 27, y - 1, 54, 14}, kHighlight);
    paint::Text(g, setting.choices[static_cast<size_t>(choice)], centre, y,
                locked ? paint::kGray : paint::kBlack, paint::kCentre);
    if (locked) return;
    // Sends the coded value, not the position, along with the row, so that the cursor follows.
    AddTouch(g, {left - 2, y - 6, right - left + 4, kRowHeight}, GameView::ID_KEYDOWN,
             MyFormBase::Tv(setting.valueType, ValueOf(setting, choice)),
             TouchOption::Create()
                 ->Margin(choice == 0 ? 33 : 0, choice == 0 ? 0 : 180, 0, 0)
                 ->ExtendValues(cursor));
  }

  void DrawExplanation(Graphics& g, const Setting& setting) const {
    if (IsRotation(setting) && IsLocked(setting)) return;
    const int x = box_.left + 15, width = box_.right - x;
    paint::TextFit(g, setting.explanation[0], x, box_.bottom + 4, width, paint::kBlack);
    paint::TextFit(g, setting.explanation[1], x, box_.bottom + 19, width,
                   IsSpeed(setting) ? 0xC80000 : paint::kBlack);
  }

  // Set anew by each `Draw` and read by the methods that it calls.
  WindowArea::Edges box_;
};

}  // namespace

SubFormPtr CreateSettings() {
  return SubForm::Make<Settings>(SubForm::TYPE_CONFIG);
}

}  // namespace game
