/*
 * Draws the open box anew at each call, and takes its input in the same pass: a button is drawn
 * and reports its click in one call. DrawGUI first lets the keys act, then sets the scale and the
 * styles, darkens the screen and draws the box that the mode names. Inside a group positions count
 * from the group's corner, outside it from the screen's. Controls have names, by which the
 * selected one gets the focus.
 */
#include <algorithm>

#include "framework/input/boxes/gui_boxes.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "host/device/box_style.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

// Units of the logical screen, before scaling.
constexpr float kInputWidth = 240, kInputHeight = 127;
constexpr float kMessageWidth = 244, kMessageHeight = 160;
// With the line below the title a message's body starts at 46, before scaling.
constexpr float kTitleHeight = 45;
constexpr float kFieldWidth = 200, kFieldHeight = 26;
constexpr float kButtonWidth = 80, kButtonHeight = 32;
constexpr float kOffset = 12, kSpace = 4;
constexpr float kLinePitch = 1.25f;  // of the letters' size
// The long size is for titles with a line break, however short they are.
constexpr int kTitleSize = 20, kLongTitleSize = 15, kTextSize = 20, kMessageSize = 12;

constexpr host::Color kDim{0, 0, 0, 0.5f};
constexpr host::Color kPanel{0.1f, 0.1f, 0.12f, 1};
constexpr host::Color kButtonText{0.7f, 0.7f, 0.7f, 1};

host::Area Centered(float width, float height) {
  return {static_cast<float>(host::Screen::Width() / 2) - width / 2,
          static_cast<float>(host::Screen::Height() / 2) - height / 2, width, height};
}

// Drawn in white beneath the panel, the larger area shows as a border: 100 by 50 grown by 2 is 104
// by 54, moved 2 to the left and up.
host::Area Grown(const host::Area& area, float by) {
  return {area.x - by, area.y - by, area.width + 2 * by, area.height + 2 * by};
}

}  // namespace

// Runs at each drawing, so the styles fit the present title and scale. It must come before the
// message is wrapped, which depends on the letters' size.
void GuiBoxes::InitGUI(float scale) {
  const auto sized = [&](int size) { return static_cast<int>(scale * static_cast<float>(size)); };
  const bool longTitle = title_.find(u'\n') != title_.npos;
  titleStyle_.size = sized(longTitle ? kLongTitleSize : kTitleSize);
  titleStyle_.alignment = host::Alignment::kCenter;
  messageStyle_.size = sized(kMessageSize);
  inputStyle_.size = sized(kTextSize);
  buttonStyle_.size = sized(kTextSize);
  buttonStyle_.color = kButtonText;
}

void GuiBoxes::DrawGUI() {
  // A key may close the box in this very call; then nothing of it is drawn any more.
  if (guiMode_ == GUI_MODE_NONE || UpdateGUI()) return;
  const int width = VelmoPlugin::GetAppWidth(), height = VelmoPlugin::GetAppHeight();
  // Whole steps of the shorter side: 1080 by 1920 gives 4 and an input box of 960 by 508. Below
  // 240 the division gives 0, which is raised to 1.
  const auto scale = static_cast<float>(std::max(std::min(width, height) / 240, 1));
  InitGUI(scale);
  host::Gui::Box({0, 0, static_cast<float>(width), static_cast<float>(height)}, kDim);
  if (guiMode_ == GUI_MODE_INPUT) {
    DrawGUI_InputField(scale);
  } else {
    DrawGUI_Dialog(scale);
  }
  resetFocus_ = false;
}

void GuiBoxes::DrawGUI_InputField(float s) {
  const host::Area box = Centered(kInputWidth * s, kInputHeight * s);
  host::Gui::Box(Grown(box, s), host::kWhite);
  host::Gui::Box(box, kPanel);
  host::Gui::BeginGroup(box);
  host::Gui::Label({0, 5 * s, box.width, kTitleHeight * s}, title_, titleStyle_);
  // Place 0 is the field, so button 0 has place 1. Without a request the focus stays where the
  // user has put it.
  if (resetFocus_) host::Gui::Focus(selected_ == 0 ? "InputField" : ButtonName(selected_ - 1));
  host::Gui::TextField({(box.width - kFieldWidth * s) / 2, (kTitleHeight + kOffset) * s,
                        kFieldWidth * s, kFieldHeight * s},
                       text_, inputStyle_, "InputField");
  DrawButtons(box, s);
  host::Gui::EndGroup();
}

void GuiBoxes::DrawGUI_Dialog(float s) {
  const host::Area box = Centered(kMessageWidth * s, kMessageHeight * s);
  // The gap of one unit between the two panels lets the white box show through as a line.
  const float titleHeight = kTitleHeight * s, body = titleHeight + s;
  host::Gui::Box(Grown(box, s), host::kWhite);
  host::Gui::Box({box.x, box.y, box.width, titleHeight}, kPanel);
  host::Gui::Box({box.x, box.y + body, box.width, box.height - body}, kPanel);
  host::Gui::BeginGroup(box);
  host::Gui::Label({0, kSpace * s, box.width, titleHeight}, title_, titleStyle_);
  // At scale 1 the message runs from 50 to 120, and the buttons from 124 to 156 in a box of 160.
  const float bottom = box.height - (kButtonHeight + 2 * kSpace) * s;
  DrawMessage(box, {(box.width - kFieldWidth * s) / 2, body + kSpace * s, kFieldWidth * s,
                    bottom - body - kSpace * s});
  // In a message the selection is the button's index itself, with nothing taken off.
  if (resetFocus_) host::Gui::Focus(ButtonName(selected_));
  DrawButtons(box, s);
  host::Gui::EndGroup();
  // Comes after the group has ended, since the scroll area was given its place on the screen.
  scroll_.DrawBar();
}

/// `at` counts from the corner of the box.
void GuiBoxes::DrawMessage(const host::Area& box, const host::Area& at) {
  const std::vector<std::u16string> lines = host::BoxStyle::Wrap(text_, messageStyle_, at.width);
  const float pitch = static_cast<float>(messageStyle_.size) * kLinePitch;
  // The scroll area needs the place on the screen, so the box's corner is added; the group below
  // lies inside the box's own and takes `at` as it is.
  scroll_.Update({box.x + at.x, box.y + at.y, at.width, at.height},
                 pitch * static_cast<float>(lines.size()));
  host::Gui::BeginGroup(at);
  // Scrolled by 30, the first line starts 30 above the area.
  float y = -scroll_.Offset();
  for (const std::u16string& line : lines) {
    host::Gui::Label({0, y, at.width, pitch}, line, messageStyle_);
    y += pitch;
  }
  host::Gui::EndGroup();
}

std::string GuiBoxes::ButtonName(int index) {
  return "DialogButton" + std::to_string(index);
}

void GuiBoxes::DrawButtons(const host::Area& box, float s) {
  const auto count = static_cast<float>(buttons_.size());
  // In a box of 244 at scale 1, two buttons stand 84 apart and start at 38; four no longer fit
  // that and share the width, 61 each. Without buttons the float division gives infinity, the
  // other value is taken, and the loop does not run.
  const float pitch = std::min(box.width / count, (kButtonWidth + kSpace) * s);
  float x = (box.width - pitch * count) / 2;
  const std::vector<DialogButton> buttons = buttons_;  // a click may open the next box
  for (size_t i = 0; i < buttons.size(); ++i, x += pitch) {
    // One unit is left free on either side, so neighbors stand two apart.
    const host::Area at{x + 1, box.height - (kButtonHeight + kSpace) * s, pitch - 2,
                        kButtonHeight * s};
    if (host::Gui::Button(at, buttons[i].label, buttonStyle_, ButtonName(static_cast<int>(i)))) {
      // Serves both boxes, as the buttons of an input carry kCancel and kOk. The loop goes on, so
      // the other buttons are still drawn in this pass.
      EndGUI_DialogButton(buttons[i].result);
    }
  }
}

}  // namespace velmo::loom
