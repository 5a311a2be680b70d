/*
 * Paints a row or column of development figures and moves `pos_` on after each one. Draw sets the
 * starting place anew at every paint, and DrawInfo chooses between label and value. The timings
 * are static fields that others fill in, so this form just shows what it finds there.
 */
#include "game/screens/base/print_form.h"

#include "framework/settings/config.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "javalib/jruntime.h"

namespace game {
namespace {

constexpr int kInk = 0x000000;

}  // namespace

PrintForm::PrintForm() : MyFormBase(AppData::FORMID_PRINT) {}

void PrintForm::Draw(Graphics& g) {
  MyFormBase::Draw(g);
  pos_ = {2, HasBand() ? 240 : 24};
  // Painted even when hidden, since the band would otherwise keep the figures of the last paint.
  if (HasBand()) paint::Fill(g, {0, pos_.y, 240, 20}, mode_ == kHidden ? kInk : paint::kWhite);
  if (mode_ == kHidden) return;

  DrawInfo(g, {u"FPS", FormManager::GetInstance().GetFps(), 21, kInk});
  if (HasBand()) {
    // The area of created images in hundredths of a 240 by 240 screen: 86,400 pixels give 150,
    // shown as "1.50". Widening to 64 bits comes first so that the product can't overflow an int.
    const int64_t madePercent = int64_t{Config::createImageArea_} * 100 / (240 * 240);
    DrawInfo(g, {u"HEAP", JRuntime::GetRuntime().FreeMemory() / 1024, 42, kInk});
    DrawInfo(g, {u"icnt", Config::drawImageCount_, 28, 0x0000FF});
    DrawInfo(g, {u"imake", madePercent, 49, paint::kRed, true});
  }
  DrawInfo(g, {u"drw", drawMSec_, 21, 0x00FFFF});
  DrawInfo(g, {u"upd", updateMSec_, 21, paint::kGray});
  DrawInfo(g, {u"upd", skipCount_, 21, paint::kGray});
}

// There is no room for both, so each place first says what it is.
void PrintForm::DrawInfo(Graphics& g, const Figure& figure) {
  // Number of paints for which the labels stand in place of the values.
  constexpr int kLabelPaints = 40;
  if (HasBand()) paint::Outline(g, {pos_.x - 1, pos_.y + 3, figure.width + 1, 13}, figure.color);
  if (draw_ <= kLabelPaints || mode_ == kLabels) {
    paint::Text(g, figure.label, pos_.x + figure.width / 2, pos_.y + 10, kInk, paint::kCentre);
  } else {
    DrawNum(g, figure, pos_.x + figure.width, pos_.y + 10);
  }
  pos_ = pos_ + (HasBand() ? Pixel{figure.width + 5, 0} : Pixel{0, 12});
}

void PrintForm::DrawNum(Graphics& g, const Figure& figure, int right, int y) {
  if (figure.percent) {
    // A whole part of zero is left out to save room: 150 reads "1.50", but 50 reads ".50".
    const std::u16string whole = figure.value < 100 ? u"" : Unit(figure.value / 100, false);
    paint::Text(g, whole + u"." + Format(figure.value % 100, 2, u'0'), right, y, kInk,
                paint::kRight);
  } else if (AppData::GetInstance().resCom_) {
    paint::Number(g, anim::com::DIGITS_DEBUG, figure.value, right, y, paint::kRight);
  } else {
    // Plain text stands in as long as resCom_ has not been set.
    paint::Text(g, Unit(figure.value, false), right, y, kInk, paint::kRight);
  }
}

}  // namespace game
